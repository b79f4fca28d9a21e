// How far the player is with a talent, and what that is worth.
#pragma once

#include <string>

namespace game {

/// 1 for those that have never risen.
int talentLevel(int talentLine);
int talentFragments(int talentLine);
/// Fragments from the level below to this one.
int LevelUpTalentNeedEXP(int level);
/// What a core of some quality adds in battle: "12.5%".
std::string talentValueText(int talentLine, int quality, int level);

/// What it does, with its values from the plainest cores to the finest: "Block chance +4.5–7.8%".
std::string talentText(int talentLine, int level);

}  // namespace game
