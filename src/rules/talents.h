// Talent cores: what they are worth, and how many a hero carries.
#pragma once

namespace game {

/// Fragments of its row that a core of some quality breaks into.
int BreakTalentGetEXP(int quality);
/// 2 to 5, by the hero's quality and row.
int talentSlots(int heroQuality, int heroRow);

}  // namespace game
