// Chances that grow with every failure, so that luck stays away from nobody for long.
#pragma once

#include <string>

namespace game {

struct TankDefence;

/// Whether a chance (0 to 1) succeeds at a roll of 1 to 99. Failures add their whole percentage points to
/// `heap`, a success clears it. A chance below 0 takes points away.
bool addUpChance(int& heap, float chance, int roll);

/// Whether a chance succeeds at a random number from 0 to below 1. Failures add the whole chance to what has
/// `grown`, a success clears it. Without a chance nothing happens.
bool growChance(float& grown, float chance, float random);
/// The same for a unit, which keeps what has grown under the effect's name.
bool growChance(TankDefence& unit, const std::string& effect, float chance, float random);

}  // namespace game
