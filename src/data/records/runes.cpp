/*
 * Describes gems, sets, and the table that ties a gem to its sets at ten levels. Gems and sets
 * share their gain columns through describeGains, and each level cell is checked against both the
 * gem table and the set table.
 */
#include "data/records/runes.h"

#include <stdexcept>

#include "engine/content/record.h"
#include "rules/gems.h"

namespace game {

/// "20=2_9_13": a gem and its sets.
static std::string mistakeInGem(const std::string& cell) {
  try {
    // The cell has no leading field, so 20=2_9_13 is passed on as 0|20=2_9_13.
    const GemKey gem = gemKeyOf("0|" + cell);
    std::string mistake = missingRow("DataRune_Gem(Cloud)", gem.row);
    for (const int set : gem.sets) {
      // Only the first missing row is reported: once mistake is filled, later sets aren't looked
      // up.
      if (mistake.empty()) mistake = missingRow("DataRune_Set", set);
    }
    return mistake;
  } catch (const std::invalid_argument&) {
    return "expected a gem and its three sets, such as 20=2_9_13";
  }
}

template <class Record>
static void describeGains(Description<Record>& it) {
  FIELD(_hp);
  FIELD(_hp_P);
  FIELD(_damageWL);
  FIELD(_damageWL_P);
  FIELD(_damageYS);
  FIELD(_damageYS_P);
  FIELD(_range);
  FIELD(_range_P);
  FIELD(_rateTime);
  FIELD(_rateTime_P);
  FIELD(_crit_P);
  FIELD(_critDamage_P);
  FIELD(_defenWL);
  FIELD(_defenWL_P);
  FIELD(_defenYS);
  FIELD(_defenYS_P);
  FIELD(_dodge);
}

RECORD(Rune_GemDataClass) {
  FIELD(name).term();
  FIELD(icon);
  FIELD(_level);
  describeGains(it);
  FIELD(description);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(Rune_SetDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  FIELD(icon);
  describeGains(it);
  FIELD(_countActive);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(Rune_GemAddSetDataClass) {
  FIELD(name).term();
  // levels[0] is column gemLv1ID, levels[9] is gemLv10ID.
  for (int n = 0; n < 10; ++n)
    FIELD_AS("gemLv" + std::to_string(n + 1) + "ID", levels[n]).checked(mistakeInGem);
  FIELD(tip);
}

}  // namespace game
