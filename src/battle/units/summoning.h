// What a unit puts on the field: helpers, robots and mines.
#pragma once

#include <string>

#include "game.h"

namespace game {

class Mine;
class TankAI;

/// Helpers and mines go to ground cells in its range.
struct Summoning {
  void Call_Summon_XianZhe(float seconds);  ///< a helper that lives so long
  void Call_Sunmon_Robot(float damage);
  void DevBuff_CreatRobotV();                                ///< a timed skill left
  void Call_Buff_BushMine(float share, int damage);          ///< mines from now on; a share of its own damage
  void Call_Buff_BushOneceMine(float speedLeft, int count);  ///< some that only slow
  void Call_Buff_SkillTriCallMine();                         ///< a counted skill begins

 private:
  TankAI& unit();
  /// The helper fights with a share of the unit's own strength.
  void SetXianXianAtkAndRateTime(TankAI& helper);
  Routine Buff_BushMine(float share, int damage);
  /// Absent when there is no room.
  Ref<Mine> SetMine(const std::string& pattern);

  // Each returns the mine that the robot carries. `up` is a factor
  Mine& CreatRobotV(float damage, float up);  ///< the usual one
  Mine& CreatRobotZ(float damage, float up);  ///< a strong one
  Mine& CreatRobotP(float damage, float up);  ///< it runs through all
  Mine& creatRobot(const char* pattern, float speed, float damage);
};

}  // namespace game
