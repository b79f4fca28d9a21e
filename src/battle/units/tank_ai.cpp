// How a unit enters the field and lives there.
#include "battle/units/tank_ai.h"

#include <utility>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/field/ty_mode_data_manager.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/ui_hp_slider.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "engine/base/log.h"
#include "engine/scene/pools.h"

namespace game {

// Carries a unit from being built to being withdrawn. started() sets up weapon, clips and class
// bonuses once and ends in ResetTank(), which restores hit points, bar and enemy places.
// Afterwards physicsStep() drives everything: sensing radius, attack or healing, skill timers,
// recovery and a summon's lifetime. withdraw() undoes the ties to the field but keeps the object,
// and b_iAmBackTank then stops physicsStep() for the player's units.
BEHAVIOUR(TankAI) {
  FIELD(model);
  FIELD(hpPosition);
  FIELD(bulletStartPositon);
  FIELD(readyEfPosition);
  FIELD(maHandPoint);
  FIELD(offHandPoint);
  FIELD(enemyPoint);
  FIELD(selfEffect).optional();
  FIELD(_scalePer);
  FIELD(tankTalkAudio).optional();
  FIELD(readyHitAudio).optional();
  FIELD(skillTallkAudio).optional();
  FIELD(b_useMyAnimator);
  FIELD(timerPannel).optional();
  ACTION(Atk);
  ACTION(TriggerSkill);
  ACTION(SkillAniEnd);
}

namespace {

// Seconds after it was placed
constexpr float kSenses = 0.55f, kFirstSkill = 0.8f;
// Shorter than kSenses, so the class bonuses are in place before a new unit senses its first
// enemy.
constexpr float kClassBonuses = 0.5f;

constexpr float kRecoverPeriod = 3;  ///< seconds

}  // namespace

void TankAI::started() {
  GetSetBullet();
  AWGetSkillTriggerData();
  animator = model->get<Animator>();
  range->setEnabled(false);
  if (!maHandPoint) return log::error(object().name() + "的maHandPoint是空的,取消角色创建");
  GetSetMyWeaponAndAnimator();
  b_isAt = TansferIsAt();
  b_isBt = TansferIsBt();
  later(kClassBonuses, [this] { AwakeGetBuff(); });
  // The timer starts with a raw interval already on it, so the first attack need not wait for a
  // whole one.
  _timer = _ratetime;
  if (targetLong) _lookTimeMax = 0.1f;
  // Has to come before ResetTank(), which puts the places back from the positions saved here.
  AWSaveEnmeyPointV3();
  if (const Ref<Model> look = model->get<Model>()) {
    saveOutLineColor = look->outlineColor;
    _toonWidth = look->outlineWidth;
  }
  ResetTank();
  if (!myHeadBtn) return;
  myHeadBtn->ResetCost(_popCost, b_downCost);
  myHeadBtn->tankAI = *this;
}

void TankAI::ResetTank() {
  if (selfEffect) selfEffect->setActive(false);
  StartIdle(kSenses);
  _roleChatMinHpCount = 0;
  TextAniOneceList.clear();
  _hp = _lastTriSkillHP = _allhp;
  ResetHpSlider();
  RebackEnmeyPoints();
  if (!firstCreat) PlayJunmIn();
  firstCreat = false;
  later(kFirstSkill, [this] { ActiveInBattleSkill(); });
  happened(Moment::Placed);
  LookAtTarget(Ways::to(myMapCube->iAmEbase).monsterCreatPoint);
}

void TankAI::StartIdle(float time) {
  later(time, [this] { range->setEnabled(true); });
}

// The second bar has two uses. For a skill's charge it starts at 0 and fills; for a summon without
// such a skill it starts at 1 and physicsStep() empties it: with a life of 20 seconds it stands at
// 0.75 after 5. A withdrawn unit gets no new bar.
void TankAI::ResetHpSlider() {
  if (!hpSlider && !IAmBackTank()) {
    showHpSlider(GameManager::gameManager->hpSlider_My, myMapCube->iAmEbase);
  }
  if (!hpSlider) return;
  Object& bar = hpSlider->object();
  bar.setFirstSibling();  // later ones are drawn over it
  zsSlider = bar.get<UI_HpSlider>()->zsSlider;
  zsSlider->object().setActive(zsSlider_tID != 0 || iAmSumon);
  zsSlider->set(zsSlider_tID != 0 ? 0 : 1);
  zsSlider->fillColor = kCharging;
  showLayers();
  showHp();
  HPColorToBack();
}

void TankAI::withdraw() {
  endHold();
  SneakMe(false);
  SetGroupSkill({});
  RemoveMeFromEnemy();
  hideHpSlider();
  DestroyPoolObject();
  // The exchange also clears the member: CallHuanDasn() takes no new ring while one is still noted
  // there.
  world().pools().giveBack(std::exchange(reloadRing_, nullptr));
  b_iAmBackTank = true;
}

// Units of an opposing base never count as waiting, even when the flag is set.
bool TankAI::IAmBackTank() const {
  return b_iAmBackTank && !myMapCube->iAmEbase;
}

bool TankAI::PlaceInGround() const {
  return myMapCube->isGround();
}

std::string TankAI::TansferLv() const {
  const auto& changes =
      myMapCube->iAmEbase ? TYMode_DataManager::me->dic_ChKey_tansfer : RosterState::me->dic_ChKey_tansfer;
  const std::string* const mine = changes.find(chKey);
  return mine ? *mine : std::string();
}

void TankAI::frame() {
  HPSliderMoveMe();  // also of those who were placed while somebody reads
}

void TankAI::physicsStep() {
  if (RunState::gamePause || IAmBackTank()) return;
  // Set anew each step because _upRangeP can change: a radius of 2 with a gain of 0.25 senses up
  // to 2.5.
  range->radius = reach();
  if (atkMeTarget && !atkMeTarget->onField) atkMeTarget = nullptr;
  endBrokenSkill();
  if (sneak) CheckAloneEnemy();
  if (!modelFreeze) {
    // Partners are helped only while no enemy is in range. A frozen unit does neither, yet its
    // skill timers below go on.
    if (enemylist.empty()) {
      UPHealPartner();
    } else {
      LookAtTargetUpdate();
      UPRateTimeToAttack();
      UPTaunt();
    }
  }
  for (SkillSlot& skill : slots) CompareTime(skill);
  if (hpSlider) HPRecover();
  CountDownHuanDan();
  if (iAmSumon && _sumonLife > 0) {
    _sumonTime += gameClock().delta();
    if (hpSlider) zsSlider->set(1 - _sumonTime / _sumonLife);
  }
  happened(Moment::Step);
}

void TankAI::endBrokenSkill() {
  constexpr float kLongest = 6;  ///< seconds; no clip takes so long
  // Counts only while a clip runs unfrozen. A freeze sets it back to 0, so the whole limit applies
  // again afterwards.
  skillPassed_ = skillTime && !modelFreeze ? skillPassed_ + gameClock().delta() : 0;
  if (skillPassed_ > kLongest) SkillAniEnd();
}

// Heals once every kRecoverPeriod. The talent's part counts only without enemies, and a negative
// one is ignored: with 4 from _hpRecover and 6 from the talent it gains 10 when alone and 4 in a
// fight.
void TankAI::HPRecover() {
  if (_hp >= _allhp) return;
  _recoverTime += gameClock().delta();
  if (_recoverTime < kRecoverPeriod) return;
  _recoverTime = 0;
  // The last step may go beyond what it has at most.
  _hp += _hpRecover + (enemylist.empty() ? std::max(_talentBuff_hpRecover, 0.f) : 0.f);
  showHp();
  HPColorToBack();
}

// ---- What its hero and place add

void TankAI::AwakeGetBuff() {
  constexpr int kBlocker = 28, kFastShot = 23;
  if (!b_isAt) return;
  // Adds to the damage gain, so it must run once for each unit; that is why started() calls it and
  // ResetTank() doesn't. A block of 0.1 with a gain of 0.05 gives 0.18.
  if (_myLine == kBlocker) _upDamageP += (_block + _upBlockP) * 1.2f;
  UnitEffect* const warmUp = ownEffects.find(speedShotTrue);
  if (_myLine == kFastShot && warmUp) warmUp->value2 = TansferIs("At1") ? -4 : TansferIs("At2") ? -3 : -2;
}

void TankAI::AWSaveEnmeyPointV3() {
  // Local positions stay right wherever the unit is placed next.
  for (int i = 0; i < enemyPoint->childCount(); ++i) {
    const Ref<Object> place = enemyPoint->child(i);
    dic_enemyPoint[place] = place->localPosition();
  }
}

void TankAI::RebackEnmeyPoints() {
  for (const auto& [place, where] : dic_enemyPoint) place->setLocalPosition(where);
}

}  // namespace game
