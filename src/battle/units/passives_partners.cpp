// Effects of skills on the units that a shot reaches, often the unit itself.
#include "battle/units/passives.h"
#include "engine/base/numbers.h"

namespace game {

namespace {

using Unit = TankAI;
using Effect = PassiveEffect;

/// Attack speed, critical chance and damage, in layers.
void layersOfSpeed(Unit& unit, float speed, float seconds) {
  // Effects 59, 82 and 84 share both fields, so the last one loaded sets speed and duration for
  // all. Only the speed gets the bonus: 0.007 with an _upSkillZY of 0.5 becomes 0.0105, while
  // critical chance and damage are stored as they are.
  unit.layerBuff_critRate_Duration = seconds;
  unit.layerBuff_rate = speed * (1 + unit._upSkillZY);
}
/// Damage, skill damage and hit rate, in layers.
void layersOfDamage(Unit& unit, int thousandths, float seconds) {
  // Shared in the same way by 60, 81 and 83. The points are thousandths: 30 with a bonus of 0.2
  // make 0.03 * 1.2 = 0.036.
  unit.layerBuff_dmgSuck_Duration = seconds;
  unit.layerBuff_dmg = float(thousandths) / 1000 * (1 + unit._upSkillZY);
}

// Most rows only store numbers in the unit for its shot to use, usually a duration and a share.
// With two rows of one kind the later replaces the earlier, except where += is used.
const PassiveKind kPartnerKinds[] = {
    // Healing
    {7,
     [](Unit& unit, const Effect& effect) {
       // Healing travels in the field that holds damage for effect 8, and isHeal tells them apart.
       // It is added to what is already there, so several of these rows sum up.
       unit.b_damageYS += effect.damage(unit);
       unit.isHeal = true;
     }},
    {117,
     [](Unit& unit, const Effect& effect) {
       unit.isHeal = true;
       // Replaces the amount instead of adding, so whatever was loaded into the field before is
       // lost and the order of rows matters. With 50 points, a share of 0.1 and 1000 hit points it
       // is 150.
       unit.b_damageYS = effect.ofHitPoints(unit);
     }},
    {40,
     [](Unit& unit, const Effect& effect) {
       unit.isHeal = true;
       unit.buff_recover_Duration = effect.seconds;
       // Set here, but added to by effect 97. Loaded in the order 40, 97 the two sum up; in the
       // order 97, 40 only this one is left. The duration is that of the last in both cases.
       unit.buff_recover_Value = effect.damage(unit);
     }},
    {97,
     [](Unit& unit, const Effect& effect) {
       unit.isHeal = true;
       unit.buff_recover_Duration = effect.seconds;
       // Only the share counts, the points are ignored: 0.05 of 1000 hit points adds 50.
       unit.buff_recover_Value += effect.share * unit._allhp;
     }},
    {53,
     [](Unit& unit, const Effect& effect) {
       unit.taiziHealTrue = true;
       unit._buff_taiziHealUp = effect.share;
     }},
    {54,
     [](Unit& unit, const Effect& effect) {
       unit.partNumHealTrue = true;
       unit.buff_partNumHeal = effect.share;
     }},
    {34, [](Unit& unit, const Effect&) { unit.cleanupTrue = true; }},

    // Attributes for a time
    {14,
     [](Unit& unit, const Effect& effect) {
       // The pairs in this group take the seconds and the share. The points of such a row have no
       // effect.
       unit.buff_defenUP_Duration = effect.seconds;
       unit.buff_defenUP_Per = effect.share;
     }},
    {67,
     [](Unit& unit, const Effect& effect) {
       unit.buff_defenWLUP_Dron = effect.seconds;
       unit.buff_defenWLUP_Per = effect.share;
     }},
    {68,
     [](Unit& unit, const Effect& effect) {
       unit.buff_defenYSUP_Dron = effect.seconds;
       unit.buff_defenYSUP_Per = effect.share;
     }},
    {15,
     [](Unit& unit, const Effect& effect) {
       unit.buff_damageUP_Duration = effect.seconds;
       unit.buff_damageUP_Per = effect.share;
     }},
    {16,
     [](Unit& unit, const Effect& effect) {
       unit.buff_atkSpeedUP_Duration = effect.seconds;
       unit.buff_atkSpeedUP_Per = effect.share;
     }},
    {17,
     [](Unit& unit, const Effect& effect) {
       unit.buff_critUP_Duration = effect.seconds;
       unit.buff_critUP_Per = effect.share;
     }},
    {70,
     [](Unit& unit, const Effect& effect) {
       unit.buff_critDmgUP_Duration = effect.seconds;
       unit.buff_critDmgUP_Per = effect.share;
     }},
    {18,
     [](Unit& unit, const Effect& effect) {
       unit.buff_rangeUP_Duration = effect.seconds;
       unit.buff_rangeUP_Per = effect.share;
     }},
    {20,
     [](Unit& unit, const Effect& effect) {
       unit.buff_dodgeUP_Duration = effect.seconds;
       unit.buff_dodgeUP_Per = effect.share;
     }},
    {21,
     [](Unit& unit, const Effect& effect) {
       unit.buff_hpUP_Duration = effect.seconds;
       unit.buff_hpUP_Per = effect.share;
     }},
    {6,
     [](Unit& unit, const Effect& effect) {
       // The count is fixed at five and does not depend on the row. The damage is worked out now
       // and cut to a whole number.
       unit.buff_CuntAddCount = 5;
       unit.buff_CuntAddDamage = truncated(effect.damage(unit));
     }},

    // Attributes in layers
    {59,
     [](Unit& unit, const Effect& effect) {
       // The share is the critical chance of a layer. The speed is a fixed 0.007, so the points of
       // the row do nothing, unlike in 82 and 84.
       unit.layerBuff_crit = effect.share;
       layersOfSpeed(unit, 0.007f, effect.seconds);
     }},
    {82, [](Unit& unit,
            const Effect& effect) { layersOfSpeed(unit, float(effect.points) / 1000, effect.seconds); }},
    {84,
     [](Unit& unit, const Effect& effect) {
       // Here the share is critical damage, and the speed comes from the points in thousandths: 12
       // are 0.012.
       unit.layerBuff_critDmg = effect.share;
       layersOfSpeed(unit, float(effect.points) / 1000, effect.seconds);
     }},
    {60,
     [](Unit& unit, const Effect& effect) {
       // The three effects of this group differ in what the share raises: skill damage here, hit
       // rate in 83, and nothing in 81, which uses only the points.
       unit.layerBuff_skillDmg = effect.share;
       layersOfDamage(unit, effect.points, effect.seconds);
     }},
    {81, [](Unit& unit, const Effect& effect) { layersOfDamage(unit, effect.points, effect.seconds); }},
    {83,
     [](Unit& unit, const Effect& effect) {
       unit.layerBuff_hitRate = effect.share;
       layersOfDamage(unit, effect.points, effect.seconds);
     }},

    // Protection
    {19,
     [](Unit& unit, const Effect& effect) {
       unit.buff_Unrivaled = true;
       unit.buff_wudi_Duration = effect.seconds;
     }},
    {22,
     [](Unit& unit, const Effect& effect) {
       unit.buff_shieldAll_Duration = effect.seconds;
       // Stored as hit points and not as a share, measured on the unit that shoots: 0.3 of its
       // 2000 gives a shield of 600, whomever the shot reaches.
       unit.buff_shieldAll_Value = effect.share * unit._allhp;
     }},
    {29,
     [](Unit& unit, const Effect& effect) {
       unit.buff_block_Duration = effect.seconds;
       unit.buff_block_prob = effect.share;
     }},

    // Habits
    {1,
     [](Unit& unit, const Effect& effect) {
       unit.tauntTrue = true;
       unit._tauntTime = effect.seconds;
       // Points are used as a whole number, apart from the seconds that limit the taunt.
       unit._tauntAddCount = effect.points;
     }},
    {30,
     [](Unit& unit, const Effect& effect) {
       unit.backAttackHalo = true;
       // Fixed from the unit's damage at this moment. Later changes of that damage count only when
       // the row is loaded again.
       unit.buff_backAttack_Damage = effect.damage(unit);
     }},
    {32,
     [](Unit& unit, const Effect& effect) {
       unit.reloadBullet = true;
       unit.buff_reloadBullet_Duration = effect.share;
     }},
    {38,
     [](Unit& unit, const Effect& effect) {
       unit.antiTrue = true;
       // The same field as in effect 112, which sets a flag of its own. The last one loaded
       // decides the value.
       unit.buff_antiTrue_Value = effect.share;
     }},
    {39,
     [](Unit& unit, const Effect& effect) {
       unit.weakTrue = true;
       unit.buff_weak_Value = effect.share;
       unit.weakTrue_Duration = effect.seconds;
     }},
    {44,
     [](Unit& unit, const Effect& effect) {
       unit.buff_selfBoom = true;
       unit.buff_selfBoom_Value = effect.share;
     }},
    {55, [](Unit& unit, const Effect&) { unit.chuNuTrue = true; }},
    {56, [](Unit& unit, const Effect&) { unit.zhenFenTrue = true; }},
    {104,
     [](Unit& unit, const Effect& effect) {
       unit.b_lianHuanPaoJiTrue = true;
       unit.buff_lianHuanAttenuate = effect.share;
     }},

    // Helpers
    {37,
     [](Unit& unit, const Effect& effect) {
       unit.bushMine = true;
       // Points and share stay separate, so the damage can still be worked out later. Effect 63
       // below joins them at once with the unit's present damage.
       unit.bushMine_damage = effect.points;
       unit.bushMine_damagePer = effect.share;
     }},
    {61, [](Unit& unit, const Effect& effect) { unit.summon_XianZhe_Dron = effect.seconds; }},
    {63,
     [](Unit& unit, const Effect& effect) {
       unit.makeRobotTrue = true;
       unit.buff_robotDmg = effect.damage(unit);
     }},
};

}  // namespace

constinit const std::span<const PassiveKind> kPartnerPassives = kPartnerKinds;

}  // namespace game
