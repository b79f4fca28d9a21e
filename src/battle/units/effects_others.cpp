// Effects of units that act with time, and with those around them.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/chance.h"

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

/// Counts the time of a step. True once more than `period` seconds have passed; then it begins anew.
bool isTime(float& passed, float period) {
  passed += gameClock().delta();
  if (passed <= period) return false;
  passed = 0;
  return true;
}

/// On the ground, what makes its skills faster is damage, too.
void TalentBuff_DouZhuanXingYi(Unit& unit, Own& own, const What&) {
  const float faster = unit.intervalReduction();
  keepBonus(unit._upDamageP, own.state, unit.PlaceInGround() ? faster * own.value : 0);
}

// ---- Every step

/// Heals, more for each flying enemy in range.
void DevBuffUp_SaoMiaoQ(Unit& unit, Own& own, const What&) {
  if (!unit.hpSlider || unit.b_iAmBackTank || !isTime(own.state, 6)) return;
  const int flying = unit.GetRangeCount(unit._radiusSave, TankSenses::Kind::FlyingEnemies);
  unit.healItself((1 + 0.5f * float(flying)) * 20);
}

/// Range, after some time with enemies.
void TalentBuffUp_ChongNQ(Unit& unit, Own& own, const What&) {
  constexpr float kSeconds = 12;
  if (!unit.hpSlider || unit.b_iAmBackTank || !unit.B_HaveEnemyInMyRange()) return;
  if (!isTime(own.state, 16)) return;
  unit.CreatEffect("EF_buff_ChongNQ", kSeconds, unit.model);
  unit.TextAniDevice("L_b_chongne");
  unit.Call_Buff_UpRange(own.value, kSeconds, "ChongNQ");
}

/// Adds layers of damage, or takes some off.
void SetDaDaDaLayer(Unit& unit, Own& own, float more) {
  constexpr float kMost = 19;
  float& buff_speedShot_Layer = own.state;
  if (more >= 0 ? buff_speedShot_Layer >= kMost : buff_speedShot_Layer < 1) return;
  const float change = std::max(more, -buff_speedShot_Layer);
  const Color white = Color::hex(0xFFFFFF);
  buff_speedShot_Layer += change;
  unit._upDamageP += own.value * change;
  unit.floatText(std::to_string(int(buff_speedShot_Layer) + 1), white);
  if (change < 0 && buff_speedShot_Layer == 0) unit.floatText("L_b_dddover", white);
}

/// One more layer while enemies are near; several are taken at once when there are none.
void Buff_SkillDaDaDaUp(Unit& unit, Own& own, const What&) {
  float &buff_speedShot_Time = own.state2, &buff_speedShot_MinusLayer = own.value2;
  if (!isTime(buff_speedShot_Time, 1.2f)) return;
  SetDaDaDaLayer(unit, own, unit.B_HaveEnemyInMyRange() ? 1 : buff_speedShot_MinusLayer);
}

/// Defence: from 3 s on it tries in every step, until it succeeds.
void GroBuff_jianshangHJ(Unit& unit, Own& own, const What&) {
  if (unit.b_iAmBackTank) return;
  float& _jianshangHJTime = own.state;
  _jianshangHJTime += gameClock().delta();
  if (_jianshangHJTime <= 3 || !growChance(own.state2, own.value, chance().unit())) return;
  _jianshangHJTime = 0;
  unit.Call_Buff_UpDefen(0.3f, 3, TankAI::Defence::Both, "jianshangHJ");
}

/// Its next attack hits critically, every so many seconds as a device says.
void GroBuff_KuangNu(Unit& unit, Own& own, const What&) {
  const float period = unit.ownEffects.valueOf(_devBuff_KuangNu);
  if (own.id == groBuff_KuangNuTrue && period > 0) return;  // the device acts by itself
  if (unit.b_iAmBackTank || !isTime(own.state, period)) return;
  unit.TextAniGroup("L_b_kuangnu");
  unit.Call_Buff_UpCrit(1, unit.NextAtkTime(), "KuangNu");
}

/// Hits itself, but not to death. What it lacks makes it stronger.
void TalentBuff_FuZuoYongUpd(Unit& unit, Own& own, const What&) {
  constexpr float kNeverDodged = 100;
  if (unit.b_iAmBackTank || !isTime(own.state, 1.5f)) return;
  const float loss = unit._allhp * own.value;
  if (unit._hp <= loss || unit.hpShare() <= 0.15f) return;
  unit._fuzuoyDmgAdd = own.value * (unit._allhp - unit._hp);
  unit.SetDamage(loss, false, kNeverDodged, false);
}

// ---- Enemies came into its range or left it

/// Defence for each.
void Buff_RangeEnemyUpDefen(Unit& unit, Own& own, const What& what) {
  float &_saveRaEnAddDefenWL = own.state, &_saveRaEnAddDefenYS = own.state2;
  const float share = float(what.count) * own.value;
  keepBonus(unit._defenWL, _saveRaEnAddDefenWL, unit._defenSaveWL * share);
  keepBonus(unit._defenYS, _saveRaEnAddDefenYS, unit._defenSaveYS * share);
}

