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

/// It struck back: hurts all around it once more, by chance.
void strikeBackOnceMore(Unit& unit, Own&, const What&) {
  if (chance().unit() < 0.5f) unit.RangeAtkEnemy_TrueDmg(unit._allhp * 0.05f);
}

// ---- While it is badly hurt. These end when the unit is placed anew, as it is unhurt then

/// Keeps a bonus while fewer hit points are left than a share. Returns whether it has just begun.
bool keepBelow(const Unit& unit, Own& own, float share, float& attribute) {
  const float now = unit.hpShare() < share ? own.value : 0;
  const bool begins = now > 0 && own.state == 0;
  attribute += now - own.state;
  own.state = now;
  return begins;
}

/// Critical chance.
void TalentBuff_BaoFaLi(Unit& unit, Own& own, const What&) {
  float change = 0;
  if (keepBelow(unit, own, kBadlyHurt, change)) unit.sayTalent(23);
  unit.gainCrit(change);
}

/// Skill damage.
void TalentBuff_DuanZanBF(Unit& unit, Own& own, const What&) {
  if (keepBelow(unit, own, kBadlyHurt, unit._upSkillDmgPDZBF)) unit.TextAniOnece("L_b_duanzbf");
}

/// Faster skills.
void TalentBuff_JianHua(Unit& unit, Own& own, const What&) {
  if (keepBelow(unit, own, kBadlyHurt, unit._upSkillEFPJianHua)) unit.sayTalent(25);
}

/// Takes less damage and deals more.
void DisposBuff_JianRen(Unit& unit, Own& own, const What&) {
  const float before = own.state;
  if (keepBelow(unit, own, 0.5f, unit._offsetDefen)) unit.TextAniOnece("L_b_jianren");
  if (own.state != before) unit._upDamageP += own.state > 0 ? 0.02f : -0.02f;
}

// ---- It was hurt

/// Damage for the next shot.
void TalentBuff_HouFaZhiRen(Unit& unit, Own& own, const What&) {
  unit.CreatEffect("EF_buff_houFa", 0.5f, unit.model);
  unit._houfaDmgUpP += own.value;
}

/// A shield when it is badly hurt, but not on the ground.
void TalentBuff_WanQiangDK(Unit& unit, Own& own, const What&) {
  if (unit.PlaceInGround() || unit.hpShare() >= kBadlyHurt) return;
  unit.sayTalent(39);
  unit.Call_Buff_ShieldAll(unit._zhuDamage * own.value, 12);
}

/// A shock wave by chance, with the weapons of melee fighters.
void TalentBuff_ZhenDang(Unit& unit, Own& own, const What&) {
  if (unit._weaTypeID > kLightArms) return;
  if (growChance(own.state, 0.25f, chance().unit())) unit.ZhenDang(own.value);
}

/// Recovers for `value2` seconds; then not for a while.
void Buff_HitHpRateUp(Unit& unit, Own& own, const What&) {
  constexpr float kPause = 30;  // seconds
  if (own.state > 0) return;
  own.state = 1;
  unit.Call_Buff_UpHPRecover(unit._allhp * own.value, own.value2, "hitHpRateUp");
  unit.later(kPause, [&own] { own.state = 0; });
}

// ---- It was healed

/// Defence.
void TalentBuffAtk_YicWuWei(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_UpDefen(own.value, 8, Defence::Both, "YicWuWei");
}

/// Blinds the enemies in range for `value` seconds. Not with rifles.
void DevBuffAtk_LoseEye(Unit& unit, Own& own, const What&) {
  if (unit.hasRifle()) return;
  for (const Ref<EnemyAI>& enemy : unit.enemylist) {
    if (enemy) enemy->Call_DeBuff_LoseEye(0.5f, own.value);
  }
}

/// Damage for the next attack.
void TalentBuffAtk_YicKuangRe(Unit& unit, Own& own, const What& what) {
  const int points = truncated(own.value * what.amount);
  if (points > 0) unit.Call_Buff_UpCountDamage(points, 1, "YicKuangRe");
}

// ---- It dodged or blocked

