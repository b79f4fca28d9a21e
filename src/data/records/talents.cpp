#include "data/records/talents.h"

#include <algorithm>

#include "data/records/content_names.h"
#include "data/records/qualities.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/record.h"

namespace game {

/// One value for all qualities, or one for each.
static std::string mistakeInValues(const std::string& cell) {
  const std::vector<std::string> values = eng::split(cell, '|');
  const bool areNumbers = std::ranges::all_of(values, [](const std::string& value) {
    float number = 0;
    return eng::parseNumber(value, number);
  });
  const bool fits = areNumbers && (values.size() == 1 || values.size() == kLegendary + 1);
  return fits ? "" : "needs one number for all qualities, or one for each of the five";
}

RECORD(TalentDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(icon);
  FIELD(_typeID);
  FIELD(_att).checked(mistakeInValues);
  FIELD(_oneLvAtt).checked(mistakeInValues);
  FIELD(_max);
  FIELD(recomLines).row("DataTank(RO)(Cloud)");
  FIELD(_min);
  FIELD(_mostUse);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(RecommTalentDataClass) {
  FIELD(_talentLine).row("DataTalent(Cloud)");
  FIELD(des).term();
  FIELD(name);
  FIELD(tip_des);
}

RECORD(GeniusDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(head).checked(names<ContentNames::geniusIcon>);
  FIELD(_layer);
  FIELD(_float);
  FIELD(tip);
  FIELD(tip_des);
}

}  // namespace game