/// Attack speed for each, and less damage.
void TalentBuffAtk_JieZDaShi(Unit& unit, Own& own, const What& what) {
  float &_saveRaEnUpRate = own.state, &_saveRaEnDownDmg = own.state2;
  keepBonus(unit._upDamageP, _saveRaEnDownDmg, -0.08f * float(what.count));
  if (!unit.neverCritical()) keepBonus(unit._upRatetimeP, _saveRaEnUpRate, own.value * float(what.count));
}

/// Critical chance for each. Not with rifles.
void TalentBuffSkill_CaiJue(Unit& unit, Own& own, const What& what) {
  if (!unit.hasRifle()) keepBonus(unit._upCritP, own.state, own.value * float(what.count));
}

/// So many make the next skill certain.
void Buff_RangeEnemyUpSkillPer(Unit& unit, Own& own, const What& what) {
  unit.b_mustTriSkill = float(what.count) >= own.value;
}

void giveDuel(Unit& unit, Own& own, float share) {
  float &_danDaDmgWLAdd = own.state, &_danDaDmgYSAdd = own.state2;
  keepBonus(unit._damageWL, _danDaDmgWLAdd, unit._damageSaveWL * share);
  keepBonus(unit._damageYS, _danDaDmgYSAdd, unit._damageSaveYS * share);
}

/// Damage from a first enemy on, until one leaves and not just one remains. With weapons that hit many.
void GeniusBuff_DanDa(Unit& unit, Own& own, const What& what) {
  if (what.count == 1) giveDuel(unit, own, unit.weaAtkMode == AttackMode::one ? 0 : own.value);
}
void endDuel(Unit& unit, Own& own, const What& what) {
  if (what.count != 1) giveDuel(unit, own, 0);
}

/// Hit points make damage.
void DevBuff_HaoLing(Unit& unit, Own& own, const What&) {
  unit.Call_Buff_HPToDamage(0.01f, own.value, "HaoLing");
}

// ---- Partners came into its range or left it

/// Critical damage for each.
void TalentBuffSkill_WZYiXin(Unit& unit, Own& own, const What& what) {
  unit._critDamageP_frmTalent = own.value * float(what.count);
}

/// Attack speed for each on the field.
void Buff_RangeTankUpAtkSpeed(Unit& unit, Own& own, const What& what) {
  keepBonus(unit._upRatetimeP, own.state, own.value * float(what.count));
}

// ---- Something that it made is gone

/// Faster skills.
void TalentBuffSkill_YiYaHuanYa(Unit& unit, Own& own, const What&) {
  unit.sayTalent(40);
  unit.Call_Buff_UpSkillEFP(own.value, 9.6f, "YiYa");
}

/// Damage for the next shot.
void TalentBuffSkill_FuChou(Unit& unit, Own& own, const What&) {
  unit._fuchouDmgUpP += own.value;
  unit.sayTalent(16, std::to_string(int(unit._fuchouDmgUpP / own.value + 0.01f)));
}

const EffectEntry kOtherEntries[] = {
    {_talentBuff_douZhuanXY, Moment::Placed, TalentBuff_DouZhuanXingYi},
    {_devBuff_SaoMiaoQ, Moment::Step, DevBuffUp_SaoMiaoQ},
    {_talentBuff_ChongNQ, Moment::Step, TalentBuffUp_ChongNQ},
    {speedShotTrue, Moment::Step, Buff_SkillDaDaDaUp},
    {groBuff_JSHJTrue, Moment::Step, GroBuff_jianshangHJ},
    {groBuff_KuangNuTrue, Moment::Step, GroBuff_KuangNu},
    {_devBuff_KuangNu, Moment::Step, GroBuff_KuangNu},
    {_talentBuff_FuZuoYong, Moment::Step, TalentBuff_FuZuoYongUpd},

    {rangeEnemyUpDefenTrue, Moment::EnemiesChanged, Buff_RangeEnemyUpDefen},
    {_talentBuff_JieZDaShi, Moment::EnemiesChanged, TalentBuffAtk_JieZDaShi},
    {_talentBuff_CaiJue, Moment::EnemiesChanged, TalentBuffSkill_CaiJue},
    {b_enemyCouUpSkillPer, Moment::EnemiesChanged, Buff_RangeEnemyUpSkillPer},
    {geniusBuff_danda, Moment::EnemyCame, GeniusBuff_DanDa},
    {geniusBuff_danda, Moment::EnemyLeft, endDuel},
    {_devBuff_HaoLingF2, Moment::EnemyCame, DevBuff_HaoLing},

    {_talentBuff_WZYiXin, Moment::PartnersChanged, TalentBuffSkill_WZYiXin},
    {b_youjunzXingTrue, Moment::LineUpChanged, Buff_RangeTankUpAtkSpeed},

    {_talentBuff_YiYaHY, Moment::HelperGone, TalentBuffSkill_YiYaHuanYa},
    {_talentBuff_FuChou, Moment::HelperGone, TalentBuffSkill_FuChou},
};

}  // namespace

constinit const std::span<const EffectEntry> kOtherEffects = kOtherEntries;

}  // namespace game
