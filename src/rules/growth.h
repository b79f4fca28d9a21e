// How heroes grow with their level.
#pragma once

#include <array>

#include "data/enums.h"

namespace game {

/// Gained on top of the hero's row.
struct HeroGrowth {
  float defence = 0;  ///< physical and elemental
  float hp = 0;
  float physicalDamage = 0, elementalDamage = 0;
};

/// `damagePerLevel` holds for levels below 30, from 30 and from 40. A level above 50 counts as 1.
HeroGrowth heroGrowth(int level, float defencePerLevel, const std::array<float, 3>& damagePerLevel,
                      ZhuDamage kind);

}  // namespace game
