/*
 * Ties the columns of the skill tables to fields, marks texts as terms, and checks names of
 * content and rows of other tables. Numbered columns are built in loops: their names count from 1,
 * the arrays from 0. Only SkillTriggerDataClass has a rule that fills one field from another.
 */
#include "data/records/skills.h"

#include "data/records/content_names.h"
#include "engine/content/record.h"

namespace game {

RECORD(SkillDataClass) {
  FIELD(skillName).term();
  FIELD(des).term();
  FIELD(icon);
  FIELD(_needLevelOpen);
  // floats[0] is column _float1, floats[3] is _float4.
  for (int n = 0; n < 4; ++n) FIELD_AS("_float" + std::to_string(n + 1), floats[n]);
  FIELD(_lockTime);
  FIELD(_maxCount);
  // The image, the model and both sounds are checked against the same kind of names.
  FIELD(skillImage).checked(names<ContentNames::commanderSkill>);
  FIELD(skillmodel).checked(names<ContentNames::commanderSkill>);
  FIELD(b_groundLight);
  FIELD(b_tableLight);
  FIELD(b_roadLight);
  FIELD(clickAudio).checked(names<ContentNames::commanderSkill>);
  FIELD(attackAudio).checked(names<ContentNames::commanderSkill>);
  FIELD(tip);
  FIELD(tip_des);
  FIELD(hint);
}

RECORD(SkillTriggerDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  FIELD(tip).term();
  FIELD(icon).checked(names<ContentNames::skillIcon>);
  FIELD(triggerIs);
  FIELD(_tiFloat);
  FIELD(CD);
  FIELD(InBattleGo);
  FIELD(target);
  FIELD(atkMode);
  // Each effect takes two columns, such as pID1 and pID1duration for passives[0]; only the first
  // refers to a row.
  for (int n = 0; n < 3; ++n) {
    const std::string column = "pID" + std::to_string(n + 1);
    FIELD_AS(column, passives[n].line).row("DataSkill_Passvie");
    FIELD_AS(column + "duration", passives[n].duration);
  }
  FIELD(readyEffect).checked(names<ContentNames::effect>);
  FIELD(readyEf_life);
  FIELD(hitEffect).checked(names<ContentNames::effect>);
  FIELD(hitEf_life);
  FIELD(debuffEffect).checked(names<ContentNames::effect>);
  FIELD(debuff_life);
  FIELD(noAni);
  FIELD(needSlider);
  FIELD(tip_des);
}

// The list names the column that the function sets: tip becomes a copy of description.
static const Follows<SkillTriggerDataClass> followsDescription({"tip"}, [](SkillTriggerDataClass& skill) {
  skill.tip = skill.description;
});

RECORD(PassiveSkillDataClass) {
  FIELD(_typeID);
  FIELD(_float);
  FIELD(_int);
  FIELD(face);
  FIELD(hitName).term();
  FIELD(description).term();
  FIELD(levelAdd);
  FIELD(b_getSkillDmg);
  FIELD(b_getSkillZY);
  FIELD(_special);
  FIELD(_index);
  FIELD(selfName);
}

RECORD(GroupSkillDataClass) {
  FIELD(description).term();
  FIELD(groTarget);
  // Attributes and amounts come in pairs: _typeID with _float, _type2ID with _float2.
  FIELD(_typeID);
  FIELD(_float);
  FIELD(_type2ID);
  FIELD(_float2);
  FIELD(name);
  FIELD(tip_des);
}

RECORD(AlterChoiceDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  FIELD(icon);
  FIELD(alterType);
  // The one cell of this record that is checked against another table.
  FIELD(_skillD).row("DataAlterSkill");
  FIELD(_typeID);
  FIELD(_float);
  FIELD(tip);
  FIELD(tip_des);
}

RECORD(ChoiceDetailDataClass) {
  FIELD(name);
  FIELD(tip);
  FIELD(_idJob);
  FIELD(inJobLine);
  FIELD(inMettleLine);
  FIELD(type);
  FIELD(shapeOpen);
  FIELD(_wuTankLine);
  FIELD(_BaTankLine);
  FIELD(_JinTankLine);
  FIELD(_MinTankLine);
  FIELD(Sprite);
}

}  // namespace game
