// The genius tree.
#pragma once

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_GeniusHead final : public Behaviour {
 public:
  // The button that puts a point here
  void ShowCheckUpBtn() { notThereYet("UI_GeniusHead::ShowCheckUpBtn"); }
  void CloseCheckUpBtn() { notThereYet("UI_GeniusHead::CloseCheckUpBtn"); }
};

class UI_Genius final : public Behaviour {
 public:
  inline static Ref<UI_Genius> me;

  Ref<Object> mp_talentCheckUpBtn;
  Ref<UI_GeniusHead> selectGenius;
};

}  // namespace game
