// What units gain when those of certain classes or camps stand on the field together.
#pragma once

#include <vector>

#include "game.h"

namespace game {

class TankAI;

struct Bonds {
  /// The rows of group skills that reach it from now on. It gains and loses only the difference to those that
  /// it had, so that nothing is left of a bond that ended.
  void SetGroupSkill(const std::vector<int>& rows);

 private:
  TankAI& unit();
  void GroSkillToTank(int typeID, float amount);
  void CallJibanEffect();

  std::vector<int> groupSkills_;
  Ref<Object> ring_;  ///< around its feet, as long as it has any
};

}  // namespace game
