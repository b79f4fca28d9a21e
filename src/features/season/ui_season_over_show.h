// How the last season ended, and what it gives.
#pragma once

#include "data/account/days.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_SeasonOverShow final : public Behaviour {
 public:
  Ref<Label> tx_highLayer, tx_highUserPer;     ///< the player's best floor; how many did worse
  Ref<Label> tx_myRank, tx_rankRewardDiamond;  ///< the place on the board, and its diamonds
  Ref<Label> tx_getQ4DeviceBox;                ///< devices for the floors
  Ref<Label> tx_haveQ4DeviceCount;             ///< such devices that the player had
  Ref<Label> tx_get;                           ///< on the button

  /// Opens over the season's panel.
  void CallMe(const SeasonEnd& seasonOverGet);
  /// Takes everything.
  void GetServer_GetDeviceAndDiamond();
  /// Until the next time that a floor is chosen.
  void BtnCloseSet();
};

}  // namespace game
