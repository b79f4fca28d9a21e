// Tells the player how the battle ended.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Opens one of the two panels as soon as the battle is over, and keeps the stars.
class BattleEnd final : public Behaviour {
 public:
  Ref<Object> victoryPanel, failurePannel;
  std::vector<Ref<Image>> stars;
  Ref<Object> iconGrid;  ///< takes the rewards
  Ref<Label> tx_victoryLevel, tx_failureLevel, tx_help;

 protected:
  void frame() override;

 private:
  void showVictory();
  void showFailure();
  /// Once the game service has answered.
  Routine showRewards();

  bool isOver_ = false;
};

}  // namespace game
