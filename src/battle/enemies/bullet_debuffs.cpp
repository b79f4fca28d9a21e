// What else a unit's shot does to an enemy. Each effect is tested by itself, in this order.
#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/hit_numbers.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/damage.h"
#include "ui/lg.h"

namespace game {

namespace {

/// Whether an effect strikes that depends on how often the unit attacks.
bool byInterval(const TankAI& unit, float chancePerSecond) {
  // The odds for one shot grow with RateTimeFormula(): at 0.5 and a chance of 0.2, the roll must
  // be below 0.1.
  return chancePerSecond > 0 && chance().unit() < unit.RateTimeFormula() * chancePerSecond;
}

}  // namespace

// The helpers below use tankAI without testing it, so they rely on the check made here. `longer`
// stretches most durations: a _buff_deBuffUp of 0.25 turns 7.2 seconds into 9, while a negative
// value counts as 0.
void BulletAI::SetDeBuff(EnemyAI& enemy) {
  if (!enemy.onField || !tankAI) return;
  const float longer = 1 + std::max(_buff_deBuffUp, 0.f);
  slowOrFreeze(enemy, longer);
  if (_talentBuff_JinPao > 0) {
    enemy.Call_DeBuff_DownDefenBurningP(_talentBuff_JinPao, 7.2f * longer, "jinpao");
    enemy.Call_DeBuff_DownDefenFuShiP(_talentBuff_JinPao, 7.2f * longer, "jinpaoFuShi");
  }
  // The layered and the plain variant have separate switches, so one shot can apply both, the
  // layered one first. Corrosion below works the same way.
  for (const bool layers : {true, false}) {
    if (layers ? !burningTrue_canLayer : !burningTrue_noLayer) continue;
    enemy.Call_DeBuff_Burning(_burningDamage, _burningTime * longer, _burning_maxLayer, _burning_boomDmg,
                              layers);
  }
  displace(enemy);
  if (_downEnemyWLPer > 0) enemy.Call_DeBuff_DownDamage(_downEnemyWLPer, _downDuration * longer);
  execute(enemy);
  // An enemy that is already silent is passed over, so neither the silence nor its text is started
  // again. This duration is not stretched by `longer`.
  if (_devBuffToB_raoLuanZZ > 0 && !enemy.silent) {
    enemy.Call_DeBuff_Silent(_devBuffToB_raoLuanZZ);
    if (TextBloodManager::me) {
      TextBloodManager::me->DebuffTextAni(LG::St("L_chenmo"), enemy.object().position());
    }
  }
  if (debuff_syncope_Per > 0 && chance().unit() <= 1 - 100 * debuff_syncope_Per * (1 - enemy.hpShare())) {
    stun(enemy, debuff_syncope_duration, debuff_syncope_duration * longer);
  }
  for (const bool layers : {true, false}) {
    if (layers ? !corrosionTrue_canLayer : !corrosionTrue_noLayer) continue;
    enemy.Call_DeBuff_Corrosion(debuff_corrosion_per, _allDamage, debuff_corrosion_Duration * longer, layers);
  }
  if (debuff_obtuse_per > 0) enemy.Call_DeBuff_Obtuse(debuff_obtuse_per, _talentBuff_LianDaiSf * longer);
  weaken(enemy, longer);
  seed(enemy, longer);
  stop(enemy, longer);
  // The value of _devBuffToB_XueCao serves as a switch here; the damage is a fixed 30% of
  // GetAllDamage(), and the 3 seconds are not stretched.
  if (_devBuffToB_XueCao > 0) enemy.Call_DeBuff_TimeSetDamage(tankAI->GetAllDamage() * 0.3f, 3);
}

// _slowPercent is the share of speed that is left: 1 or more does nothing, exactly kFreeze holds
// the enemy, 0 stuns it, and other values slow it. The comparison with kFreeze is exact, so a
// value merely close to it is treated as a slow.
void BulletAI::slowOrFreeze(EnemyAI& enemy, float longer) {
  if (_slowPercent >= 1) return;
  const float duration = _slowTime * longer;
  if (_slowPercent == kFreeze) {
    // The explosion is armed before the hold begins, because it goes off when a freeze ends.
    if (_frezzLianHuanFuShiDmg > 0) {
      enemy.Call_Debuff_LianHuanBaoSet(tankAI->_damageYS * 0.4f, _frezzLianHuanFuShiDmg, _allDamage);
    }
    return enemy.SetSlow(kFreeze, duration, true);
  }
  if (_slowPercent == 0) return stun(enemy, duration, duration);
  enemy.SetSlow(_slowPercent, duration, false);
  // Weakening comes with a plain slow that leaves more than 0.02 of the speed; holds and stuns
  // have returned by now.
  if (_talentBuff_XuRuo > 0 && _slowPercent > 0.02f)
    enemy.Call_DeBuff_DownDamage(_talentBuff_XuRuo, duration);
}

// `duration` is how long the enemy stands still, `hurts` how long the talent's damage lasts. They
// are separate because a caller may stretch one without the other.
void BulletAI::stun(EnemyAI& enemy, float duration, float hurts) {
  enemy.SetSlow(0, duration, false);
  if (_talentBuff_CiGu > 0) enemy.Call_DeBuff_TimeSetDamage(tankAI->GetAllDamage() * _talentBuff_CiGu, hurts);
}

// The three displacements are tested independently, and each calls spread(). A shot that both
// throws and pushes back therefore asks for the corrosion twice.
void BulletAI::displace(EnemyAI& enemy) {
  const auto spread = [&] {
    if (_talentBuff_ChuanBoGL > 0)
      enemy.Call_DeBuff_Corrosion(_talentBuff_ChuanBoGL, _allDamage, 2.4f, false);
  };
  if (flyTrue) {
    enemy.SetFlying();
    spread();
  }
  if (jituiTrue) {
    enemy.Call_JituiAtk(tankAI->object(), buff_jituiStunTime, 2.5f);
    spread();
  }
  if (debuff_chuansong) {
    enemy.Call_DeBuff_ChuanSong();
    spread();
  }
}

void BulletAI::execute(EnemyAI& enemy) {
  if (thunderTrue) enemy.DeBuff_Thunder(_thunderFloat, _allDamage);
  // At or below the hit point limit the kill takes no roll of its own: kForCertain goes in where
  // thunder passes _thunderFloat as its chance.
  if (_buff_sunsha_Per > 0 && enemy.hpShare() <= _buff_sunsha_deadLine)
    enemy.DeBuff_Thunder(kForCertain, _allDamage);
  if (_talentBuff_JiSui > 0 && enemy.freezStart && chance().unit() <= _talentBuff_JiSui) {
    enemy.DeBuff_Thunder(kForCertain, _allDamage);
    enemy.CreatEffect("EF_hit_IceThunder", 2, enemy.object().position());
  }
}

void BulletAI::weaken(EnemyAI& enemy, float longer) {
  if (debuff_downDefenWL_Per > 0) {
    enemy.Call_DeBuff_DownDefenWL(debuff_downDefenWL_Per, debuff_downDefenWL_Duration * longer,
                                  "debuff_downDefenWL");
  }
  // The odds are fixed at 20%; the talent's value is the strength of the effect. At 0.1 it lowers
  // the defence by 0.1, or by 0.2 if the shooter's job is sheJu.
  if (_talentBuff_PoJiaF1 > 0 && chance().unit() < 0.2f) {
    const bool isSniper = tankAI->myjob == Job::sheJu;
    enemy.Call_DeBuff_DownDefenWL(_talentBuff_PoJiaF1 * (isSniper ? 2 : 1), 8.4f * longer, "PoJia");
  }
  if (debuff_downDefenYS_Per > 0) {
    enemy.Call_DeBuff_DownDefenYS(debuff_downDefenYS_Per, debuff_downDefenYS_Duration * longer,
                                  "debuff_downDefenYS");
  }
  if (debuff_lingGMark_Duration > 0) enemy.Call_DeBuff_LingGuang(debuff_lingGMark_Duration * longer);
  if (debuff_loseEye_Per > 0) enemy.Call_DeBuff_LoseEye(debuff_loseEye_Per, debuff_loseEye_Dron * longer);
}

void BulletAI::seed(EnemyAI& enemy, float longer) {
  // F1 is the odds and F2 the damage factor: with 0.2 and 1.5, an _allDamage of 100 gives a one in
  // five chance of a 150 blast. The second argument of BoomMe() is a range, so `longer` widens the
  // blast here instead of lengthening a time.
  if (_devBuff_MaiChongF1 > 0 && chance().unit() < _devBuff_MaiChongF1) {
    enemy.BoomMe(_allDamage * _devBuff_MaiChongF2, 3.5f * longer, "EF_hit_MaiChong");
  }
  if (_talentBuff_KaiTangYJ > 0) {
    enemy.Call_DeBuff_KaiTangYJ(_talentBuff_KaiTangYJ * _damageGo_zhenshi, 12 * longer);
  }
  if (buff_PaoZiYJ_Per > 0) {
    enemy.Call_DeBuff_PaoZiYJ(buff_PaoZiYJ_Per * _allDamage, 8 * longer, buff_PaoZiYJ_oneDmgUp,
                              buff_PaoZiYJ_MaxPer);
  }
}

void BulletAI::stop(EnemyAI& enemy, float longer) {
  // Meant for an enemy that is still walking: one that attacks or has been stopped is left out.
  if (_talentBuff_ShenTouDJ > 0 && !enemy.startAttack && !enemy.stopMove) {
    enemy.Call_DeBuff_DownDefenYS(_talentBuff_ShenTouDJ, 6 * longer, "ShenTou");
  }
  // Turns an existing slow into a hold; an enemy that isn't slowed is not held by this, even when
  // the roll succeeds.
  if (byInterval(*tankAI, _talentBuff_ShuangYZ) && enemy.slowStart())
    enemy.SetSlow(kFreeze, 2.4f * longer, true);
  const bool isTwinOrLauncher = tankAI->_weaTypeID == kTwinGuns || tankAI->_weaTypeID == kLauncher;
  if (!isTwinOrLauncher && byInterval(*tankAI, _talentBuff_JingZhunZJ)) {
    // The stun grows with the unit's radius: a _radiusSave of 4 and a `longer` of 1.5 give 3
    // seconds. It is already stretched, so the same value serves for both the stun and its damage.
    const float duration = longer * tankAI->_radiusSave * 0.5f;
    stun(enemy, duration, duration);
  }
}

}  // namespace game
