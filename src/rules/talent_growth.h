// Raising a talent, which all heroes who carry it profit from.
#pragma once

namespace game {

inline constexpr int _maxTalentLevel = 20;

/// Gold to reach a level from the one below.
int LevelUpTalentNeedGold(int targetLevel);

}  // namespace game
