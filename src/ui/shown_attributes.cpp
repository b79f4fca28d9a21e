/*
 * Works out a unit's attributes as the player reads them. shownAttributes goes through kAttributes
 * in order: a row's `now` computes the present value, rounded() limits and scales it, and textOf()
 * writes it. The value remembered from the assembly passes through the same rounded(), so a change
 * is reported only when the figure on the screen differs.
 */
#include "ui/shown_attributes.h"

#include <algorithm>
#include <cmath>

#include "engine/base/numbers.h"
#include "rules/numbers/unit_numbers.h"
#include "rules/unit_assembly.h"
#include "ui/item_cell.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

/// Points are shares in hundredths, too, but without a sign.
enum class Unit { Number, Seconds, Points, Percent, Gain, Loss };

// Built afresh for each call of `now`. It refers to the unit and doesn't own it.
struct Body {
  const UnitNumbers& unit;
  float hp;
  int weaponType;
};

struct Attribute {
  const char* name;
  const char* atFirst;  ///< what the unit remembers of its assembly
  Unit kind;
  int decimals;
  float least;
  float (*now)(const Body&);
};

// A lower limit that practically doesn't limit, for values that may be negative. Rows with 0 or 1
// as `least` never show less than that.
constexpr float kAny = -1e9f;
constexpr Attribute kAttributes[] = {
    {"hp", "_hp", Unit::Number, 0, 1, [](const Body& its) { return its.hp; }},
    {"damageWL", "_damageWL", Unit::Number, 0, 1,
     [](const Body& its) { return raised(its.unit._damageWL, its.unit._upDamageWLP, its.unit); }},
    {"damageYS", "_damageYS", Unit::Number, 0, 1,
     [](const Body& its) { return raised(its.unit._damageYS, its.unit._upDamageYSP, its.unit); }},
    {"rateTime", "_ratetime", Unit::Seconds, 2, 0,
     [](const Body& its) { return GetRateTime(its.weaponType, its.unit._ratetime, its.unit._upRatetimeP); }},
    {"defenWL", "_defenWL", Unit::Number, 0, 0,
     [](const Body& its) { return its.unit._defenWL * (1 + its.unit._upDefenWLP); }},
    {"defenYS", "_defenYS", Unit::Number, 0, 0,
     [](const Body& its) { return its.unit._defenYS * (1 + its.unit._upDefenYSP); }},
    {"atkMeCount", "_attackMeCount", Unit::Number, 0, 0,
     [](const Body& its) { return float(its.unit._attackMeCount); }},
    {"range", "_range", Unit::Number, 1, 0,
     [](const Body& its) { return its.unit._radiusSave * (1 + its.unit._upRangeP); }},
    {"hitrate", "_hitRate", Unit::Points, 0, kAny,
     [](const Body& its) { return its.unit._hitRate * (1 + its.unit._upHitRateP); }},
    {"crit", "_crit", Unit::Percent, 1, 0,
     [](const Body& its) { return its.unit._crit * (1 + its.unit._upCritP); }},
    {"dodge", "_dodge", Unit::Points, 0, kAny,
     [](const Body& its) { return its.unit._dodge + its.unit._upDodgeP; }},
    {"critDamageP", "_critDamageP", Unit::Percent, 1, 0,
     [](const Body& its) { return its.unit._critDamageP + its.unit._critDamageP_frmTalent; }},
    {"block", "_block", Unit::Percent, 1, 0,
     [](const Body& its) { return its.unit._block + its.unit._upBlockP; }},
    {"upSkillDmg", "_upSkillDmg", Unit::Gain, 1, kAny,
     [](const Body& its) { return its.unit._upSkillDmgPDZBF + its.unit._upSkillDmgP; }},
    {"penetWLP", "penetWLP", Unit::Percent, 1, kAny, [](const Body& its) { return its.unit._penetWLP; }},
    {"upSkillZY", "_upSkillZY", Unit::Gain, 1, kAny, [](const Body& its) { return its.unit._upSkillZY; }},
    {"penetYSP", "penetYSP", Unit::Percent, 1, kAny, [](const Body& its) { return its.unit._penetYSP; }},
    {"downSkillTime", "_upSkillEFP", Unit::Loss, 1, kAny,
     [](const Body& its) { return its.unit.intervalReduction(); }},
};

// Relies on the order of Unit: Number and Seconds come first and stay as they are, while the kinds
// after them are multiplied by 100. The limit applies before that, so `least` is in the unit's own
// scale. A crit of 0.1234 becomes 12.34 and, with one decimal, 12.3.
float rounded(const Attribute& attribute, float value) {
  const float share = attribute.kind <= Unit::Seconds ? 1 : 100;
  return roundTo(std::max(value, attribute.least) * share, attribute.decimals);
}

// Expects a value that has been through rounded(), so shares are already in hundredths.
std::string textOf(const Attribute& attribute, float value) {
  const bool isWhole = attribute.kind == Unit::Number && attribute.decimals == 0;
  if (attribute.kind == Unit::Seconds) return secondsText(LG::Number(value));
  if (isWhole) return groupedDigits(std::to_string(int(value)));
  if (attribute.kind == Unit::Number || attribute.kind == Unit::Points) return LG::Number(value);
  if (attribute.kind == Unit::Percent || value == 0) return LG::Number(value) + "%";
  // The sign tells what happens to the thing named, so a positive Loss gets a minus: 12.5 reads
  // "+12.5%" as Gain and "-12.5%" as Loss, and a Loss of -5 reads "+5%". Zero was dealt with above
  // and has no sign.
  const bool isMore = (attribute.kind == Unit::Gain) == (value > 0);
  return (isMore ? "+" : "-") + LG::Number(std::abs(value)) + "%";
}

}  // namespace

// The shares are added up before they multiply, and the flat bonus isn't raised by them. Damage
// 100 with shares of 0.1 and 0.2 and a flat 5 gives 5 + 100 * 1.3 = 135.
float raised(float damage, float share, const UnitNumbers& unit) {
  return unit._fuzuoyDmgAdd + damage * (1 + unit._upDamageP + share + unit._houfaDmgUpP);
}

std::string secondsText(const std::string& number) {
  return KeyStrings::ReplaceF1(LG::St("L_seconds"), number);
}

std::vector<ShownAttribute> shownAttributes(const UnitNumbers& unit, float hp, int weaponType) {
  std::vector<ShownAttribute> shown;
  for (const Attribute& attribute : kAttributes) {
    const float value = rounded(attribute, attribute.now({unit, hp, weaponType}));
    int change = 0;
    // An attribute with no remembered value reports no change. Neither does hp that went from
    // 100.2 to 100.4, as both round to 100.
    if (const float* const first = unit.dicSaveRaw_attName_att.find(attribute.atFirst)) {
      const float before = rounded(attribute, *first);
      change = value > before ? 1 : value < before ? -1 : 0;
      if (std::string(attribute.name) == "rateTime") change = -change;  // faster is better
    }
    shown.push_back({attribute.name, textOf(attribute, value), value, change});
  }
  return shown;
}

}  // namespace game
