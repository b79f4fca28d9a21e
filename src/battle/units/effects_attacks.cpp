// Effects of units that act with their attacks and skills: as these begin, leave, and are over.
#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "rules/chance.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;
using Defence = TankAI::Defence;

/// A chance that grows with every failure.
bool succeeds(Own& own, float chance) {
  return growChance(own.state, chance, game::chance().unit());
}

/// Grows with every attack, until all of that is taken away at once.
void grow(float& attribute, Own& own, bool up) {
  const float change = up ? own.value : -own.state;
  attribute += change;
  own.state += change;
}

using Switched = void (*)(Unit&, Own&, bool up);
template <Switched effect>
void up(Unit& unit, Own& own, const What&) {
  effect(unit, own, true);
}
template <Switched effect>
void down(Unit& unit, Own& own, const What&) {
  effect(unit, own, false);
}

// ---- A plain attack begins

/// Damage for some seconds, by chance.
void GroBuffAtk_GuWu(Unit& unit, Own& own, const What&) {
  if (!succeeds(own, 0.05f)) return;
  unit.TextAniGroup("L_b_guwu");
  unit.Call_Buff_UpDamage(own.value, 3, "GuWu");
}

/// Much damage for this attack, by chance. A device gives it only to rifles.
void GroBuffAtk_BiMing(Unit& unit, Own& own, const What&) {
  if (own.id == groBuff_BiMingTrue_Value && !unit.hasRifle()) return;
  if (!succeeds(own, own.value)) return;
  unit.TextAniTalent("L_b_kuobeiqi");
  unit.Call_Buff_UpDamage(0.5f, unit.NextAtkTime(), "BiMing");
}

/// Heals by chance.
void TalentBuffAtk_YiXue(Unit& unit, Own& own, const What&) {
  if (!succeeds(own, own.value)) return;
  unit.sayTalent(4);
  unit.healItself(0.08f * unit._allhp);
  if (unit.readyKaiTangYJ) unit.Call_Buff_KaiTang();
}

/// Critical chance that grows until a critical hit; for who never has any, until the chances make one.
void TalentBuffAtk_BLBenNeng(Unit& unit, Own& own, bool up) {
  if (unit.neverCritical()) own.state2 = up ? own.state2 + own.state : 0;
  float change = 0;
  grow(change, own, up && own.state2 < 1);
  if (own.state2 >= 1) own.state2 = 0;
  unit.gainCrit(change);
}

/// Skill chance that grows until a skill begins.
void TalentBuffAtk_LJShouji(Unit& unit, Own& own, bool up) {
  grow(unit._upTriSkillPer, own, up);
}

/// Damage for this attack, by chance.
void TalentBuffSkill_ShenSX(Unit& unit, Own& own, const What&) {
  if (!succeeds(own, own.value)) return;
  unit.sayTalent(44);
  unit.Call_Buff_UpDamage(0.6f, unit.NextAtkTime(), "ZhongJi");
}

/// Critical hits for some seconds, by chance.
void DevBuffAtk_MoDan(Unit& unit, Own& own, const What&) {
  constexpr float kSeconds = 6;
  if (!succeeds(own, own.value)) return;
  unit.CreatEffect("EF_buff_moDan", kSeconds, unit.model);
  unit.Call_Buff_UpCrit(0.2f, kSeconds, "MoDan");
  unit.Call_Buff_UpCritDmg(0.5f, kSeconds, "MoDanCritDmg");
}

/// One more shot by chance, which jumps on to further enemies.
void DevBuffAtk_LingDZZ(Unit& unit, Own& own, const What&) {
  constexpr float _devBuff_LingDZZF2 = 0.4f;  ///< share of its damage
  if (!succeeds(own, own.value)) return;
  const Ref<Fighter> target = unit.shootList.empty() ? Ref<Fighter>() : unit.shootList.front();
  if (!target || !target->NoOnBoxCollider()) return;
  BulletAI& shot = *world().copy(unit.bulletEmpty, unit.bulletStartPositon->position())->get<BulletAI>();
  shot.pingpongSpeed = 25;
  shot.pingpongTrue = shot.pingpongNoDown = true;
  shot._damageGo_normal = unit._zhuDamage * _devBuff_LingDZZF2;
  shot._hitRate = 1;
  shot.SetTarget(target, unit);
}

/// Until the next attack: damage while it is unhurt by one device, defence when it is badly hurt by another.
void DevBuffAtk_WenBuAndJiDong(Unit& unit, Own& own, const What&) {
  if (own.id == _devBuff_WenBuscPer && unit._hp >= unit._allhp) {
    unit.Call_Buff_UpDamage(own.value, unit.NextAtkTime(), "WenBusc");
  } else if (own.id == _devBuff_BaochijdPer && unit.hpShare() <= 0.5f) {
    unit.Call_Buff_UpDefen(own.value, unit.NextAtkTime(), Defence::Both, "Baochijd");
  }
}

/// Damage for each enemy in range.
void Skill_UpNormalDmg(Unit& unit, Own& own, const What&) {
  const float share = own.value * float(unit.enemylist.size());
  unit.Call_Buff_UpDamage(share, unit.NextAtkTime() * 0.3f, "normalUp");
}

/// Skill chance that grows until a skill begins.
void Buff_upSkPropCouTrue(Unit& unit, Own& own, const What&) {
  grow(unit._addTriSkillPer, own, true);
}
void Buff_ResetUpSkPropC(Unit& unit, Own& own, const What&) {
  grow(unit._addTriSkillPer, own, false);
}

// ---- A plain shot left

