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
  void DevBuff_CreatRobotV();                        ///< a timed skill left
  void Call_Buff_BushMine(float share, int damage);  ///< mines from now on; a share of its own damage
  void Call_Buff_SkillTriCallMine();                 ///< a counted skill begins

 private:
  TankAI& unit();
  Routine Buff_BushMine(float share, int damage);
  /// Absent when there is no room.
  Ref<Mine> SetMine(const std::string& pattern);
  /// One of the templates "y", "z" and "p": the usual one, a strong one, and one that runs through all.
  Mine& CreatRobot(const char* kind, float speed, float damage);
};

}  // namespace game
