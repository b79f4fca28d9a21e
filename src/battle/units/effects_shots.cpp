// Effects of units that act with their shots: as they aim, hit, kill and miss.
#include <cmath>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "rules/chance.h"
#include "ui/lg.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;

constexpr std::size_t kGroup = 3;  ///< so many targets are one

/// A second target by chance, with weapons that hit one.
void aimAtSecond(Unit& unit, Own& own, const What& what) {
  if (unit.weaAtkMode != AttackMode::one) return;
  if (growChance(own.state, own.value * unit.NextAtkTime(), what.roll))
    unit.shootList.push_back((*what.targets)[1]);
}

// ---- The hits are known

/// A skill that hit several: skill damage by one talent, attack speed by another, for each of them.
void Call_TalentBuff_ShootCount(Unit& unit, Own& own, const What& what) {
  if (what.skill == 0 || what.count < 2) return;
  const float gain = own.value * float(what.count);
  unit.sayTalent(own.id.number);
  if (own.id == _talentBuff_XiongHML) {
    unit.Call_Buff_UpSkillDmg(gain, 8, "XiongHML");
    unit.CreatEffect("EF_buff_xiongHan", 8, unit.model);
  } else {
    unit.Call_Buff_UpAtkSpeed(gain, 10, "XunJiLeiN");
    unit.CreatEffect("EF_buff_speedStream", 10, unit.model);
  }
}

/// Elemental units strike a group twice.
void Call_TalentBuff_ErCiShangH(Unit& unit, Own& own, const What& what) {
  if (what.targets->size() < kGroup || unit._damageWL >= unit._damageYS) return;
  unit.HitInputEnemy(*what.targets, own.value * what.amount, 0.8f, "EF_hit_fuTouAtk");
}

/// A group bleeds.
void Call_TalentBuff_LianDongBleed(Unit& unit, Own& own, const What& what) {
  if (what.targets->size() >= kGroup) unit.BloodDmgInputEnemy(*what.targets, own.value);
}

// ---- A critical hit

/// Damage for some seconds by a skill, health by chance by a talent.
void Buff_FrmCrit(Unit& unit, Own& own, const What& what) {
  if (own.id == buff_critToDmgUp_Per) return unit.Call_Buff_UpDamage(own.value, 3, "critToDmgUp");
  if (!growChance(own.state, own.value, what.roll)) return;
  const float heal = (unit._allhp + what.amount) * 0.05f;
  unit.healItself(heal);
  unit.TextAniTalent(LG::St("L_b_xuexingbf") + std::to_string(int(heal)));
}

/// Shoots once more, at the farthest enemy. Each time that is less likely to be critical again.
void Call_Skill_CritAtkOther(Unit& unit, Own& own, const What&) {
  float& _critAtkOtherCount = own.state;
  if (_critAtkOtherCount >= std::trunc(1 / own.value)) {
    _critAtkOtherCount = 0;
    return;
  }
  const float less = own.value * ++_critAtkOtherCount;
  unit.b_damageWL = unit._damageWL;
  unit.b_damageYS = unit._damageYS;
  unit._crit -= less;
  unit.SetDataToBullet(0, unit.GetLongDisTarget(), ShotKind::Plain);
  unit._crit += less;
}

// ---- An enemy died of it, or dodged

/// Attack speed after some kills.
void TalentBuffSkill_JiFZT(Unit& unit, Own& own, const What&) {
  unit.Call_LayerBuff_Rate(own.value, 10);
}

/// Critical chance after some kills.
void TalentBuffSkill_HuiMZT(Unit& unit, Own& own, const What&) {
  unit.Call_LayerBuff_CritDamage(own.value, 10);
}

/// Damage for the next attack.
void TalentBuffSkill_BaoZao(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_UpDamage(own.value, unit.NextAtkTime(), "BaoZao");
  unit.sayTalent(29);
}

/// Hit rate and critical chance for the next attack.
void TalentBuffSkill_HuiXuanZJ(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_SetHitRateAndCrit(own.value, unit.NextAtkTime(), "HuiXuan");
  unit.sayTalent(48);
}

const EffectEntry kShotEntries[] = {
    {_devBuff_FenLieDPer, Moment::Aims, aimAtSecond},
    {_talentBuff_XiongHML, Moment::HitsCounted, Call_TalentBuff_ShootCount},
    {_talentBuff_XunJiLeiN, Moment::HitsCounted, Call_TalentBuff_ShootCount},
    {_talentBuff_ErCiShangH, Moment::TargetsKnown, Call_TalentBuff_ErCiShangH},
    {_talentBuff_LianDongLX, Moment::TargetsKnown, Call_TalentBuff_LianDongBleed},
    {buff_critToDmgUp_Per, Moment::Critical, Buff_FrmCrit},
    {_talentBuff_XiXG, Moment::Critical, Buff_FrmCrit},
    {critAtkOterOne, Moment::Critical, Call_Skill_CritAtkOther},
    {_talentBuff_JiFZT, Moment::Killed, TalentBuffSkill_JiFZT},
    {_talentBuff_HuiMZT, Moment::Killed, TalentBuffSkill_HuiMZT},
    {_talentBuff_BaoZao, Moment::Missed, TalentBuffSkill_BaoZao},
    {_talentBuff_HuiXuanZJ, Moment::Missed, TalentBuffSkill_HuiXuanZJ},
};

}  // namespace

constinit const std::span<const EffectEntry> kShotEffects = kShotEntries;

}  // namespace game
