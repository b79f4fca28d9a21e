// Effects of units that act with their attacks: as these begin, aim, leave, hit and kill.
#include "battle/around.h"
#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "rules/chance.h"
#include "ui/lg.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;
using Defence = TankAI::Defence;

constexpr std::size_t kGroup = 3;  ///< so many targets are one

/// What grew until now ends.
void endGrowth(float& attribute, Own& own) {
  attribute -= own.state;
  own.state = 0;
}

/// A chance that grows with every failure.
bool succeeds(Own& own, float chance) {
  return growChance(own.state, chance, game::chance().unit());
}

/// Damage for one attack; tried at each.
void tryLastStand(Unit& unit, Own& own, const What&) {
  if (!succeeds(own, own.value)) return;
  unit.TextAniTalent("L_b_kuobeiqi");
  unit.Call_Buff_UpDamage(0.5f, unit.NextAtkTime(), "BiMing");
}

/// One more shot, which jumps on to further enemies.
void shootSpirit(Unit& unit, float damage) {
  const Ref<Fighter> target = unit.shootList.empty() ? Ref<Fighter>() : unit.shootList.front();
  if (!target || !target->NoOnBoxCollider()) return;
  BulletAI& shot = *world().copy(unit.bulletEmpty, unit.bulletStartPositon->position())->get<BulletAI>();
  shot.pingpongSpeed = 25;
  shot.pingpongTrue = shot.pingpongNoDown = true;
  shot._damageGo_normal = damage;
  shot._hitRate = 1;
  shot.SetTarget(target, unit);
}

/// All partners near the enemy that it shot at attack that one, harder.
void pointAt(Unit& unit, Own& own, const What&) {
  constexpr float kHeard = 15;
  unit.sayTalent(70);
  const Ref<Fighter> target = unit.shootList.empty() ? Ref<Fighter>() : unit.shootList.front();
  const Ref<EnemyAI> enemy = target ? target->object().get<EnemyAI>() : Ref<EnemyAI>();
  if (!enemy || !enemy->alive()) return;
  for (const Ref<TankAI>& partner : unitsAround(enemy->object().position(), kHeard)) {
    if (partner.get() == &unit) continue;
    partner->shootList.clear();
    partner->atkMeTarget = enemy;
    partner->CreatEffect("EF_debuff_taunt", 2, partner->model->position());
    partner->Call_Buff_UpDamage(own.value, 9, "ZhiLingUpDmg");
  }
}

