// Effects of units that act with time, and with those around them.
#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/chance.h"
#include "ui/lg.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;

/// A bonus for each of those around: only the difference to what it has already is added.
void keepBonus(float& attribute, float& given, float now) {
  attribute += now - given;
  given = now;
}

/// Counts the time of a frame. True once more than `period` seconds have passed; then it begins anew.
bool isTime(float& passed, float period) {
  passed += gameClock().delta();
  if (passed <= period) return false;
  passed = 0;
  return true;
}

void fasterForPartners(Unit& unit, Own& own, const What& what) {
  keepBonus(unit._upRatetimeP, own.state, own.value * float(what.count));
}

/// Layers of damage while enemies are near; `value2`, below 0, are taken at once when there are none.
void warmUp(Unit& unit, Own& own, const What&) {
  constexpr float kMost = 19;
  float& layers = own.state;
  if (!isTime(own.state2, 1.2f)) return;
  const float more = unit.B_HaveEnemyInMyRange() ? 1 : own.value2;
  if (more >= 0 ? layers >= kMost : layers < 1) return;
  const float change = std::max(more, -layers);
  const Color white = Color::hex(0xFFFFFF);
  layers += change;
  unit._upDamageP += own.value * change;
  unit.floatText(std::to_string(int(layers) + 1), white);
  if (change < 0 && layers == 0) unit.floatText("L_b_dddover", white);
}

/// Its next attack hits critically, every so many seconds.
void fury(Unit& unit, Own& own, float period) {
  if (unit.b_iAmBackTank || !isTime(own.state, period)) return;
  unit.TextAniGroup("L_b_kuangnu");
  unit.Call_Buff_UpCrit(1, unit.NextAtkTime(), "KuangNu");
}

/// Hurts itself; each time, what it has lost makes it stronger.
void sideEffects(Unit& unit, Own& own, const What&) {
  constexpr float kSure = 100;  // nobody dodges this
  if (unit.b_iAmBackTank || !isTime(own.state, 1.5f)) return;
  const float loss = unit._allhp * own.value;
  if (unit._hp <= loss || unit.hpShare() <= 0.15f) return;
  unit._fuzuoyDmgAdd = own.value * (unit._allhp - unit._hp);
  unit.SetDamage(loss, false, kSure, false);
}

/// Damage from the first enemy on, until one leaves and the number isn't 1.
void duel(Unit& unit, Own& own, bool begins) {
  const float share = begins ? own.value : 0;
  if (begins && own.state > 0) return;
  keepBonus(unit._damageWL, own.state, unit._damageSaveWL * share);
  keepBonus(unit._damageYS, own.state2, unit._damageSaveYS * share);
}

