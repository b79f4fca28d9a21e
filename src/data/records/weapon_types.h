// The kinds of weapons, which tables name by number.
#pragma once

#include <string>

namespace game {

/// From shields to totems: Lookups::WeaponTypeName tells their names.
inline constexpr int kWeaponTypes = 13;

/// What is wrong with a cell that holds one, a list of them, or "all"; empty when nothing is.
std::string mistakeInWeaponTypes(const std::string& types);

}  // namespace game
