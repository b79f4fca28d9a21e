// What armour leaves of a hit; the same for units and enemies.
#pragma once

#include <algorithm>

namespace game {

/// Damage equal to the defence keeps 60 % of itself. At least 1 always gets through.
inline float damageAfterDefence(float damage, float defence) {
  return std::max(damage * (1 - defence / (defence + 1.5f * damage)), 1.f);
}

}  // namespace game
