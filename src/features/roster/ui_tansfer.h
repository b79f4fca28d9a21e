// Promotion of a hero to a higher class.
#pragma once

#include <string>

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

/// One step of a promotion path.
class UI_TansferPoint final : public Behaviour {
 public:
  bool b_showBtn = false;  ///< it can be activated
};

class UI_Tansfer final : public Behaviour {
 public:
  inline static Ref<UI_Tansfer> me;
  bool iAmOpen = false;

  /// Shows the steps of the selected hero.
  void ResetMe() { notThereYet("UI_Tansfer::ResetMe"); }
  /// Asks the player to pay for a step.
  void CheckToUp(const std::string& /*description*/, const Ref<UI_TansferPoint>& /*point*/) {
    notThereYet("UI_Tansfer::CheckToUp");
  }
};

}  // namespace game
