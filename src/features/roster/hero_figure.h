// Heroes outside of battles, as figures with their weapons.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// The figure of a row of the hero table, with a weapon in its hands, in place of whatever stood on `place`.
/// Absent when the row has no model.
Ref<Object> showFigure(int tankLine, int weaponLine, const Ref<Object>& place);
/// A hero of the player, as he would go into battle.
Ref<Object> showFigure(const std::string& chKey, const Ref<Object>& place);
/// The same, and those with long weapons are turned so that these don't reach out of the picture.
Ref<Object> poseFigure(const std::string& chKey, const Ref<Object>& place);
void clearPlace(const Object& place);

}  // namespace game
