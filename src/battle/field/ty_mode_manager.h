// The opponent of a battle between two bases.
#pragma once

#include "engine/ui/canvas.h"
#include "game.h"

namespace game {

/// The heads of the player's units in such a battle.
class TYMode_chHead final : public Behaviour {
 public:
  bool cameraInEnemyBase = false;
  Ref<Canvas> enCanvas;  ///< drawn while the camera shows the enemy's base
};

class TYModeManager final : public Behaviour {
 public:
  inline static Ref<TYModeManager> me;  ///< absent in all other battles
  Ref<Object> ty_chHeadPannel;          ///< carries the TYMode_chHead
  int _tankLevelEbase = 1;              ///< of opposing units that have no hero
  int _gold = 0, _ore = 0;              ///< earned by the opponent
  int _popNow = 0;                      ///< population taken by the opposing units
};

}  // namespace game
