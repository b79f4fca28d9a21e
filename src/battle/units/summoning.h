// What a unit puts on the field: helpers, robots and mines.
#pragma once

#include "game.h"

namespace game {

/// None appears yet.
struct Summoning {
  void Call_Summon_XianZhe(float /*seconds*/) {}
  void Call_Sunmon_Robot(float /*damage*/) {}
  void DevBuff_CreatRobotV() {}  ///< a timed skill left
  void Call_Buff_BushMine(float /*share*/, int /*damage*/) {}
  void Call_Buff_SkillTriCallMine() {}  ///< a counted skill begins
};

}  // namespace game
