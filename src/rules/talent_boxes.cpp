/*
 * Finds a box by name, turns a luck into a quality, and derives the wait from the time of the last
 * opening.
 */
#include "rules/talent_boxes.h"

#include <algorithm>

#include "rules/times.h"

namespace game {

const TalentBoxKind* talentBoxKind(const std::string& name) {
  const auto kind = std::ranges::find(kTalentBoxes, name, &TalentBoxKind::name);
  return kind == kTalentBoxes.end() ? nullptr : &*kind;
}

int qualityInBox(const TalentBoxKind& kind, float luck) {
  int quality = 0;
  // For "key1" a luck of 0.5 gives 50 - 10 - 34 - 40, which falls below 0 at quality 2. Stopping
  // at 4 keeps rounding from running past the last chance.
  for (float left = luck * 100; quality < 4; ++quality) {
    left -= float(kind.chances[std::size_t(quality)]);
    if (left < 0) break;
  }
  return quality;
}

int talentBoxWait(const TalentBoxKind& kind, const std::string& opened, eng::DateTime now) {
  if (opened.empty()) return 0;
  const std::int64_t passed = wholeSeconds(timeOf(opened), now);
  if (passed < -60) return 0;
  return int(std::max<std::int64_t>(kind.pause - std::max<std::int64_t>(passed, 0), 0));
}

}  // namespace game
