/*
 * Builds a unit's numbers from its hero, weapon, geniuses, talents, devices and disposition.
 * Tables map rows to fields of a working Assembly, and the steps add their shares there. Then
 * addAttributes combines these shares with the base values, and keepLimits corrects the result.
 * The order matters: shares that arrive after addAttributes would miss the sums. The attack
 * interval is calculated apart from this, by the two formulas at the end.
 */
#include "rules/unit_assembly.h"

#include <algorithm>

#include "data/records/weapon_types.h"
#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "rules/unit_attributes.h"

namespace game {

namespace {

using Field = float Assembly::*;
using A = Assembly;

// A range of weapon types with both ends included, so the groups below depend on the order of the
// type numbers.
struct WeaponTypes {
  int first, last;
  bool has(int type) const { return type >= first && type <= last; }
};
constexpr WeaponTypes kAnyWeapon{0, 12}, kHammer{0, 0}, kArms{1, 2}, kMelee{0, 2}, kGunsAndBows{3, 4},
    kSniper{5, 5}, kHeavy{6, 9}, kSupport{10, 12};

// Adds the value of one genius to one field, if weapon and place fit. By default it holds for
// every weapon and place.
struct GeniusEffect {
  int genius;
  Field field;
  WeaponTypes weapons = kAnyWeapon;
  Place place = Place::All;
};
// A genius may have several lines, as 17 does for both penetrations, and several geniuses may
// share a field, where their values add up.
constexpr GeniusEffect kGeniusEffects[] = {
    {0, &A::damageP},
    {1, &A::rateTimeP, kAnyWeapon, Place::Table},
    {2, &A::damageP, kAnyWeapon, Place::Table},
    {3, &A::cost, kSniper},
    {4, &A::cost, kGunsAndBows},
    {5, &A::damageP, kSniper},
    {6, &A::damageP, kGunsAndBows},
    {8, &A::damageP, kAnyWeapon, Place::Table},
    {9, &A::rateTimeP, kAnyWeapon, Place::Table},
    {10, &A::damageP, kSniper},
    {11, &A::damageP, kGunsAndBows},
    {12, &A::damageP, kAnyWeapon, Place::Table},
    {13, &A::rateTimeP, kAnyWeapon, Place::Table},
    {16, &A::_geniusBuff_chaoqianjj, kSniper},
    {17, &A::penetWLP, kGunsAndBows},
    {17, &A::penetYSP, kGunsAndBows},
    {19, &A::_devBuffToB_XueCao},
    {20, &A::hp},
    {21, &A::defenP, kAnyWeapon, Place::Ground},
    {22, &A::damageP, kAnyWeapon, Place::Ground},
    {23, &A::cost, kArms},
    {24, &A::cost, kHammer},
    {25, &A::blockP, kAnyWeapon, Place::Ground},
    {26, &A::damageP, kMelee},
    {28, &A::defenP, kAnyWeapon, Place::Ground},
    {29, &A::hp, kAnyWeapon, Place::Ground},
    {30, &A::rateTimeP, kAnyWeapon, Place::Ground},
    {31, &A::critP, kAnyWeapon, Place::Ground},
    {32, &A::defenP, kAnyWeapon, Place::Ground},
    {33, &A::hp, kAnyWeapon, Place::Ground},
    {36, &A::blockP, kHammer},
    {37, &A::damageP, kArms},
    {38, &A::atkMeCount, kAnyWeapon, Place::Ground},
    {40, &A::_upSkillDmgP},
    {41, &A::_addBurnDra},
    {42, &A::_addFuShiDra},
    {43, &A::_addSlowDra},
    {44, &A::cost, kSupport},
    {45, &A::cost, kHeavy},
    {46, &A::critDamageP},
    {47, &A::_upSkillEFP},
    {51, &A::_upSkillDmgP},
    {52, &A::_upSkillEFP},
    {53, &A::_upSkillZY},
    {54, &A::_upSkillEFP},
    {56, &A::buff_Bullet_SpeedUp},
    {57, &A::_upHeal, kSupport},
    {58, &A::critP, kHeavy},
};

struct RowEffect {
  int row;
  Field field;
};
// Unlike geniuses, these apply whatever the weapon or place.
constexpr RowEffect kTalentEffects[] = {
    {2, &A::_upTriSkillPer},
    {5, &A::_talentBuff_ShuangYZ},
    {6, &A::_upHealDamage},
    {9, &A::_talentBuff_XianFa},
    {10, &A::_talentBuff_ChuanBoGL},
    {11, &A::_talentBuff_PoJiaF1},
    {14, &A::_talentBuff_LianDaiSf},
    {22, &A::_talentBuff_ShenTouDJ},
    {26, &A::_upSkillDmgP},
    {27, &A::_talentBuff_CiGu},
    {28, &A::_upSkillEFPXiaoLv},
    {30, &A::_talentBuff_ReCheng},
    {32, &A::_talentBuff_JingZhunZJ},
    {33, &A::_talentBuff_XuRuo},
    {37, &A::_upSkillZY},
    {45, &A::_talentBuff_JiSui},
    {49, &A::_up_BurningDmg},
    {53, &A::_talentBuff_AnShaF1},
    {56, &A::_talentBuff_KeXueHGY},
    {63, &A::_talentBuff_ReadyKaiTangYJ},
    {66, &A::_talentBuff_YouHuSZ},
    {68, &A::_upHealMe},
    {69, &A::_talentBuff_JinPao},
};

// Devices 39 and 40 each raise two fields, by their full value in both.
constexpr RowEffect kDeviceEffects[] = {
    {13, &A::_upFireDeEnm},        {14, &A::_upslowDeEnm},
    {15, &A::_upFuShiDeEnm},       {16, &A::_upBleedDeEnm},
    {17, &A::_upStunDeEnm},        {18, &A::_dianCi_penetP},
    {19, &A::_dianCi_Up},          {20, &A::_reNeng_penetP},
    {21, &A::_reNeng_Up},          {22, &A::_up_BurningDmg},
    {23, &A::_up_FushiDmg},        {24, &A::_up_BleedDmg},
    {29, &A::_devBuff_Daibu},      {33, &A::_devBuff_JieJingBD},
    {35, &A::_devBuffToB_XiHun},   {38, &A::_devBuff_MinusCount},
    {39, &A::_upFireDeEnm},        {39, &A::_upslowDeEnm},
    {40, &A::_upFuShiDeEnm},       {40, &A::_upBleedDeEnm},
    {41, &A::_upStunDeEnm},        {42, &A::_devBuffToB_raoLuanZZ},
    {44, &A::_devBuff_MaiChongF1}, {45, &A::_suckUP},
    {47, &A::_bossKiler_Up},       {55, &A::debuff_lingGMark_Duration},
    {56, &A::_devBuff_HealJHQ},
};

// Works in two passes: first the table adds to fields under its conditions, then the geniuses are
// recorded as own effects, even those whose conditions failed.
void AWCheckAndGetGeniusDic(Assembly& unit, const UnitSources& from) {
  // A negative value counts as 0, so a genius can't lower a field.
  const auto value = [&](int row) { return std::max(from.valueOf(genius(row)), 0.f); };
  const Place place = from.hero.place;
  for (const GeniusEffect& effect : kGeniusEffects) {
    if (!effect.weapons.has(from.weapon.typeID)) continue;
    // Place::All on either side fits everywhere; only two different definite places exclude each
    // other.
    if (effect.place != Place::All && place != Place::All && place != effect.place) continue;
    // Weapons that cost less than 2 get no reduction, so this can't make them free.
    if (effect.field == &A::cost && from.weapon.cost < 2) continue;
    unit.*effect.field += value(effect.genius);
  }
  for (const auto& [row, share] : from.geniuses) {
    if (share > 0) unit.ownEffects.gain(genius(row), share);
  }
}

// Adds the table's fields, records the positive talents as own effects, then derives two flags.
// The flags come last because they read what was just added. addDefence later takes 0.2 off the
// defence shares when buff_antiHalo is set.
void addTalentEffects(Assembly& unit, const UnitSources& from) {
  for (const auto& [row, field] : kTalentEffects) unit.*field += from.valueOf(talent(row));
  for (const auto& [row, value] : from.talents) {
    if (value > 0) unit.ownEffects.gain(talent(row), value);
  }
  unit.buff_antiHalo = unit.ownEffects.has(_talentBuff_JingJiCK);
  unit.readyKaiTangYJ = unit._talentBuff_ReadyKaiTangYJ > 0;
}

void addDeviceEffects(Assembly& unit, const UnitSources& from) {
  // The lambda hides the function of the same name, which is why the function is called with
  // game:: here and below.
  const auto device = [&](int kind) { return from.valueOf(game::device(kind)); };
  const int weapon = from.weapon.typeID;
  for (const auto& [kind, field] : kDeviceEffects) unit.*field += device(kind);
  for (const auto& [kind, value] : from.devices) {
    if (value > 0) unit.ownEffects.gain(game::device(kind), value);
  }
  // Every unit gets this 1, with or without a device.
  unit._devBuff_MaiChongF2 += 1;
  // The flag below follows the truncated sum, so a fraction of a point alone doesn't set it.
  unit._fashiKlier_addDmg += truncated(device(48));
  unit.fashiKiler = unit._fashiKlier_addDmg > 0;
  unit._flyKlier_addDmg += truncated(device(49));
  unit.flyKiler = unit._flyKlier_addDmg > 0;
  unit.tauntFly = device(50) > 0;
  if (device(51) > 0 && weapon != kCrossbow && weapon != kSniperRifle) {
    unit.ownEffects.gain(b_enemyCouUpSkillPer, std::trunc(device(51)));
  }
  // Assigned, not added: other weapons lose what the unit had here, while a wrench keeps it. The
  // next step tests whichever value remains.
  if (weapon != kWrench) unit._devBuff_Vrobot = device(53);
  if (unit._devBuff_Vrobot > 0) {
    // Takes the weapon's plain damage, since the unit's own isn't calculated yet. A share of 0.2
    // with damages of 100 and 150 gives 30.
    unit.buff_robotDmg = unit._devBuff_Vrobot * std::max(valueIn(from.weaponAttributes, "damageWL"),
                                                         valueIn(from.weaponAttributes, "damageYS"));
  }
}

// Has no effect for -1. Dispositions 1 and 2 become own effects, while the others change fields
// directly; every number not listed takes the default.
void GetDisPosSkill(Assembly& unit, int disposition) {
  switch (disposition) {
    case -1:
      break;
    case 0:
      unit._bossKiler_Up += 0.03f;
      break;
    case 1:
    case 2:
      unit.ownEffects.gain(game::disposition(disposition), 0.05f);
      break;
    default:
      unit._upSkillDmgP += 0.015f;
      unit._upSkillZY += 0.015f;
  }
}

// Has to follow addAttributes, which sets all the values that are limited here.
void keepLimits(Assembly& unit, int heroLine) {
  constexpr int kNeverFaster = 19;
  // The saved values are set together with the current ones, so both start from the same limited
  // damage.
  unit._damageWL = unit._damageSaveWL = std::max(unit._damageWL, 1.f);
  unit._damageYS = unit._damageSaveYS = std::max(unit._damageYS, 1.f);
  unit._zhuDamage = std::max(unit._damageWL, unit._damageYS);
  unit._allhp = std::max(unit._allhp, 10.f);
  // Clears slowing as well as speed, so this hero line keeps the plain interval.
  if (heroLine == kNeverFaster) unit._upRatetimeP = 0;
}

}  // namespace

float assembleUnit(UnitNumbers& whole, const UnitSources& from) {
  // Copies the numbers the unit already has, while the shares for the assembly start at 0. The
  // caller's object stays untouched until the end.
  Assembly unit{whole};
  unit._level = from.level;
  AWCheckAndGetGeniusDic(unit, from);
  addTalentEffects(unit, from);
  addDeviceEffects(unit, from);
  GetDisPosSkill(unit, from.disposition);
  addAttributes(unit, from);
  keepLimits(unit, from.heroLine);
  // Copies back only the UnitNumbers part. The shares are dropped, and so are the hit points,
  // which is why they are returned.
  whole = unit;
  return unit._allhp;
}

float RateTimeFormula(float ratetime, float upRatetimeP) {
  // The limit of -0.9 keeps the divisor at 0.1 or more, so it can't reach 0. A gain of 1 halves
  // the interval.
  return ratetime / (1 + std::max(upRatetimeP, -0.9f));
}

float GetRateTime(int weaponType, float ratetime, float upRatetimeP) {
  // With a ratetime of 2 and a gain of 0.25, twin guns attack every 2 / 2 / 1.25 = 0.8 seconds.
  const bool strikesTwice = weaponType == kLightArms || weaponType == kTwinGuns;
  return RateTimeFormula(strikesTwice ? ratetime / 2 : ratetime, upRatetimeP);
}

}  // namespace game
