// Boxes of talent cores: two that are free from time to time, and three for keys.
#pragma once

#include <array>
#include <string>

#include "engine/scene/clock.h"

namespace game {

struct TalentBoxKind {
  const char* name;            ///< by which calls and accounts know it
  int cores;                   ///< in it; a box for keys takes one for each
  int pause;                   ///< seconds from one opening to the next; 0: it takes keys
  int mostADay;                ///< openings; 0: no limit
  std::array<int, 5> chances;  ///< of the qualities, in percent
};
inline constexpr std::array<TalentBoxKind, 5> kTalentBoxes{{
    {"freeQ1", 1, 900, 4, {55, 33, 10, 2, 0}},
    {"freeQ3", 1, 43200, 0, {0, 35, 50, 14, 1}},
    {"key1", 1, 0, 0, {10, 34, 40, 13, 3}},
    {"key3", 3, 0, 0, {10, 34, 40, 13, 3}},
    {"key5", 5, 0, 0, {10, 34, 40, 13, 3}},
}};
/// nullptr when there is no such box.
const TalentBoxKind* talentBoxKind(const std::string& name);

/// The last of so many cores from boxes for keys is a sure one: of the finest quality, and the talent that
/// the player has chosen.
inline constexpr int kSureCore = 50;

/// The quality for a luck from 0 to below 1.
int qualityInBox(const TalentBoxKind& kind, float luck);

/// Seconds until a free box can be opened again. Times that are more than a minute ahead were told by a wrong
/// clock, and are over.
int talentBoxWait(const TalentBoxKind& kind, const std::string& opened, eng::DateTime now);

}  // namespace game
