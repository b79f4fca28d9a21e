// Raising a talent, which all heroes who carry it profit from.
#pragma once

#include "data/records/general.h"

namespace game {

inline constexpr int _maxTalentLevel = 20;

/// Fragments to reach a level from the one below. A level that the table doesn't have takes none.
int LevelUpTalentNeedEXP(int targetLevel, const MyDataClassObject& needs);
/// Gold for the same.
int LevelUpTalentNeedGold(int targetLevel);

}  // namespace game
