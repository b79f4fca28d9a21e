// What units gain when those of certain classes or camps stand on the field together.
#pragma once

#include "game.h"

namespace game {

/// None acts yet. `groupPavID` is a row of the group skills.
struct Bonds {
  void SetGroupSkill(int /*groupPavID*/, bool /*add*/) {}  ///< for all whom it reaches
  void SetGroupSkillMe(int /*groupPavID*/) {}
  void RemoveGroupSkillMe(int /*groupPavID*/) {}

  // Every frame
  void GroBuff_jianshangHJ() {}
  void GroBuff_KuangNu() {}
  // A plain attack begins
  void GroBuffAtk_GuWu() {}
  void GroBuffAtk_BiMing() {}
};

}  // namespace game
