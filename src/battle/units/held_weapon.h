// A weapon in the hands of a figure.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// A copy of a weapon's model, held by the hand `part` of the figure that `hand` belongs to ("weapon",
/// "offWeapon"). Absent when there is no such model.
Ref<Object> holdWeapon(const std::string& weapon, const Ref<Object>& hand, const std::string& part);

}  // namespace game
