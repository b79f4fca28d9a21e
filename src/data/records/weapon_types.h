// The kinds of weapons, which tables name by number.
#pragma once

#include <string>

namespace game {

/// From shields to totems: Lookups::WeaponTypeName tells their names.
inline constexpr int kWeaponTypes = 13;
/// Those that the code knows.
inline constexpr int kLightArms = 1, kTwinGuns = 3, kCrossbow = 4, kSniperRifle = 5, kLauncher = 7,
                     kWrench = 11;

/// What is wrong with a cell that holds one, a list of them, or "all"; empty when nothing is.
std::string mistakeInWeaponTypes(const std::string& types);

}  // namespace game
