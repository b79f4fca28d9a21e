// How heroes grow with their level.
#pragma once

#include "data/records/units.h"

namespace game {

/// Gained on top of the hero's row.
struct HeroGrowth {
  float defenUP = 0;  ///< physical and elemental
  float hpUP = 0;
  float damageWL = 0, damageYS = 0;
};

/// A level above 50 counts as 1. A hero's row without its three gains of damage is reported; it gains none.
HeroGrowth heroGrowth(const TankDataClass& hero, int level, float defencePerLevel);

/// How much stronger a weapon gets that no player has improved, as a fraction.
float weaponGrowth(float level);

}  // namespace game
