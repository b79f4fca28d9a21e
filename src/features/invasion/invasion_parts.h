// What the invasion's panel is made of.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_JinJi_SceneType;

struct InvasionParts {
  Ref<Object> obj_scence;  ///< the islands, with their camera

  // The map. A child of `pointParent` is the place of the invader with its number
  Ref<Object> map;
  Ref<Object> pointParent, lineParent, homePoint;
  Ref<Object> LevelPointCach, lineCach, stepCach;  ///< templates: an invader, its way, and a step of that
  Ref<UI_JinJi_SceneType> sctype_shenlin,
      sctype_shenlinNght;  ///< where no other is, by day and in the evening

  // How it stands
  Ref<Slider> slider_hp;
  Ref<Label> tx_remainHomeHP, tx_enemyRemain, tx_topGetPer;
  Ref<Label> tx_topTile, tx_topTip;  ///< how it ended, and when the next one begins
  Ref<Label> tx_haveTicket, tx_haveDiamond;

  Ref<Object> rizhiGrid;  ///< what has happened; the first line is the template

  // Rewards
  Ref<Object> redPoint_Out;  ///< on the lobby's tile, when something waits for the player
  Ref<Button> btn_overRewardBox, btn_oneMonsterDeadBoxReward;
  Ref<Label> tx_rewardBoxTip;
  Ref<Object> showEndRank;  ///< the player's places
  Ref<Label> tx_showEndRank1, tx_showEndRank2, tx_showEndRank3;
};

}  // namespace game
