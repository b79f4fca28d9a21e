/*
 * Ties the columns of the weapon, entry and device tables to the fields of their records, and
 * gives many columns a check. A check takes the text of a cell and returns what is wrong with it,
 * or an empty string. Where one cell can be judged only with another of the same row, as an
 * entry's areas with its type, the check takes the whole record and stands in a list of its own.
 */
#include "data/records/weapons.h"

#include "data/records/content_names.h"
#include "data/records/number_checks.h"
#include "data/records/weapon_types.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/record.h"
#include "rules/key_lists.h"

namespace game {

/// "7_2|12": rows of the entries, and how many of a kind a weapon can have.
static std::string mistakeInEntries(const std::string& cell) {
  // "7_2|12" gives row 7 with limit 2, then row 12, whose limit stays 0. The first bad entry ends
  // the check.
  for (const std::string& entry : split(cell, '|')) {
    const std::vector<std::string> parts = split(entry, '_');
    int row = -1, limit = 0;
    // The order matters: parts[1] is read only when there are exactly two parts, so "7" passes
    // without a limit and "7_2_1" is refused.
    const bool isEntry = parseNumber(parts[0], row) && row >= 0 &&
                         (parts.size() == 1 || (parts.size() == 2 && parseNumber(parts[1], limit)));
    if (!isEntry) return '"' + entry + "\" is no entry: expected its row, such as 7, or 7_2 for at most two";
    // Looked up last, because only an entry of the right form has a row to look for.
    const std::string mistake = missingRow("DataEntry", row);
    if (!mistake.empty()) return mistake;
  }
  return "";
}

RECORD(WeaponDataClass) {
  FIELD(name).term();
  FIELD(description).term();
  FIELD(headCath).checked(names<ContentNames::weaponIcon>);
  FIELD(typeID).checked(mistakeInWeaponTypes);
  FIELD(qualityID);
  FIELD(cost);
  FIELD(target);
  FIELD(atkMode);
  FIELD(damageWL).checked(mistakeInValues);
  FIELD(damageYS).checked(mistakeInValues);
  FIELD(range).checked(mistakeInValues);
  FIELD(ratetime).checked(mistakeInValues);
  FIELD(hitRate).checked(mistakeInValues);
  FIELD(hp).checked(mistakeInValues);
  FIELD(defenWL).checked(mistakeInValues);
  FIELD(defenYS).checked(mistakeInValues);
  FIELD(critP).checked(mistakeInValues);
  FIELD(critDamageP).checked(mistakeInValues);
  FIELD(dodgeP).checked(mistakeInValues);
  FIELD(blockP).checked(mistakeInValues);
  FIELD(hitRateP).checked(mistakeInValues);
  FIELD(penetWLP).checked(mistakeInValues);
  FIELD(penetYSP).checked(mistakeInValues);
  FIELD(bulletCath).checked(names<ContentNames::projectile>);
  FIELD(maHandCath).checked(names<ContentNames::weapon>);
  FIELD(offHandCath).checked(names<ContentNames::weapon>);
  // Columns count from 1 but the array from 0: "trigger1_ID" fills triggers[0].
  for (int n = 0; n < 3; ++n) {
    FIELD_AS("trigger" + std::to_string(n + 1) + "_ID", triggers[n]).row("DataSkill_TriggerWeapon");
  }
  FIELD(entrys).checked(mistakeInEntries);
  FIELD(entrysHigh).checked(mistakeInEntries);
  FIELD(tip);
  FIELD(tip_des);
}

/// A weapon would get an entry that is worth nothing, or a skill that there isn't, and keep it.
template <int quality>
static std::string mistakeInArea(const WeaponEntryDataClass& entry) {
  // The quality is a template argument, so that each quality has a plain function of its own to
  // put into checkedAreas.
  const std::string& area = entry.areas[quality];
  const bool isSkill = entry.type == WeaponEntry::skill;
  // Runs before the cell is turned into numbers: a range is read below as values[0] and values[1],
  // so it asks for 2 where a list of skills asks for 1.
  std::string mistake = mistakeInNumbers(area, isSkill ? 1 : 2);
  if (!mistake.empty()) return mistake;
  const std::vector<float> values = KeyLists::StringToFloatList(area);
  // Equal bounds pass: "5|5" is fine, "8|5" is not.
  if (!isSkill) return values[0] <= values[1] ? "" : "the lowest value stands before the highest";
  // Keeps the first mistake; once there is one, the remaining skills aren't looked up.
  for (const float skill : values) {
    if (mistake.empty()) mistake = missingRow("DataSkill_TriggerWeapon", int(skill));
  }
  return mistake;
}
// Qualities 0 to 2 have no check here, since weapons below quality 4 use the area of quality 3.
static const CheckedByRow<WeaponEntryDataClass> checkedAreas[]{{"quality3_area", mistakeInArea<3>},
                                                               {"quality4_area", mistakeInArea<4>}};

RECORD(WeaponEntryDataClass) {
  FIELD(type);
  // Counted from 0, unlike the triggers of a weapon: "quality3_area" fills areas[3], which
  // mistakeInArea<3> reads.
  for (int n = 0; n < 5; ++n) FIELD_AS("quality" + std::to_string(n) + "_area", areas[n]);
  FIELD(name);
  FIELD(tip);
}

static std::string mistakeInSlotShape(const std::string& cell) {
  int shape = -1;
  // The range is tested only after the text has parsed; otherwise shape would still be the -1 from
  // above.
  const bool isShape = parseNumber(cell, shape) && shape >= 0 && shape <= 2;
  return isShape ? "" : "there is no slot of the shape " + cell + ", only of 0 to 2";
}

RECORD(DeviceDataClass) {
  FIELD(name).term();
  FIELD(icon).checked(names<ContentNames::deviceIcon>);
  FIELD(shapeID).checked(mistakeInSlotShape);
  FIELD(weaTypeID).checked(mistakeInWeaponTypes);
  FIELD(b_onlyEquipOne);
  FIELD(_type1).row("DataDevice_Passvie(Cloud)");
  FIELD(des).term();
  FIELD(b_isInt);
  FIELD(_type2).row("DataDevice_Passvie(Cloud)");
  FIELD(des2).term();
  FIELD(b_isInt2);
  FIELD(_float1).checked(mistakeInValues);
  FIELD(_float2).checked(mistakeInValues);
  FIELD(tip);
  FIELD(tip_des1);
  FIELD(tip_des2);
  FIELD(lowQualityID);
}

}  // namespace game
