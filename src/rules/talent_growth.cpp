/*
 * Prices a talent's level twice: in fragments, read from a table, and in gold, worked out from
 * bands.
 */
#include "rules/talent_growth.h"

#include <algorithm>
#include <iterator>

#include "engine/base/log.h"
#include "engine/base/numbers.h"

namespace game {

int LevelUpTalentNeedEXP(int targetLevel, const MyDataClassObject& needs) {
  // Level 1 has the first entry, so targetLevel must be at least 1.
  if (targetLevel <= needs.Count()) return roundHalfEven(needs[targetLevel - 1]._count);
  log::error("等级超出DataLevelUpNeed表格长度");
  return 0;
}

int LevelUpTalentNeedGold(int targetLevel) {
  struct Band {
    int last, gold, step;  ///< for the last level of the band, and less for each below
  };
  constexpr Band kBands[] = {{6, 500, 100}, {10, 1300, 200}, {15, 11300, 2000}, {20, 46300, 7000}};
  if (targetLevel < 2) return 0;
  // Level 8 is in the band up to 10: 1300 - (10 - 8) * 200 = 900 gold.
  const auto* band = std::ranges::find_if(kBands, [=](const Band& each) { return targetLevel <= each.last; });
  return band == std::end(kBands) ? 0 : band->gold - (band->last - targetLevel) * band->step;
}

}  // namespace game
