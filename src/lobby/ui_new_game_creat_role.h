// A new player's first choices.
#pragma once

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_NewGameCreatRole final : public Behaviour {
 public:
  inline static Ref<UI_NewGameCreatRole> me;
  /// Takes one of the talent cores to start with, if there is room.
  void SelectTalent(int /*talentLine*/) { notThereYet("UI_NewGameCreatRole::SelectTalent"); }
  void RemoveSelectTalent(int /*talentLine*/) { notThereYet("UI_NewGameCreatRole::RemoveSelectTalent"); }
};

}  // namespace game
