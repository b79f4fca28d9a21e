/*
 * Turns the attributes of a weapon into lines of text with colours and marks, and puts them into
 * the rows of a list. SetWeaATT is the centre: it picks what is shown, words it through the table
 * of names and, when given another weapon, compares the two. A weapon that nobody owns yet goes
 * the same way, with attributes made from its table row. Nothing is kept between calls; names,
 * skills and carriers are read from the tables and the roster each time.
 */
#include "features/weapons/weapon_texts.h"

#include <algorithm>

#include "data/records/qualities.h"
#include "data/records/weapon_types.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/palette.h"
#include "engine/base/value_in.h"
#include "engine/ui/widgets.h"
#include "rules/weapon_attributes.h"
#include "rules/weapon_entries.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/shown_attributes.h"
#include "ui/skill_cards.h"
#include "ui/ui_description.h"

namespace game {

namespace {

// In this order: main attributes, other attributes, entries, and skills.
const Color basicAttCO = Color::hex(palette::kText), grayAttCO = Color::hex(0xE6D7B4),
            greenAttCO = Color::hex(palette::kAccent), weaSkillAttCO = Color::hex(0xC8A279);

// `isShare` marks a fraction that is shown in percent, such as 0.12 for 12%. An attribute and its
// share can have the same term, as range and rangeP do; then only the percent sign tells them
// apart.
struct Name {
  const char* attribute;
  const char* term;
  bool isShare = false;
};
constexpr Name kNames[] = {
    {"damageWL", "L_att_damagewl"},
    {"damageYS", "L_att_damageys"},
    {"range", "L_att_range"},
    {"rangeP", "L_att_range", true},
    {"ratetime", "L_att_ratetime"},
    {"ratetimeP", "L_att_ratetimeP", true},
    {"hitRate", "L_att_hitrate"},
    {"hitRateP", "L_att_hitrate", true},
    {"hp", "L_att_hp"},
    {"defenWL", "L_att_defenwl"},
    {"defenYS", "L_att_defenys"},
    {"critP", "L_att_crit", true},
    {"critDamageP", "L_att_critdmg", true},
    {"blockP", "L_att_blockP", true},
    {"dodgeP", "L_att_dodgeP", true},
    {"penetWLP", "L_att_penetWLP", true},
    {"penetYSP", "L_att_penetYSP", true},
    {"dianciConver", "L_att_dianciConver", true},
    {"dianciAddTo", "L_att_dianciAddTo", true},
    {"dianciUp", "L_att_dianciUp", true},
    {"dianciPenet", "L_att_dianciPenet", true},
    {"renengConver", "L_att_renengConver", true},
    {"renengAddTo", "L_att_renengAddTo", true},
    {"renengUp", "L_att_renengUp", true},
    {"renengPenet", "L_att_renengPenet", true},
};
// Null for what isn't in the table; callers have to check.
const Name* nameOf(const std::string& attribute) {
  const auto* name =
      std::ranges::find(kNames, attribute, [](const Name& each) { return std::string(each.attribute); });
  return name == std::end(kNames) ? nullptr : name;
}

bool isShown(const std::string& name, float value) {
  // The map also holds the weapon's level, its experience and other counters, which are no
  // attributes to show. Zero and less is left out as well.
  return value > 0 && name != "level" && name != "fumoCount" && name != "jinglian" && name != "heapExp";
}

/// All that a weapon's entries add to an attribute.
float entriesFor(const std::string& raised, const AttributeMap& weapon) {
  // Several entries can raise the same attribute under different names: critP+ with 0.05 and
  // critP++ with 0.03 make 0.08 for critP.
  float sum = 0;
  for (const auto& [name, value] : weapon) {
    if (isEntry(name) && raisedBy(name) == raised) sum += value;
  }
  return sum;
}

/// A longer interval is worse, more of anything else is better. Of a skill it only counts to have one.
int ContrastDamageReMark(const std::string& name, const AttributeMap& weapon, int weaponType,
                         const AttributeMap& other, int otherType) {
  const std::string raised = raisedBy(name);
  // A skill's value is a row, so a higher one means nothing. The line is better if the other
  // weapon has no skill, and equal if it has one; it is never worse.
  if (raised == "skill") return entriesFor(raised, other) > 0 ? 0 : 1;
  const auto valueOf = [&](const AttributeMap& its, int type) {
    // Entries are compared by their sum, so two lines that raise the same attribute get the same
    // mark. Other attributes are compared as they are shown, each with its own weapon type.
    return isEntry(name) ? entriesFor(raised, its)
                         : WeaponTexts::FixRateTimeShow(name, type, valueIn(its, name));
  };
  const float mine = valueOf(weapon, weaponType), theirs = valueOf(other, otherType);
  const int more = mine > theirs ? 1 : mine < theirs ? -1 : 0;
  // An interval of 0.8 against 1.0 is less, thus -1, and turns into 1 for better.
  return name == "ratetime" ? -more : more;
}

std::string mainValue(const std::string& name, int weaponType, float value) {
  if (WeaponTexts::ItsZhuAtt(name) == 1) return groupedDigits(roundHalfEven(value));
  // Rounded to two decimals, then halved for weapons that strike twice, so 1.5 shows as 0.75 for
  // them.
  const std::string text = LG::Number(WeaponTexts::FixRateTimeShow(name, weaponType, roundTo(value, 2)));
  return name == "ratetime" ? secondsText(text) : text;
}

std::string GetWeaponSkillDes(int row, int heroLevel) {
  return plainSkillText((*Tables::me->dataSkillTriggerWeaponM)[row], heroLevel);
}

}  // namespace

std::string WeaponTexts::ReturnAttCNName(const std::string& attribute) {
  const Name* const name = nameOf(attribute);
  return name ? LG::St(name->term) : "";
}

int WeaponTexts::ItsZhuAtt(const std::string& attribute) {
  if (attribute == "damageWL" || attribute == "damageYS" || attribute == "hitRate") return 1;
  return attribute == "range" || attribute == "ratetime" ? 2 : 0;
}

std::string WeaponTexts::FloatFix(const std::string& attribute, float value) {
  const Name* const name = nameOf(attribute);
  // The share is multiplied before it is rounded: 0.124 gives "12%", while rounding first would
  // leave 0. Halves go to the even number, so 0.125 gives "12%", too. A name that isn't in the
  // table is treated as a plain number.
  if (name && name->isShare) return std::to_string(roundHalfEven(value * 100)) + "%";
  return groupedDigits(roundHalfEven(value));
}

int WeaponTexts::levelOfCarrier(const std::string& weaKey) {
  const RosterState& roster = *RosterState::me;
  // The roster leads from hero to weapon, so the way back is a search through all heroes. A
  // carrier without a recorded level counts as level 1.
  for (const auto& [hero, weapon] : roster.dic_chKey_WeaKey) {
    if (weapon == weaKey) return valueIn(roster.dic_ChKey_Level, hero, 1);
  }
  return 1;
}

std::string WeaponTexts::GetEntryAttDes(const std::string& entry, float value, int heroLevel) {
  const std::string raised = raisedBy(entry);
  // For a skill the value is no amount but the row in the table of weapon skills, kept as a float
  // like everything in the map.
  if (raised == "skill") return GetWeaponSkillDes(roundHalfEven(value), heroLevel);
  return KeyStrings::ReplaceF2(KeyStrings::ReplaceF1(LG::St("L_entry"), FloatFix(raised, value)),
                               ReturnAttCNName(raised));
}

std::string WeaponTexts::gain(const std::string& entry, float value, int heroLevel) {
  // A skill's text is a sentence, so it gets no plus.
  return (raisedBy(entry) == "skill" ? "" : "+") + GetEntryAttDes(entry, value, heroLevel);
}

float WeaponTexts::FixRateTimeShow(const std::string& attribute, int weaponType, float value) {
  const bool strikesTwice = attribute == "ratetime" && (weaponType == kLightArms || weaponType == kTwinGuns);
  return strikesTwice ? roundTo(value * 0.5f, 2) : value;
}

std::string WeaponTexts::ReturnAtkModeCNName(AttackMode mode) {
  // The order of the terms is that of AttackMode, and the index isn't checked: a new mode needs
  // its term at the same place. Two modes share the term L_hit_danti.
  constexpr const char* kTerms[] = {"L_hit_danti",   "L_hit_rangemy", "L_hit_rangemonster", "L_hit_line",
                                    "L_hit_sanxing", "L_hit_yanchi",  "L_hit_danti",        "L_hit_tans5"};
  return LG::St(kTerms[int(mode)]);
}

std::string WeaponTexts::ReturnTargetCNName(Target target) {
  // Bound to the order of Target in the same way; three targets share L_name_wu.
  constexpr const char* kTerms[] = {"L_name_changgui", "L_name_zuiyuan", "L_name_zuijin", "L_name_wu",
                                    "L_name_youfang",  "L_name_wu",      "L_name_wu"};
  return LG::St(kTerms[int(target)]);
}

std::vector<WeaponLine> WeaponTexts::SetWeaATT(const AttributeMap& weapon, int weaponType,
                                               const AttributeMap* other, int otherType, int heroLevel) {
  std::vector<WeaponLine> lines;
  // One pass takes either the attributes or the entries. Running it twice keeps the two groups
  // apart, each in the order of the map.
  const auto add = [&](bool entries) {
    for (const auto& [name, value] : weapon) {
      if (isEntry(name) != entries || !isShown(name, value)) continue;
      WeaponLine line{.compared =
                          other ? ContrastDamageReMark(name, weapon, weaponType, *other, otherType) : 0};
      // Main attributes put name and number in separate columns. All else has its number within
      // the text, and `value` stays empty.
      if (!entries && ItsZhuAtt(name) > 0) {
        line.text = ReturnAttCNName(name);
        line.value = mainValue(name, weaponType, value);
        line.color = basicAttCO;
      } else {
        line.text = gain(name, value, heroLevel);
        // Skills are asked for first, as they are entries too and would turn green otherwise.
        line.color = raisedBy(name) == "skill" ? weaSkillAttCO : entries ? greenAttCO : grayAttCO;
      }
      lines.push_back(line);
    }
  };
  add(false);
  add(true);
  return lines;
}

std::vector<WeaponLine> WeaponTexts::SetWeaATT_NotData(int weaponLine, int quality) {
  const WeaponDataClass weapon = (*Tables::me->dataWeaponM)[weaponLine];
  std::vector<WeaponLine> preview = SetWeaATT(newWeaponAttributes(weapon, quality), weapon.typeID);
  // One unknown entry less than the quality: quality 2 gives one line, quality 1 none. From
  // kLegendary up the number stays the same.
  for (int entry = 1; entry < std::min(quality, kLegendary); ++entry) {
    preview.push_back({.text = "?????", .color = greenAttCO});
  }
  // Only a row above 0 is a skill. Nobody carries this weapon, so the text is for a hero of level
  // 1.
  if (weapon.triggers[0] > 0)
    preview.push_back({.text = GetWeaponSkillDes(weapon.triggers[0], 1), .color = weaSkillAttCO});
  return preview;
}

std::string WeaponTexts::Describe(int weaponLine, int quality) {
  std::string text;
  for (const WeaponLine& line : SetWeaATT_NotData(weaponLine, quality))
    text += (text.empty() ? "" : "<br>") + line.text + ' ' + line.value;
  return titled(LG::St((*Tables::me->dataWeaponM)[weaponLine].name), text);
}

void WeaponTexts::show(const Object& list, const std::vector<WeaponLine>& lines) {
  // The list needs at least this one child. Rows are added when there are too few but never
  // removed; those left over are hidden and used again by a longer list.
  const Ref<Object> first = list.child(0);
  while (list.childCount() < int(lines.size())) world().copy(first, first->parent());
  for (int i = 0; i < list.childCount(); ++i) {
    const Ref<Object> row = list.child(i);
    // Set for each row, because a copy of a hidden template may be hidden as well. With no lines
    // at all the template is hidden too.
    row->setActive(i < int(lines.size()));
    // Keeps the index below within `lines`.
    if (!row->activeSelf()) continue;
    const WeaponLine& line = lines[std::size_t(i)];
    const Ref<Label> text = row->get<Label>();
    text->text = line.text;
    text->color = line.color;
    // Each row needs children named "value", "better" and "worse". Both marks are set each time,
    // as a reused row still has those of its last line.
    row->child("value")->get<Label>()->text = line.value;
    row->find("better")->setActive(line.compared > 0);
    row->find("worse")->setActive(line.compared < 0);
  }
}

}  // namespace game
