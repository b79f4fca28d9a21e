// Tells the player that the battle is lost, and what was earned all the same.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class FailurePanel final : public Behaviour {
 public:
  Ref<Label> tx_failureName, tx_title, tx_help;
  Ref<Label> tx_inHand;            ///< what would have helped in this very battle
  Ref<Object> card;                ///< closes up where there are no rewards
  Ref<Object> grid;                ///< takes the rewards
  Ref<Object> grid_xhGrid;         ///< takes what was found in the endless loop
  Ref<Object> btn_failureRestart;  ///< hidden unless the player may begin again at once
  Ref<Object> advice;              ///< buttons of ways to come back stronger
  std::vector<int> guides;         ///< of the lobby, for each of them; the best way comes first
  Ref<Object> culprit;             ///< the kind of enemy that got through most, and what helps against it
  Ref<Image> im_culprit;
  Ref<Label> tx_culprit, tx_culpritDes;

  /// In place of rewards.
  void showHelp(const std::string& text, const Color& color = Color::hex(0xFFFFFF));
  void SetItemCount(int itemLine, int count);
  void showLoopItems();
  /// Gold that was left, or better places for the heroes.
  void showWhatWasInHand();
  /// Offers the best ways that the player can go right now.
  void showAdvice();
  /// Of the enemies that got through, by their rows.
  void showCulprit(const OrderedMap<int, int>& gotThrough);
  /// Back to the lobby, where a guide shows how to grow.
  void GoToGuide(int guideID);
};

}  // namespace game
