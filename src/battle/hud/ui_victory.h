// The panel of a battle that was won.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Victory final : public Behaviour {
 public:
  Ref<Object> iconGrid;     ///< takes the rewards
  Ref<Object> grid_xhGrid;  ///< takes what was found in the endless loop
  Ref<Object> im_clash;     ///< over the score of a clash, which brings no stars
  Ref<Label> tx_get;        ///< the score of a clash, or the wave that was reached in the endless loop
  Ref<Label> tx_invader;    ///< what the battle did to an invader
  Ref<Object> btn_again;    ///< not offered when it could only be refused

  /// Shows the stars and returns how many to keep. Comes first, before the last dialogue.
  int ShowStar(bool b_normalDiff);
  void SetXHShowItem();
  /// Opens the panel as soon as the rewards are known.
  void CallMe();

 protected:
  void created() override;

 private:
  Routine CallMeIE();
  void AwakeSet(const OrderedMap<std::string, int>& rewards);
  /// The device that a level of the season gives.
  void CallDeviceIcon();
  Routine showOneByOne();

  /// Returns what health the invader has left; 0 when it is gone.
  int showHitOnInvader();
  std::size_t hitsBefore_ = 0;  ///< on invaders
};

}  // namespace game
