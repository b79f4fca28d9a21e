// The team editor, with the heads of heroes that it shows.
#pragma once

#include <string>

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_ChHead final : public Behaviour {
 public:
  std::string chkey;
  Ref<Object> talentQualityMarks;  ///< its children are the marks of the hero's talent cores
};

class UI_TeamEdit final : public Behaviour {
 public:
  inline static Ref<UI_TeamEdit> me;

  bool iAmOpen = false;
  bool b_ChChoiceIsOpen = false;  ///< the list of heroes to choose from is open

  /// Leaves edit mode and sends what changed to the game service.
  void BtnCloseSet() { notThereYet("UI_TeamEdit::BtnCloseSet"); }
  /// Shows only the heroes of one class; 0: all.
  void SelectChoicePannelPage(int /*jobID*/) { notThereYet("UI_TeamEdit::SelectChoicePannelPage"); }
};

}  // namespace game