const EffectEntry kEntries[] = {
    // ---- A plain attack begins, in this order
    {bond(11), Moment::AttackBegins,  // damage by chance
     [](Unit& unit, Own& own, const What&) {
       if (!succeeds(own, 0.05f)) return;
       unit.TextAniGroup("L_b_guwu");
       unit.Call_Buff_UpDamage(own.value, 3, "GuWu");
     }},
    {bond(12), Moment::AttackBegins, tryLastStand},
    {device(54), Moment::AttackBegins,
     [](Unit& unit, Own& own, const What& what) {
       if (unit.hasRifle()) tryLastStand(unit, own, what);
     }},
    {talent(4), Moment::AttackBegins,  // heals by chance
     [](Unit& unit, Own& own, const What&) {
       if (!succeeds(own, own.value)) return;
       unit.sayTalent(4);
       unit.healItself(0.08f * unit._allhp);
       if (unit.readyKaiTangYJ) unit.Call_Buff_KaiTang();
     }},
    {talent(41), Moment::AttackBegins,  // critical chance until a critical hit
     [](Unit& unit, Own& own, const What&) {
       unit._crit += own.value;
       own.state += own.value;
     }},
    {talent(51), Moment::AttackBegins,  // skill chance until a skill begins
     [](Unit& unit, Own& own, const What&) {
       unit._upTriSkillPer += own.value;
       own.state += own.value;
     }},
    {talent(44), Moment::AttackBegins,  // damage for this attack, by chance
     [](Unit& unit, Own& own, const What&) {
       if (!succeeds(own, own.value)) return;
       unit.sayTalent(44);
       unit.Call_Buff_UpDamage(0.6f, unit.NextAtkTime(), "ZhongJi");
     }},
    {device(36), Moment::AttackBegins,  // critical hits for some seconds, by chance
     [](Unit& unit, Own& own, const What&) {
       constexpr float kSeconds = 6;
       if (!succeeds(own, own.value)) return;
       unit.CreatEffect("EF_buff_moDan", kSeconds, unit.model);
       unit.Call_Buff_UpCrit(0.2f, kSeconds, "MoDan");
       unit.Call_Buff_UpCritDmg(0.5f, kSeconds, "MoDanCritDmg");
     }},
    {genius(60), Moment::AttackBegins,  // one more shot by chance
     [](Unit& unit, Own& own, const What&) {
       if (succeeds(own, own.value)) shootSpirit(unit, unit._zhuDamage * 0.4f);
     }},
    {device(26), Moment::AttackBegins,  // damage while unhurt
     [](Unit& unit, Own& own, const What&) {
       if (unit._hp >= unit._allhp) unit.Call_Buff_UpDamage(own.value, unit.NextAtkTime(), "WenBusc");
     }},
    {device(60), Moment::AttackBegins,  // defence when badly hurt
     [](Unit& unit, Own& own, const What&) {
       if (unit.hpShare() > 0.5f) return;
       unit.Call_Buff_UpDefen(own.value, unit.NextAtkTime(), Defence::Both, "Baochijd");
     }},
    {skill(91), Moment::AttackBegins,  // damage for each enemy in range
     [](Unit& unit, Own& own, const What&) {
       const float share = own.value * float(unit.enemylist.size());
       unit.Call_Buff_UpDamage(share, unit.NextAtkTime() * 0.3f, "normalUp");
     }},
    {skill(72), Moment::AttackBegins,  // skill chance until a skill begins
     [](Unit& unit, Own& own, const What&) {
       own.state += own.value;
       unit._addTriSkillPer += own.value;
     }},

    // ---- Its shot left
    {device(34), Moment::AttackLeft,  // the next attack comes at once, by chance; a success lowers the next
     [](Unit& unit, Own& own, const What&) {
       const int roll = chance().whole(1, 1000), thousandths = truncated(own.value * 1000);
       if (float(roll + thousandths) + own.state < 1000) {
         own.state = std::max(own.state, 0.f) + float(thousandths);
         return;
       }
       own.state = float(-roll);
       unit.later(unit.NextAtkTime() * 0.1f, [&unit] { unit.AgainAtk(); });
     }},
    {skill(108), Moment::AttackLeft,  // takes less damage for a while
     [](Unit& unit, Own& own, const What&) {
       unit.Call_Buff_OffsetDefen(own.value2, unit.NextAtkTime() * own.value, "DaiJiBH");
     }},

    // ---- A skill begins, is on its way, and is over
    {skill(90), Moment::SkillIsDue,  // critical chance for each enemy in range
     [](Unit& unit, Own& own, const What&) {
       const float chance = own.value * float(unit.enemylist.size());
       unit.Call_Buff_UpCrit(chance, unit.NextAtkTime() * 0.3f, "skllUp");
     }},
    {device(32), Moment::SkillBegan,  // heals
     [](Unit& unit, Own& own, const What&) {
       unit.sayDevice(19);
       unit.healItself(own.value * unit._zhuDamage);
       if (unit.readyKaiTangYJ) unit.Call_Buff_KaiTang();
     }},
    {skill(72), Moment::SkillBegan,
     [](Unit& unit, Own& own, const What&) { endGrowth(unit._addTriSkillPer, own); }},
    {skill(72), Moment::Placed,
     [](Unit& unit, Own& own, const What&) { endGrowth(unit._addTriSkillPer, own); }},
    {talent(51), Moment::SkillBegan,
     [](Unit& unit, Own& own, const What&) { endGrowth(unit._upTriSkillPer, own); }},
    {talent(51), Moment::Placed,
     [](Unit& unit, Own& own, const What&) { endGrowth(unit._upTriSkillPer, own); }},
    {talent(70), Moment::TimedSkillLeft, pointAt},
    {device(59), Moment::SkillOver,  // three more shots, by chance
     [](Unit& unit, Own& own, const What&) {
       if (unit.weaAtkMode == AttackMode::one || !succeeds(own, 0.35f)) return;
       unit.TextAniTalent("L_b_sanlianji");
       unit.Call_Skill_Atk5Count(own.value, 3);
     }},

    // ---- It aims, and knows whom it hits
    {device(58), Moment::Aims,  // a second target by chance
     [](Unit& unit, Own& own, const What& what) {
       if (unit.weaAtkMode != AttackMode::one) return;
       if (growChance(own.state, own.value * unit.NextAtkTime(), what.roll))
         unit.shootList.push_back((*what.targets)[1]);
     }},
    {talent(61), Moment::HitsCounted,  // skill damage for each one hit
     [](Unit& unit, Own& own, const What& what) {
       if (what.skill == 0 || what.count < 2) return;
       unit.sayTalent(61);
       unit.Call_Buff_UpSkillDmg(own.value * float(what.count), 8, "XiongHML");
       unit.CreatEffect("EF_buff_xiongHan", 8, unit.model);
     }},
    {talent(62), Moment::HitsCounted,  // attack speed for each one hit
     [](Unit& unit, Own& own, const What& what) {
       if (what.skill == 0 || what.count < 2) return;
       unit.sayTalent(62);
       unit.Call_Buff_UpAtkSpeed(own.value * float(what.count), 10, "XunJiLeiN");
       unit.CreatEffect("EF_buff_speedStream", 10, unit.model);
     }},
    {talent(21), Moment::TargetsKnown,  // strikes groups twice
     [](Unit& unit, Own& own, const What& what) {
       if (what.targets->size() < kGroup || unit._damageWL >= unit._damageYS) return;
       unit.HitInputEnemy(*what.targets, own.value * what.amount, 0.8f, "EF_hit_fuTouAtk");
     }},
    {talent(65), Moment::TargetsKnown,  // groups bleed
     [](Unit& unit, Own& own, const What& what) {
       if (what.targets->size() >= kGroup) unit.BloodDmgInputEnemy(*what.targets, own.value);
     }},

    // ---- A critical hit, in this order
    {skill(76), Moment::Critical,  // damage
     [](Unit& unit, Own& own, const What&) { unit.Call_Buff_UpDamage(own.value, 3, "critToDmgUp"); }},
    {talent(52), Moment::Critical,  // heals by chance
     [](Unit& unit, Own& own, const What& what) {
       if (!growChance(own.state, own.value, what.roll)) return;
       const float heal = (unit._allhp + what.amount) * 0.05f;
       unit.healItself(heal);
       unit.TextAniTalent(LG::St("L_b_xuexingbf") + std::to_string(int(heal)));
     }},
    {talent(41), Moment::Critical, [](Unit& unit, Own& own, const What&) { endGrowth(unit._crit, own); }},
    {talent(41), Moment::Placed, [](Unit& unit, Own& own, const What&) { endGrowth(unit._crit, own); }},
    {skill(106), Moment::Critical,  // shoots once more, at the farthest one; each time less critical
     [](Unit& unit, Own& own, const What&) {
       if (own.state >= std::trunc(1 / own.value)) {
         own.state = 0;
         return;
       }
       const float less = own.value * ++own.state;
       unit.b_damageWL = unit._damageWL;
       unit.b_damageYS = unit._damageYS;
       unit._crit -= less;
       unit.SetDataToBullet(0, farthest(unit.targetlist(), unit.object().position()), ShotKind::Plain);
       unit._crit += less;
     }},

    // ---- An enemy died of it, or dodged
    {talent(54), Moment::Killed,  // attack speed after some
     [](Unit& unit, Own& own, const What&) { unit.Call_LayerBuff_Rate(own.value, 10); }},
    {talent(55), Moment::Killed,  // critical chance after some
     [](Unit& unit, Own& own, const What&) { unit.Call_LayerBuff_CritDamage(own.value, 10); }},
    {talent(29), Moment::Missed,  // damage
     [](Unit& unit, Own& own, const What&) {
       unit.Call_Buff_UpDamage(own.value, unit.NextAtkTime(), "BaoZao");
       unit.sayTalent(29);
     }},
    {talent(48), Moment::Missed,  // hit rate and critical chance
     [](Unit& unit, Own& own, const What&) {
       unit.Call_Buff_SetHitRateAndCrit(own.value, unit.NextAtkTime(), "HuiXuan");
       unit.sayTalent(48);
     }},
};

}  // namespace

constinit const std::span<const EffectEntry> kAttackEffects = kEntries;

}  // namespace game
