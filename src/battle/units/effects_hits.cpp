// Effects of units that answer hits and heals.
#include "battle/enemies/enemy_ai.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "data/records/weapon_types.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "rules/chance.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;
using Defence = TankAI::Defence;

constexpr float kBadlyHurt = 0.3f;  ///< share of hit points

/// Keeps a bonus while fewer hit points are left than a share. Returns whether it has just begun.
bool keepBelow(const Unit& unit, Own& own, float share, float& attribute) {
  const float now = unit.hpShare() < share ? own.value : 0;
  const bool begins = now > 0 && own.state == 0;
  attribute += now - own.state;
  own.state = now;
  return begins;
}

// These end when the unit is placed anew, as it is unhurt then.
void cornered(Unit& unit, Own& own, const What&) {
  if (keepBelow(unit, own, kBadlyHurt, unit._crit)) unit.sayTalent(23);
}
void flareUp(Unit& unit, Own& own, const What&) {
  if (keepBelow(unit, own, kBadlyHurt, unit._upSkillDmgPDZBF)) unit.TextAniOnece("L_b_duanzbf");
}
void simplify(Unit& unit, Own& own, const What&) {
  if (keepBelow(unit, own, kBadlyHurt, unit._upSkillEFPJianHua)) unit.sayTalent(25);
}
void harden(Unit& unit, Own& own, const What&) {
  const float before = own.state;
  if (keepBelow(unit, own, 0.5f, unit._offsetDefen)) unit.TextAniOnece("L_b_jianren");
  if (own.state != before) unit._upDamageP += own.state > 0 ? 0.02f : -0.02f;
}

void recover(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_UpHPRecover(unit.GetAllDamage() * own.value, 3, "JinJiBZ");
}

const EffectEntry kEntries[] = {
    {talent(13), Moment::StrikesBack,
     [](Unit& unit, Own&, const What&) {
       if (chance().unit() < 0.5f) unit.RangeAtkEnemy_TrueDmg(unit._allhp * 0.05f);
     }},

    // ---- It was hurt, in this order
    {talent(23), Moment::Hurt, cornered},  // critical chance when badly hurt
    {talent(23), Moment::Placed, cornered},
    {talent(24), Moment::Hurt, flareUp},  // skill damage
    {talent(24), Moment::Placed, flareUp},
    {talent(25), Moment::Hurt, simplify},  // faster skills
    {talent(25), Moment::Placed, simplify},
    {talent(15), Moment::Hurt,  // damage for the next shot
     [](Unit& unit, Own& own, const What&) {
       unit.CreatEffect("EF_buff_houFa", 0.5f, unit.model);
       unit._houfaDmgUpP += own.value;
     }},
    {talent(39), Moment::Hurt,  // a shield, not on the ground
     [](Unit& unit, Own& own, const What&) {
       if (unit.PlaceInGround() || unit.hpShare() >= kBadlyHurt || unit.buffList.has("shield")) return;
       unit.sayTalent(39);
       unit.Call_Buff_ShieldAll(unit._zhuDamage * own.value, 12, "shield");
     }},
    {talent(42), Moment::Hurt,  // a shock wave, with the weapons of melee fighters
     [](Unit& unit, Own& own, const What&) {
       if (unit._weaTypeID > kLightArms) return;
       if (growChance(own.state, 0.25f, chance().unit())) unit.ZhenDang(own.value);
     }},
    {skill(77), Moment::Hurt,  // recovers for `value2` seconds; then not for a while
     [](Unit& unit, Own& own, const What&) {
       constexpr float kPause = 30;  // seconds
       if (own.state > 0) return;
       own.state = 1;
       unit.Call_Buff_UpHPRecover(unit._allhp * own.value, own.value2, "hitHpRateUp");
       unit.later(kPause, [&own] { own.state = 0; });
     }},
    {disposition(1), Moment::Hurt, harden},  // takes less damage and deals more
    {disposition(1), Moment::Placed, harden},

    // ---- It was healed, in this order
    {device(27), Moment::Healed,  // defence
     [](Unit& unit, Own& own, const What&) {
       unit.Call_Buff_UpDefen(own.value, 8, Defence::Both, "YicWuWei");
     }},
    {device(43), Moment::Healed,  // blinds those around it for `value` seconds
     [](Unit& unit, Own& own, const What&) {
       if (unit.hasRifle()) return;
       for (const Ref<EnemyAI>& enemy : unit.enemylist) {
         if (enemy) enemy->Call_DeBuff_LoseEye(0.5f, own.value);
       }
     }},
    {device(28), Moment::Healed,  // damage for the next attack
     [](Unit& unit, Own& own, const What& what) {
       const int points = truncated(own.value * what.amount);
       if (points > 0) unit.Call_Buff_UpCountDamage(points, 1, "YicKuangRe");
     }},

    // ---- It dodged, in this order
    {talent(35), Moment::Dodged, [](Unit& unit, Own&, const What&) { unit.BackAttackNoAction(); }},
    {talent(64), Moment::Dodged, recover},
    {device(30), Moment::Dodged,  // attack speed
     [](Unit& unit, Own& own, const What&) { unit.Call_Buff_UpAtkSpeed(own.value, 6, "lingQiaoSS"); }},
    {skill(75), Moment::Dodged,  // damage for the next attack
     [](Unit& unit, Own& own, const What&) {
       unit.Call_Buff_UpCountDamage(truncated(unit._zhuDamage * own.value), 1, "dodDmg");
     }},

    // ---- It blocked, in this order
    {talent(12), Moment::Blocked,  // damage
     [](Unit& unit, Own& own, const What&) {
       unit.sayTalent(12);
       unit.Call_Buff_UpDamage(own.value, 6, "FenLifyPer");
     }},
    {talent(36), Moment::Blocked,  // range
     [](Unit& unit, Own& own, const What&) {
       unit.TextAniTalent("L_b_yongezn");
       unit.Call_Buff_UpRange(own.value, unit.NextAtkTime(), "YEZhenNu");
     }},
    {device(31), Moment::Blocked,  // defence
     [](Unit& unit, Own& own, const What&) {
       unit.sayDevice(18);
       unit.Call_Buff_UpDefen(own.value, 10, Defence::Both, "TieGu");
     }},
    {talent(64), Moment::Blocked, recover},
};

}  // namespace

constinit const std::span<const EffectEntry> kHitEffects = kEntries;

}  // namespace game
