// A position of the team while no hero stands on it: open, for sale, or locked.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_ChHeadPoint final : public Behaviour {
 public:
  int _myPointID = 0;
  int _level = 1;
  std::string chKey;  ///< the hero who stands there; empty: none
  bool openMe = false;
  bool b_canOpen = false;  ///< can be bought now

  Ref<Label> tx_level;      ///< or what has to be done first
  Ref<Label> tx_canUnLock;  ///< the price
  Ref<Object> im_open, im_locked, price;

  /// Fills the position, or offers to buy it.
  void PointerMe();
  void SetStatus();
  void BuyChPoint();

 protected:
  void started() override;

 private:
  void askToBuy();
};

}  // namespace game