/// Strikes back at once, harder.
void TalentBuffAtk_LingQiaoHuiJi(Unit& unit, Own& own, const What&) {
  if (!unit.B_HaveEnemyInMyRange()) return;
  unit._houfaDmgUpP += own.value;
  unit.BackAttackNoAction();
}

/// Recovers.
void TalentBuffAtk_JinJiBZ(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_UpHPRecover(unit.GetAllDamage() * own.value, 3, "JinJiBZ");
}

/// Attack speed.
void TalentBuffAtk_LingQiaoSS(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_UpAtkSpeed(own.value, 6, "lingQiaoSS");
}

/// Damage for the next attack.
void Buff_DodMamageUp(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_UpCountDamage(truncated(unit._zhuDamage * own.value), 1, "dodDmg");
}

/// Damage for some seconds.
void TalentBuff_FenLify(Unit& unit, Own& own, const What&) {
  unit.sayTalent(12);
  unit.Call_Buff_UpDamage(own.value, 6, "FenLifyPer");
}

/// Range.
void TalentBuffAtk_FanSha(Unit& unit, Own& own, const What&) {
  unit.TextAniTalent("L_b_yongezn");
  unit.Call_Buff_UpRange(own.value, unit.NextAtkTime(), "YEZhenNu");
}

/// Defence.
void TalentBuffAtk_TieGu(Unit& unit, Own& own, const What&) {
  unit.sayDevice(18);
  unit.Call_Buff_UpDefen(own.value, 10, Defence::Both, "TieGu");
}

const EffectEntry kHitEntries[] = {
    {_talentBuff_JingJiCK, Moment::StrikesBack, strikeBackOnceMore},

    {_talentBuff_BaoFali, Moment::Hurt, TalentBuff_BaoFaLi},
    {_talentBuff_DuanZanBF, Moment::Hurt, TalentBuff_DuanZanBF},
    {_talentBuff_JianHua, Moment::Hurt, TalentBuff_JianHua},
    {_talentBuff_HouFa, Moment::Hurt, TalentBuff_HouFaZhiRen},
    {_talentBuff_WanQiangDK, Moment::Hurt, TalentBuff_WanQiangDK},
    {_talentBuff_ZhenDang, Moment::Hurt, TalentBuff_ZhenDang},
    {buff_hitHpRateUp_Per, Moment::Hurt, Buff_HitHpRateUp},
    {_disposBuff_JianRen, Moment::Hurt, DisposBuff_JianRen},
    {_talentBuff_BaoFali, Moment::Placed, TalentBuff_BaoFaLi},
    {_talentBuff_DuanZanBF, Moment::Placed, TalentBuff_DuanZanBF},
    {_talentBuff_JianHua, Moment::Placed, TalentBuff_JianHua},
    {_disposBuff_JianRen, Moment::Placed, DisposBuff_JianRen},

    {_talentBuff_YicWuWei, Moment::Healed, TalentBuffAtk_YicWuWei},
    {_devBuffToB_LoseEye, Moment::Healed, DevBuffAtk_LoseEye},
    {_talentBuff_YicKuangRe, Moment::Healed, TalentBuffAtk_YicKuangRe},

    {_talentBuff_LqHuiJi, Moment::Dodged, TalentBuffAtk_LingQiaoHuiJi},
    {_talentBuff_JinJiBZ, Moment::Dodged, TalentBuffAtk_JinJiBZ},
    {_talentBuff_LqShenSu, Moment::Dodged, TalentBuffAtk_LingQiaoSS},
    {dodDmgTrue, Moment::Dodged, Buff_DodMamageUp},

    {_talentBuff_FenLifyPer, Moment::Blocked, TalentBuff_FenLify},
    {_talentBuff_FanSha, Moment::Blocked, TalentBuffAtk_FanSha},
    {_talentBuff_TieGu, Moment::Blocked, TalentBuffAtk_TieGu},
    {_talentBuff_JinJiBZ, Moment::Blocked, TalentBuffAtk_JinJiBZ},
};

}  // namespace

constinit const std::span<const EffectEntry> kHitEffects = kHitEntries;

}  // namespace game
