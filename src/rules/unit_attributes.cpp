/*
 * Combines base values and shares into a unit's final attributes. Gains gives short access to the
 * sources, while the Assembly carries shares that geniuses, talents and devices left there
 * earlier. Most steps multiply a flat sum by 1 plus a sum of shares, so shares of one attribute
 * add up instead of compounding. The number of attackers comes first, because hit points and
 * attack speed use it; effects based on finished attributes come last.
 */
#include "rules/unit_attributes.h"

#include <algorithm>

#include "data/records/weapon_types.h"
#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "rules/unit_assembly.h"

namespace game {

namespace {

/// The sums a unit gains from its parts, under short names.
struct Gains {
  // Only a reference, so the sources must outlive this object.
  const UnitSources& from;
  float weapon(const char* name) const { return valueIn(from.weaponAttributes, name); }
  float battle(const char* name) const { return valueIn(from.battleWide, name); }
  float talent(int row) const { return from.valueOf(game::talent(row)); }
  float device(int kind) const { return from.valueOf(game::device(kind)); }
  float rune(std::size_t attribute) const { return from.runes[attribute]; }
};

/// Damage that comes from hit points.
float TalentBuff_Reset_Zhuangjgs(const Assembly& unit, float share) {
  return unit._allhp * std::max(share, 0.f);
}

void addAttackers(Assembly& unit, const Gains& by) {
  // Both shares are truncated separately before they change the hero's number, so their fractions
  // don't add up.
  unit._attackMeCount = by.from.hero.atkMeCount + truncated(unit.atkMeCount) - truncated(by.device(25));
  unit._attackMeCountSave = unit._attackMeCount;
}

void addHitPoints(Assembly& unit, const Gains& by) {
  float more = by.from.growth.hpUP + by.rune(10) + by.rune(11) + by.talent(0) + by.talent(13) + by.device(8) +
               unit.hp + by.battle("hpUP") + by.talent(18) * float(unit._attackMeCount);
  // The price of talent 1, which raises damage in addDamageAndRange: a fixed 0.4, however high its
  // value.
  if (by.talent(1) > 0) more -= 0.4f;
  // Device 50 is added outside the product, so shares don't raise it: with a base of 1000 and
  // shares of 0.2 the unit has 1200 plus the device.
  unit._allhp = by.device(50) + (by.from.hero.hp + by.weapon("hp")) * (1 + more);
  unit._lastTriSkillHP = unit._allhp;
}

void addDamageAndRange(Assembly& unit, const Gains& by) {
  // Talents 20 and 47 are paid for elsewhere: 20 lowers attack speed and 47 the hit rate, by the
  // same value.
  float moreDamage = by.talent(1) + by.talent(20) + by.talent(47) + unit.damageP + by.battle("damage");
  float moreRange = by.weapon("rangeP") + by.rune(12) + by.rune(13) + by.device(1);
  if (by.from.weapon.typeID == kLightArms && by.talent(34) > 0) {
    moreDamage += by.talent(34);
    moreRange += 0.35f;
  }
  if (by.from.weapon.typeID != kSniperRifle) {
    // Range becomes damage, counting only the weapon's own rangeP. A range of 10, a rangeP of 0.2
    // and a talent of 0.01 add 0.12.
    moreDamage += by.weapon("range") * (1 + by.weapon("rangeP")) * by.talent(59);
  }
  // Rune 2 and growth join the weapon's damage before the shares apply: (100 + 10 + 40) * (1 +
  // 0.5) = 225.
  unit._damageWL = (by.weapon("damageWL") + by.rune(2) + by.from.growth.damageWL) *
                   (1 + by.rune(3) + by.device(6) + moreDamage);
  unit._damageYS = (by.weapon("damageYS") + by.rune(6) + by.from.growth.damageYS) *
                   (1 + by.rune(7) + by.device(7) + moreDamage);
  unit._radiusSave = by.weapon("range") * (1 + moreRange);
}

void addDefence(Assembly& unit, const Gains& by) {
  const TankDataClass& hero = by.from.hero;
  // These shares raise both kinds of defence; runes and devices are added to each kind separately
  // below.
  const float more = by.from.growth.defenUP + by.talent(0) + unit.defenP + by.battle("defen") -
                     (unit.buff_antiHalo ? 0.2f : 0);
  unit._defenWL = (hero.defenWL + by.weapon("defenWL")) * (1 + by.rune(4) + by.rune(5) + by.device(9) + more);
  unit._defenYS =
      (hero.defenYS + by.weapon("defenYS")) * (1 + by.rune(8) + by.rune(9) + by.device(10) + more);
  unit._defenSaveWL = unit._defenWL;
  unit._defenSaveYS = unit._defenYS;
}

void addAttackSpeed(Assembly& unit, const Gains& by) {
  unit._ratetime = by.weapon("ratetime");
  // A sum of shares only; _ratetime stays unchanged, and RateTimeFormula can combine the two
  // later.
  unit._upRatetimeP = by.weapon("ratetimeP") + by.rune(15) + by.rune(14) + by.talent(17) + by.device(2) +
                      unit.rateTimeP + by.battle("rateTimeP") - by.talent(20) +
                      by.talent(43) * float(unit._attackMeCount);
}

void addElements(Assembly& unit, const Gains& by) {
  // The Conver and AddTo values are set from the weapon alone. The Up and penetP values are added
  // to, because devices 18 to 21 have already put their shares there.
  unit._dianCi_Conver = by.weapon("dianciConver");
  unit._dianCi_AddTo = by.weapon("dianciAddTo");
  unit._dianCi_Up += by.weapon("dianciUp");
  unit._dianCi_penetP += by.weapon("dianciPenet");
  unit._reNeng_Conver = by.weapon("renengConver");
  unit._reNeng_AddTo = by.weapon("renengAddTo");
  unit._reNeng_Up += by.weapon("renengUp");
  unit._reNeng_penetP += by.weapon("renengPenet");
}

void addChances(Assembly& unit, const Gains& by) {
  const TankDataClass& hero = by.from.hero;
  // Rune 16 counts in percent, unlike the other terms: 5 becomes 0.05.
  unit._dodge = hero._dodge + by.weapon("dodgeP") + by.talent(67) + by.rune(16) * 0.01f + by.device(62);
  unit._block = hero._block + by.talent(3) + by.weapon("blockP") + unit.blockP + by.device(61);
  // The weapon's hitRate is in percent, so 90 becomes 0.9 before the shares apply.
  unit._hitRate = by.weapon("hitRate") / 100 * (1 + by.weapon("hitRateP") + by.device(5) - by.talent(47));
  // A rate of 0 or less becomes a full 1, which also covers a weapon whose hitRate is 0.
  if (unit._hitRate <= 0) unit._hitRate = 1;
  unit._crit = by.weapon("critP") + by.rune(1) + by.device(3) + by.battle("crit") + unit.critP;
  // A critical hit starts at 1.5 times the damage, and talent 41 counts threefold.
  unit._critDamageP = 1.5f + by.weapon("critDamageP") + by.rune(0) + 3 * by.talent(41) + by.device(4) +
                      unit.critDamageP + by.battle("critDamageP");
  unit._penetWLP = by.weapon("penetWLP") + by.device(11) + unit.penetWLP;
  unit._penetYSP = by.weapon("penetYSP") + by.device(12) + unit.penetYSP;
}

void addCost(Assembly& unit, const UnitSources& from) {
  unit.b_downCost = from.costChange.has_value();
  // The reductions are summed before they are truncated: two of 0.6 make 1.2 and save 1.
  unit._popCost = from.hero.cost + from.costChange.value_or(0) + from.weapon.cost - truncated(unit.cost);
}

/// What depends on attributes that are complete.
void addFromOthers(Assembly& unit, const Gains& by) {
  unit._talentBuff_hpRecover += unit._allhp * by.talent(7);
  // The same amount goes to both kinds of damage, after their shares, so it isn't multiplied by
  // them: 2000 hit points with 0.01 add 20.
  const float damageFromHp = TalentBuff_Reset_Zhuangjgs(unit, by.talent(8));
  unit._damageWL += damageFromHp;
  unit._damageYS += damageFromHp;

  // Slow attacks gain most.
  const float interval = GetRateTime(by.from.weapon.typeID, unit._ratetime, 0);
  // The interval ignores gained speed, so faster attacks don't weaken this. At 2 seconds, a talent
  // of 0.1 adds 2 * 0.5 * 0.1 = 0.1.
  unit._crit += interval * 0.5f * by.talent(57);
  // Multiplies the finished rate, so it also raises one that was replaced by 1 in addChances.
  unit._hitRate *= 1 + interval * 0.5f * by.talent(58);
}

}  // namespace

void addAttributes(Assembly& unit, const UnitSources& from) {
  const Gains by{from};
  addAttackers(unit, by);
  addHitPoints(unit, by);
  addDamageAndRange(unit, by);
  addDefence(unit, by);
  addAttackSpeed(unit, by);
  addElements(unit, by);
  addChances(unit, by);
  addCost(unit, from);
  addFromOthers(unit, by);
}

}  // namespace game
