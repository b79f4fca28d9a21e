// Effects of skills on enemies.
#include <algorithm>

#include "battle/hit_numbers.h"
#include "battle/units/passives.h"
#include "engine/base/numbers.h"

namespace game {

namespace {

using Unit = TankAI;
using Effect = PassiveEffect;

constexpr float kSlowestWalk = 0.05f;  ///< speed that a slow leaves; less would freeze or stun

// Both fields are replaced, so the burn loaded last counts. With 20 points, a share of 0.5, a
// _zhuDamage of 100 and a bonus of 0.2, the damage is (20 + 50) * 1.2 = 84.
void burn(Unit& unit, const Effect& effect) {
  unit._burningTime = unit._addBurnDra + effect.seconds;
  unit._burningDamage = effect.damage(unit) * (1 + unit._up_BurningDmg);
}
// Only the share counts here, the points are ignored. The bonus multiplies it: 0.1 with a bonus of
// 0.5 gives 0.15.
void corrode(Unit& unit, const Effect& effect) {
  unit.debuff_corrosion_per = effect.share * (1 + unit._up_FushiDmg);
  unit.debuff_corrosion_Duration = unit._addFuShiDra + effect.seconds;
}
// Effects 3, 4, 13 and 57 all write this one pair, so a shot carries a single slow, the one loaded
// last.
void slow(Unit& unit, float left, float seconds) {
  unit._slowPercent = left;
  unit._slowTime = seconds;
}
/// Something stays where the projectile ends.
void leaveArea(Unit& unit, int kind) {
  // A shot has room for one kind of area. A second such effect replaces the first.
  unit.rangeTypeID = kind;
  unit.haveRangeEffect = true;
}

// The numbers are the _typeID of the table rows and must be unique over all three lists, since
// loadOf() keeps one loader for each. Fields changed with += sum up when several rows load them,
// those set with = keep the last value.
const PassiveKind kEnemyKinds[] = {
    // Damage
    {8, [](Unit& unit, const Effect& effect) { unit.b_damageYS += effect.damage(unit); }},
    {9, [](Unit& unit, const Effect& effect) { unit.b_damageWL += effect.damage(unit); }},
    {65, [](Unit& unit, const Effect& effect) { unit.b_damageWL += effect.ofHitPoints(unit); }},

    // Damage over time
    {2,
     [](Unit& unit, const Effect& effect) {
       // Differs from 115 only in this flag. Both fill the same burn fields.
       unit.burningTrue_canLayer = true;
       burn(unit, effect);
     }},
    {115,
     [](Unit& unit, const Effect& effect) {
       unit.burningTrue_noLayer = true;
       burn(unit, effect);
     }},
    {85, [](Unit& unit, const Effect& effect) { unit._burning_maxLayer = truncated(effect.share); }},
    {92, [](Unit& unit, const Effect& effect) { unit._burning_boomDmg = effect.share * unit._zhuDamage; }},
    {26,
     [](Unit& unit, const Effect& effect) {
       unit.corrosionTrue_canLayer = true;
       corrode(unit, effect);
     }},
    {114,
     [](Unit& unit, const Effect& effect) {
       unit.corrosionTrue_noLayer = true;
       corrode(unit, effect);
     }},

    // Movement
    {3, [](Unit& unit, const Effect& effect) { slow(unit, 0, effect.seconds); }},
    {4, [](Unit& unit, const Effect& effect) { slow(unit, kFreeze, effect.seconds); }},
    {13,
     [](Unit& unit, const Effect& effect) {
       // The share is what the slow takes away: 0.3 leaves 0.7 of the speed, while 0.97 would
       // leave 0.03 and is raised to 0.05.
       slow(unit, std::max(1 - effect.share, kSlowestWalk), unit._addSlowDra + effect.seconds);
     }},
    {57,
     [](Unit& unit, const Effect& effect) {
       // The time comes from the layers and not from the row's seconds: a share of 0.25 with 4
       // layers gives 0.5 + 1 = 1.5 seconds, and without layers half a second remains.
       slow(unit, 0, 0.5f + effect.share * float(unit._chuNuLayer));
       // Spends all the layers. It has to follow the line above, which would otherwise count none.
       unit.RemoveBuffLayer(0);
     }},
    {33, [](Unit& unit,
            const Effect& effect) { unit.debuff_obtuse_per = std::max(1 - effect.share, kSlowestWalk); }},
    {23,
     [](Unit& unit, const Effect& effect) {
       unit.debuff_syncope_duration = effect.seconds;
       unit.debuff_syncope_Per = effect.share;
     }},
    {12, [](Unit& unit, const Effect&) { unit.flyTrue = true; }},
    {46, [](Unit& unit, const Effect&) { unit.jituiTrue = true; }},
    {50, [](Unit& unit, const Effect&) { unit.debuff_chuansong = true; }},

    // Weakening
    {11,
     [](Unit& unit, const Effect& effect) {
       unit._downDuration = effect.seconds;
       unit._downEnemyWLPer = effect.share;
     }},
    {41,
     [](Unit& unit, const Effect& effect) {
       unit.debuff_downDefenWL_Per = effect.share;
       unit.debuff_downDefenWL_Duration = effect.seconds;
     }},
    {42,
     [](Unit& unit, const Effect& effect) {
       unit.debuff_downDefenYS_Per = effect.share;
       unit.debuff_downDefenYS_Duration = effect.seconds;
     }},
    {66,
     [](Unit& unit, const Effect& effect) {
       unit.debuff_loseEye_Dron = effect.seconds;
       unit.debuff_loseEye_Per = effect.share;
     }},
    {45, [](Unit& unit, const Effect& effect) { unit.debuff_lingGMark_Duration = effect.seconds; }},
    {107, [](Unit& unit, const Effect& effect) { unit._buff_deBuffUp = effect.share; }},

    // Execution
    {10,
     [](Unit& unit, const Effect& effect) {
       unit.thunderTrue = true;
       unit._thunderFloat = effect.share;
     }},
    {51, [](Unit& unit, const Effect&) { unit.thunderMaxTrue = true; }},
    {116,
     [](Unit& unit, const Effect& effect) {
       // Uses the attack speed bonus as it is at this moment: a share of 0.5 with a bonus of 0.4
       // gives 0.2. A later change of the bonus does not reach this value.
       unit._buff_sunsha_Per = effect.share * unit._upRatetimeP;
       // Points are hundredths here, so 20 means 0.2.
       unit._buff_sunsha_deadLine = float(effect.points) * 0.01f;
     }},
    {58,
     [](Unit& unit, const Effect& effect) {
       unit.zheFenDamageTrue = true;
       // Layers are read before the next line clears them: a share of 0.1 with 5 layers gives 0.5.
       unit.buff_zhenFenAddCritDmgP = effect.share * float(unit._zhenFenLayer);
       unit.RemoveBuffLayer(1);
     }},

    // Explosions
    {89, [](Unit& unit, const Effect& effect) { unit._frezzLianHuanFuShiDmg = effect.share; }},
    {118,
     [](Unit& unit, const Effect& effect) {
       unit.buff_PaoZiYJ_Per = effect.share;
       // The two skill bonuses add to each other before they count: 0.2 and 0.3 give 1.5, not
       // 1.56.
       unit.buff_PaoZiYJ_MaxPer = 1 + unit._upSkillDmgPDZBF + unit._upSkillDmgP;
       unit.buff_PaoZiYJ_oneDmgUp = float(effect.points) * 0.01f;
     }},
    {35,
     [](Unit& unit, const Effect& effect) {
       leaveArea(unit, 0);
       // This area gets the burning bonus on top, the one of effect 88 does not, though both use
       // the same field.
       unit.debuff_areaDamage = effect.damage(unit) * (1 + unit._up_BurningDmg);
     }},
    {36, [](Unit& unit, const Effect&) { leaveArea(unit, 1); }},
    {69, [](Unit& unit, const Effect&) { leaveArea(unit, 2); }},
    {88,
     [](Unit& unit, const Effect& effect) {
       leaveArea(unit, 3);
       unit.debuff_areaDamage = effect.damage(unit);
     }},
    {86, [](Unit& unit, const Effect&) { leaveArea(unit, 4); }},
};

}  // namespace

// constinit demands a value fixed at compile time, so loadOf() finds the list whatever the order
// in which the files' statics are set up.
constinit const std::span<const PassiveKind> kEnemyPassives = kEnemyKinds;

}  // namespace game
