// Talent cores: what they are worth, and how many a hero carries.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace game {

/// Fragments of its row that a core of some quality breaks into.
int BreakTalentGetEXP(int quality);
/// 2 to 5, by the hero's quality and row.
int talentSlots(int heroQuality, int heroRow);

/// Whether one of a hero's cores is of a talent. They are known by the talent's row, with more behind a "=".
/// Nobody carries two of one talent.
bool carriesTalent(const eng::OrderedMap<std::string, int>& cores, int talentRow);

/// A core of another player's hero: "row|quality|level". The row may have more behind a "="; a core without a
/// level, or with one that nobody knows ("un"), has the first one.
struct FieldedCore {
  int row = 0, quality = 0, level = 1;
};
/// Throws std::invalid_argument for any other text.
FieldedCore fieldedCore(const std::string& text);

inline constexpr int kTakeOutGold = 100;  ///< to take a core out of its slot

/// The chance that three cores of a quality become one of a better quality; else it is the same.
float GetTalentSynQualityPer(int quality);

/// Qualities; what is plainer than the first is no core, only fragments.
inline constexpr int kPlainestCore = 2, kFinestCore = 4;

/// From this point on a core keeps its quality. Its point is the library's level of its row.
inline constexpr int kCoreLimit = 6;

/// What a hero's core needs to get a better quality. The price rises with its point.
struct CoreNeed {
  int _needTalentCount = 0;  ///< cores that are used up
  bool sameQuality = false;  ///< they have the quality of the hero's core
  bool sameRow = false;      ///< and are of the same row
  int _needExp = 0;          ///< essence
};
CoreNeed coreNeed(int quality, int point);

}  // namespace game
