// The player as a captain: name, level, and how far he has come.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The profile. Also keeps the name and the level in the corner of the lobby, which opens it.
class UI_Lord final : public OnlyOne<UI_Lord> {
 public:
  // In the lobby
  Ref<Label> tx_userName, tx_level;
  Ref<Slider> slider_level;

  // In the profile
  Ref<Label> tx_name, tx_id;
  Ref<Label> tx_userLevel, tx_userRemainStar;  ///< the level, and stars towards the next one
  Ref<Slider> slider_star;
  Ref<Label> tx_allStar, tx_autoGetPer;             ///< all stars, and what they add to the harbour's income
  Ref<Label> tx_hard1, tx_hard2, tx_hard3;          ///< the last level of the story, by difficulty
  Ref<Label> tx_pataMax, tx_qumoMax, tx_seasonMax;  ///< tower, loop and season
  Ref<Label> tx_shoujiTransfer, tx_shoujiWea, tx_shoujiDevice, tx_shoujiTalent;  ///< handbook

  void BtnOpenSet();
  void BtnCloseSet();
  /// `remainStar`: stars above those that the present level took.
  void RefreshUserLevel(int remainStar);
  /// The player has this name from now on.
  void GetSetUserName(const std::string& name);

 private:
  void GetLevelDetail();
  void ResetHandBookDetail();
};

}  // namespace game