const EffectEntry kEntries[] = {
    {talent(60), Moment::Placed,  // faster skills are damage instead, on the ground
     [](Unit& unit, Own& own, const What&) {
       const float faster = unit._upSkillEFP + unit._upSkillEFPXiaoLv + unit._upSkillEFPJianHua;
       keepBonus(unit._upDamageP, own.state, unit.PlaceInGround() ? faster * own.value : 0);
     }},

    // ---- Every frame, in this order
    {device(46), Moment::Frame,  // heals, more for each flying enemy in range
     [](Unit& unit, Own& own, const What&) {
       if (!unit.hpSlider || unit.b_iAmBackTank || !isTime(own.state, 6)) return;
       const auto flies = [](const Ref<EnemyAI>& enemy) { return enemy->runMode == RunMode::Fly; };
       const auto flying =
           std::ranges::count_if(enemiesAround(unit.object().position(), unit._radiusSave), flies);
       unit.healItself((1 + 0.5f * float(flying)) * 20);
     }},
    {talent(38), Moment::Frame,  // range, after some time with enemies
     [](Unit& unit, Own& own, const What&) {
       constexpr float kSeconds = 12;
       if (!unit.hpSlider || unit.b_iAmBackTank || !unit.B_HaveEnemyInMyRange()) return;
       if (!isTime(own.state, 16)) return;
       unit.CreatEffect("EF_buff_ChongNQ", kSeconds, unit.model);
       unit.TextAniDevice("L_b_chongne");
       unit.Call_Buff_UpRange(own.value, kSeconds, "ChongNQ");
     }},
    {skill(27), Moment::Frame, warmUp},
    {bond(9), Moment::Frame,  // defence: from 3 s on it tries in every frame, until it succeeds
     [](Unit& unit, Own& own, const What&) {
       if (unit.b_iAmBackTank) return;
       own.state += gameClock().delta();
       if (own.state <= 3 || !growChance(own.state2, own.value, chance().unit())) return;
       own.state = 0;
       unit.Call_Buff_UpDefen(0.3f, 3, TankAI::Defence::Both, "jianshangHJ");
     }},
    {bond(10), Moment::Frame,
     [](Unit& unit, Own& own, const What&) {
       if (!unit.ownEffects.has(device(52))) fury(unit, own, 0);
     }},
    {device(52), Moment::Frame, [](Unit& unit, Own& own, const What&) { fury(unit, own, own.value); }},
    {talent(31), Moment::Frame, sideEffects},

    // ---- Enemies came into its range or left it, in this order
    {skill(48), Moment::EnemiesChanged,  // defence for each
     [](Unit& unit, Own& own, const What& what) {
       const float share = float(what.count) * own.value;
       keepBonus(unit._defenWL, own.state, unit._defenSaveWL * share);
       keepBonus(unit._defenYS, own.state2, unit._defenSaveYS * share);
     }},
    {talent(46), Moment::EnemiesChanged,  // attack speed for each, and less damage
     [](Unit& unit, Own& own, const What& what) {
       keepBonus(unit._upDamageP, own.state2, -0.08f * float(what.count));
       if (!unit.neverCritical()) fasterForPartners(unit, own, what);
     }},
    {talent(19), Moment::EnemiesChanged,  // critical chance for each
     [](Unit& unit, Own& own, const What& what) {
       if (!unit.hasRifle()) keepBonus(unit._upCritP, own.state, own.value * float(what.count));
     }},
    {skill(109), Moment::EnemiesChanged,  // so many make the next skill certain
     [](Unit& unit, Own& own, const What& what) { unit.b_mustTriSkill = float(what.count) >= own.value; }},
    {genius(59), Moment::EnemyCame,
     [](Unit& unit, Own& own, const What& what) {
       if (unit.weaAtkMode != AttackMode::one && what.count == 1) duel(unit, own, true);
     }},
    {genius(59), Moment::EnemyLeft,
     [](Unit& unit, Own& own, const What& what) {
       if (what.count != 1) duel(unit, own, false);
     }},
    {genius(39), Moment::EnemyCame,  // hit points make damage
     [](Unit& unit, Own& own, const What&) { unit.Call_Buff_HPToDamage(0.01f, own.value, "HaoLing"); }},

    // ---- Partners came into its range or left it, or the field
    {talent(50), Moment::PartnersChanged,  // critical damage for each
     [](Unit& unit, Own& own, const What& what) {
       unit._critDamageP_frmTalent = own.value * float(what.count);
     }},
    {skill(101), Moment::PartnersChanged, fasterForPartners},
    {skill(101), Moment::LineUpChanged, fasterForPartners},

    // ---- Something that it made is gone
    {talent(40), Moment::HelperGone,  // faster skills
     [](Unit& unit, Own& own, const What&) {
       unit.sayTalent(40);
       unit.Call_Buff_UpSkillEFP(own.value, 9.6f, "YiYa");
     }},
    {talent(16), Moment::HelperGone,  // damage for the next shot
     [](Unit& unit, Own& own, const What&) {
       unit._fuchouDmgUpP += own.value;
       unit.sayTalent(16, std::to_string(int(unit._fuchouDmgUpP / own.value + 0.01f)));
     }},
};

}  // namespace

constinit const std::span<const EffectEntry> kOtherEffects = kEntries;

}  // namespace game
