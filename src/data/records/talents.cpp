#include "data/records/talents.h"

#include "data/records/content_names.h"
#include "data/records/number_checks.h"
#include "engine/content/record.h"

namespace game {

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
