/*
 * Describes talents, recommendations and geniuses. The values of a talent must be one number or
 * five, and the heroes it suits must be rows of the hero table.
 */
#include "data/records/talents.h"

#include "data/records/content_names.h"
#include "data/records/number_checks.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/record.h"

namespace game {

static std::string mistakeInHeroes(const std::string& cell) {
  // Tested before the split, because "all" is no number and would be refused below.
  if (cell == kEveryHero) return "";
  for (const std::string& part : split(cell, '|')) {
    int hero = -1;
    // Row 0 is accepted. Parts are taken in order and the first mistake ends the check: in 3|x,
    // row 3 is looked up before x is refused.
    if (!parseNumber(oneLine(part), hero) || hero < 0)
      return '"' + part + "\" is no hero: expected rows such as 3|7, or " + kEveryHero;
    const std::string mistake = missingRow("DataTank(RO)(Cloud)", hero);
    if (!mistake.empty()) return mistake;
  }
  return "";
}

RECORD(TalentDataClass) {
  FIELD(name).term();
  FIELD(des).term();
  FIELD(icon);
  FIELD(_typeID);
  FIELD(_att).checked(mistakeInValues);
  FIELD(_oneLvAtt).checked(mistakeInValues);
  FIELD(_max);
  FIELD(recomLines).checked(mistakeInHeroes);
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
