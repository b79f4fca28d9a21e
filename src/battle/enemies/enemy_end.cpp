// How an enemy leaves the field: killed, or arrived at the base.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/enemy_open_ebase.h"
#include "battle/enemies/routes.h"
#include "battle/field/dashboard.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/home_ebase.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "data/battle_layout.h"
#include "data/state/run_state.h"
#include "engine/anim/tween.h"
#include "engine/base/random.h"
#include "engine/scene/pools.h"
#include "rules/battle_economy.h"
#include "ui/audio_control.h"

namespace game {

namespace {

// Takes an enemy off the field by one of two ways. Dead pays the reward, credits the killer and
// plays the death; DeadInHome hurts the base instead. Both lower the count of living enemies once
// and go through leaveField, which cuts the ties to units, bar and routines. DeadEndIE then sinks
// the body and returns it to the pool.
constexpr float kLies = 2, kSinks = 2, kWaits = 4;       ///< seconds from its end to the pool
constexpr float kKnockAfter = 0.03f, kKnockTime = 0.2f;  ///< seconds

}  // namespace

// DeadSkillToMe has to come after leaveField, so that the enemy's own explosion cannot strike it
// again.
void EnemyAI::Dead(const Ref<TankAI>& killer) {
  payRewards();
  DeadSetTankSkill(killer);
  GameManager::gameManager->CallRangeEnemyDeadBuff(*this);
  DeadSetEnemyLife();
  leaveField();
  DeadSetAction(killer);
  Play_Audio(deadAudio);
  if (RunState::battleMode == kTwoBases && _nameMark == Mark::None) DeadSet_TYMode();
  DeadSkillToMe();
}

// With one base only gold is paid. With two, ore is paid as well, and iAmEbase decides which
// side's manager receives both; an enemy marked Killed brings nothing.
void EnemyAI::payRewards() {
  GameManager& battle = *GameManager::gameManager;
  const int gold = killGold(GameManager::_upGoldGet, _waveGold, _giveGold);
  if (RunState::battleMode == kTwoBases) {
    if (_nameMark == Mark::Killed) return;  // it was paid for
    if (iAmEbase) {
      TYModeManager::me->ChangeGold(false, gold);
      TYModeManager::me->OreChange(false, _giveOre);
      return;
    }
    battle.OreChange(false, _giveOre);
  }
  battle.GoldChange(false, gold);
  if (gold > 0) GetGoldAction(gold);
}

void EnemyAI::GetGoldAction(int gold) {
  if (AudioControl::me) AudioControl::me->GoGUIAudio("getCoins");
  if (TextBloodManager::me) {
    TextBloodManager::me->TextAni("+" + std::to_string(gold), model->position(), BattleMoney::colorGold,
                                  "TalentAction", 2);
  }
}

void EnemyAI::DeadSetTankSkill(const Ref<TankAI>& killer) {
  if (!killer) return;
  Dashboard::SaveStatData_Kill(killer);
  if (!killer->fashiKiler) killer->ToTaunt();
  killer->happened(Moment::Killed);
}

void EnemyAI::DeadSetAction(const Ref<TankAI>& killer) {
  animator->speed = 1;
  if (killer) LookAtTarget(killer->object().position());
  // Without a killer this job stands in, which leads to the plain death with no knock back.
  const Job job = killer ? killer->myjob : Job::zhanDun;
  const bool blownUp = job == Job::teHuo || job == Job::teBing;
  animator->setTrigger(blownUp ? "DeadBoom" : "Dead");
  if (job == Job::sheJu) JiTui_Big();
  if (job == Job::sheQiang && chance().unit() < 0.5f) JiTui_Small();
}

void EnemyAI::JiTui(float distance) {
  later(kKnockAfter, [this, distance] {
    const Vec3 to = BattleQueries::GetBehindV3(*model, {}, distance);
    tweenLocalPosition(*model, {to.x, 0, to.z}, kKnockTime);  // it may have been in the air
  });
}

// Sends a fallen enemy out once more on the opposite side. Copying into EnemyInput keeps the
// starting values and drops the state of this fight. The Killed mark stops a second reward and a
// third appearance. The choice of side reads this enemy's own iAmEbase, not the one cleared in the
// copy.
void EnemyAI::DeadSet_TYMode() {
  EnemyInput again = *this;
  again._nameMark = Mark::Killed;
  again._waveGold = again._index = 0;
  again.iAmEbase = false;
  iAmEbase ? EnemyOpen::me->GetWayPointSet(_dataLine, again, Ways::kAnyRoute)
           : EnemyOpenEBase::me->GetWayPointSet(_dataLine, again, Ways::kAnyRoute);
}

void EnemyAI::DeadSkillToMe() {
  if (_kaiTYJDamage > 0) BoomMe(_kaiTYJDamage, 3, "EF_hit_zzKaiTangS");
  if (_paoziYJDamage > 0) BoomMe(_paoziYJDamage, 5, "EF_hit_lianJinPaoZi");
}

// Pays no gold and credits nobody, and with two bases the enemy is not sent out again.
void EnemyAI::DeadInHome() {
  leaveField();
  DeadInHomeSetEnemyLife();
}

void EnemyAI::DeadInHomeSetEnemyLife() {
  DeadSetEnemyLife();
  if (iAmEbase) return Home_EBase::me->SetDamage(1);
  ++Home::me->gotThrough[_dataLine];
  Home::me->SetDamage(1);
}

void EnemyAI::DeadSetEnemyLife() {
  // Each side has its own count, so every departure must pass here exactly once.
  --(iAmEbase ? EnemyOpenEBase::_enemyLife : EnemyOpen::_enemyLife);
}

void EnemyAI::leaveField() {
  // Lowered first: from here on damage, healing and timed changes are refused.
  onField = false;
  GameManager::dic_enmInsID_routeID.erase(object().instanceId());
  StopMoveAndAtk();
  // Gives back the place beside a unit; otherwise it would stay out of reach for the enemies that
  // follow.
  ResetGetPont();
  listTank.clear();
  object().get<BoxCollider>()->setEnabled(false);
  hideHpSlider();
  DestroyPoolObject();
  // Must precede the start of DeadEndIE below, or the routine that returns the body would be
  // stopped too.
  stopRoutines();
  RestColor();
  // An enemy killed in the air still has to come down. This tween belongs to the model, while the
  // tweens stopped next are those of the object.
  if (flyStart) fall();
  stopTweens(object());  // of areas that pulled it
  start(DeadEndIE());
}

Routine EnemyAI::DeadEndIE() {
  co_await seconds(kLies);
  // Sinks by the height of the bar's anchor, so a taller enemy goes deeper. The sinking takes the
  // first 2 of the 4 seconds waited below, and the body is returned about 6 seconds after the end.
  const float height = hpPosition->localPosition().y;
  tweenLocalPosition(object(), object().localPosition() - Vec3(0, height, 0), kSinks);
  co_await seconds(kWaits);
  world().pools().giveBack(object());
}

}  // namespace game
