// What talent cores are worth.
#pragma once

namespace game {

/// Fragments of its row that a core of some quality breaks into.
int BreakTalentGetEXP(int quality);

}  // namespace game
