// Tells the player that the battle is lost, and what was earned all the same.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class FailurePanel final : public Behaviour {
 public:
  Ref<Label> tx_failureName, tx_title, tx_help;
  Ref<Object> grid;                ///< takes the rewards
  Ref<Object> grid_xhGrid;         ///< takes what was found in the endless loop
  Ref<Object> btn_failureRestart;  ///< hidden unless the player may begin again at once
  Ref<Object> advice;              ///< ways to come back stronger
  Ref<Button> btn_level;           ///< one of them; to the team while heroes can't rise yet

  /// In place of rewards.
  void showHelp(const std::string& text, const Color& color = Color::hex(0xFFFFFF));
  void addReward(int itemLine, int count);
  void showLoopItems();
  /// Back to the lobby, where a guide shows how to grow.
  void GoToGuide(int guideID);

 protected:
  void started() override;
};

}  // namespace game