/// The next attack comes at once, by chance. A success lowers the next chance.
void DevBuffAtk_LeiDian(Unit& unit, Own& own, const What&) {
  const int roll = chance().whole(1, 1000), thousandths = truncated(own.value * 1000);
  float& _heapLeidianInt = own.state;
  if (float(roll + thousandths) + _heapLeidianInt < 1000) {
    _heapLeidianInt = std::max(_heapLeidianInt, 0.f) + float(thousandths);
    return;
  }
  _heapLeidianInt = float(-roll);
  unit.later(unit.NextAtkTime() * 0.1f, [&unit] { unit.AgainAtk(); });
}

/// Takes less damage for a while.
void Buff_DaiJiBH(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_OffsetDefen(own.value2, unit.NextAtkTime() * own.value, "DaiJiBH");
}

// ---- Skills

/// Critical chance for each enemy in range, for the skill's shot.
void Buff_RangeEnemyUpCritValue(Unit& unit, Own& own, const What&) {
  const float chance = own.value * float(unit.enemylist.size());
  unit.Call_Buff_UpCrit(chance, unit.NextAtkTime() * 0.3f, "skllUp");
}

/// Heals.
void TalentBuffSkill_NengLiangXQ(Unit& unit, Own& own, const What&) {
  unit.sayDevice(19);
  unit.healItself(own.value * unit._zhuDamage);
  if (unit.readyKaiTangYJ) unit.Call_Buff_KaiTang();
}

/// All partners near the enemy that it shot at strike harder, and those who reach that one attack it.
void TalentBuff_ZhiLing(Unit& unit, Own& own, const What&) {
  constexpr float kHeard = 15;
  unit.sayTalent(70);
  const Ref<Fighter> target = unit.shootList.empty() ? Ref<Fighter>() : unit.shootList.front();
  const Ref<EnemyAI> enemy = target ? target->object().get<EnemyAI>() : Ref<EnemyAI>();
  if (!enemy || !enemy->alive()) return;
  for (const Ref<TankAI>& partner : unitsAround(enemy->object().position(), kHeard)) {
    if (partner.get() == &unit) continue;
    partner->CreatEffect("EF_debuff_taunt", 2, partner->model->position());
    partner->Call_Buff_UpDamage(own.value, 9, "ZhiLingUpDmg");
    if (!std::ranges::count(partner->enemylist, enemy)) continue;
    partner->shootList.clear();
    partner->atkMeTarget = enemy;
  }
}

/// Three more shots by chance, with weapons that hit many.
void DevBuff_AtkThree(Unit& unit, Own& own, const What&) {
  if (unit.weaAtkMode == AttackMode::one || !succeeds(own, 0.35f)) return;
  unit.TextAniTalent("L_b_sanlianji");
  unit.Call_Skill_Atk5Count(own.value, 3);
}

const EffectEntry kAttackEntries[] = {
    {groBuff_GuWuTrue, Moment::AttackBegins, GroBuffAtk_GuWu},
    {groBuff_BiMingTrue, Moment::AttackBegins, GroBuffAtk_BiMing},
    {groBuff_BiMingTrue_Value, Moment::AttackBegins, GroBuffAtk_BiMing},
    {_talentBuff_YiXueProp, Moment::AttackBegins, TalentBuffAtk_YiXue},
    {_talentBuff_BaoLieBenN, Moment::AttackBegins, up<TalentBuffAtk_BLBenNeng>},
    {_talentBuff_LengJSJ, Moment::AttackBegins, up<TalentBuffAtk_LJShouji>},
    {_talentBuff_ZhongJi, Moment::AttackBegins, TalentBuffSkill_ShenSX},
    {_devBuff_MoDanF1, Moment::AttackBegins, DevBuffAtk_MoDan},
    {_devBuff_LingDZZF1, Moment::AttackBegins, DevBuffAtk_LingDZZ},
    {_devBuff_WenBuscPer, Moment::AttackBegins, DevBuffAtk_WenBuAndJiDong},
    {_devBuff_BaochijdPer, Moment::AttackBegins, DevBuffAtk_WenBuAndJiDong},
    {b_skillUpNorDmg, Moment::AttackBegins, Skill_UpNormalDmg},
    {upSkPropCouTrue, Moment::AttackBegins, Buff_upSkPropCouTrue},

    {_devBuff_Leidian, Moment::AttackLeft, DevBuffAtk_LeiDian},
    {_buff_DaiJiBH_durationPer, Moment::AttackLeft, Buff_DaiJiBH},

    {b_rangeRoleSkillUpCrit, Moment::SkillIsDue, Buff_RangeEnemyUpCritValue},
    {_talentBuff_NengLiangXQ, Moment::SkillBegan, TalentBuffSkill_NengLiangXQ},
    {upSkPropCouTrue, Moment::SkillBegan, Buff_ResetUpSkPropC},
    {_talentBuff_LengJSJ, Moment::SkillBegan, down<TalentBuffAtk_LJShouji>},
    {_talentBuff_ZhiLing, Moment::TimedSkillLeft, TalentBuff_ZhiLing},
    {_devBuff_AtkThreePer, Moment::SkillOver, DevBuff_AtkThree},

    // What grew ends here
    {_talentBuff_BaoLieBenN, Moment::Critical, down<TalentBuffAtk_BLBenNeng>},
    {_talentBuff_BaoLieBenN, Moment::Placed, down<TalentBuffAtk_BLBenNeng>},
    {_talentBuff_LengJSJ, Moment::Placed, down<TalentBuffAtk_LJShouji>},
    {upSkPropCouTrue, Moment::Placed, Buff_ResetUpSkPropC},
};

}  // namespace

constinit const std::span<const EffectEntry> kAttackEffects = kAttackEntries;

}  // namespace game
