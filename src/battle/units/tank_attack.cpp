// The rhythm of a unit's attacks: when it attacks, with what, and what its clips do.
#include <algorithm>
#include <utility>

#include "battle/enemies/enemy_ai.h"
#include "battle/field/game_manager.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/passives.h"
#include "battle/units/tank_ai.h"
#include "data/records/weapon_types.h"
#include "data/state/run_state.h"
#include "engine/scene/pools.h"
#include "rules/unit_assembly.h"

namespace game {

namespace {

constexpr float kSlowest = -0.9f;  ///< share of attack speed that can be lost

/// A fast game would drop attacks that clips can't follow, so their pace rises less than the clock's.
float fastGame() {
  const float scale = gameClock().timeScale();
  return scale > 2 ? 1 / (scale * 0.7f) : 1;
}

/// Also those that were never set. The others keep their order.
template <class T>
void dropGone(std::vector<Ref<T>>& list) {
  std::erase_if(list, [](const Ref<T>& entry) { return !entry; });
}

}  // namespace

float TankAI::RateTimeFormula() const {
  return attackInterval(_ratetime, _upRatetimeP);
}

float TankAI::NextAtkTime() const {
  return RateTimeFormula() * 1.1f;
}

void TankAI::UPRateTimeToAttack() {
  _timer += gameClock().delta();
  if (_timer >= RateTimeFormula() * fastGame()) Fire();
}

void TankAI::UPHealPartner() {
  if (b_iAmBackTank || !IAmZhiLiao()) return;
  _timerCount += gameClock().delta();
  if (_timerCount <= RateTimeFormula()) return;
  _timerCount = 0;
  countIsMaxCallSkill ? Fire() : StartCounting();
}

float TankAI::clipSpeed() const {
  return 1 / std::max(1 - 0.5f * std::max(_upRatetimeP, kSlowest), 0.25f);
}

void TankAI::takeCountedSkill() {
  countIsMaxCallSkill = false;
  ZsSliderCount(-1, 1);
}

void TankAI::Fire() {
  if (modelFreeze) return;
  const float passed = std::exchange(_timer, 0.f);
  if (RunState::gamePause || CheckListError() || skillTime) return;
  const bool wonRoll = CallSkillAndID();
  animator->speed = clipSpeed();
  attaking = true;
  if (countIsMaxCallSkill) {
    takeCountedSkill();
    _timerSave = passed;
    startSkill();
    Call_Buff_SkillTriCallMine();
  } else if (wonRoll) {
    _timerSave = passed;
    happened(Moment::SkillIsDue);
    startSkill();
    happened(Moment::SkillBegan);
  } else {
    startAttack();
  }
}

void TankAI::startAttack() {
  happened(Moment::AttackBegins);
  ++myUpDmgCount;
  if (!onlyCasts()) play("Atk");
}

void TankAI::startSkill() {
  Play_SkillAudio();
  Play_SkillName();
  if (slotOf(re_triggerID).data.noAni) return NoAnitTriggerSkill();
  play("Skill1");
  skillTime = true;
}

void TankAI::TriggerSkill() {
  // One that came due meanwhile is the ready one now, and takes the place of the other.
  if (countIsMaxCallSkill) takeCountedSkill();
  if (IAmBackTank() || CheckListError() || EnemyHpIsZero()) {
    skillTime = false;
    return;
  }
  _timer = kHeld;
  SetOneBullet(slotOf(re_triggerID));
  Atk(re_triggerID);
  if (receivedTankData.job != Job::zhiYi) attaking = false;
}

void TankAI::SkillAniEnd() {
  animator->resetTrigger("Skill1");
  EndNextToIdle();
  happened(Moment::SkillOver);
}

void TankAI::endSkill() {
  skillTime = false;
  _timer = ownEffects.has(skill(109)) ? 0 : _timerSave;
}

void TankAI::Atk(int triggerID) {
  if (modelFreeze || IAmBackTank() || CheckListError() || EnemyHpIsZero()) return;
  if (countIsMaxCallSkill) return Fire();
  if (triggerID != 0) return shootSkill(triggerID);
  if (!SetAtkAlwaysAtk()) {
    b_damageWL = _damageWL;
    b_damageYS = _damageYS;
    SetTargetAndShoot(0, ShotKind::Plain);
  }
  attaking = false;
  CallRoleChat(RoleChatTrigger::AtkStart);
  StartCounting();
  SetAtkBuff();
  happened(Moment::AttackLeft);
  StartReloadBullet();
}

void TankAI::shootSkill(int triggerID) {
  const TriggerIs kind = slotOf(triggerID).data.triggerIs;
  if (kind != TriggerIs::attackingAlwaysBuff && kind != TriggerIs::attackingAlwaysAtk) {
    SetTargetAndShoot(triggerID, ShotKind::Skill);
    endOneShot();
    if (kind == TriggerIs::timeEvery) {
      happened(Moment::TimedSkillLeft);
      DevBuff_CreatRobotV();
    }
  }
  CallRoleChat(RoleChatTrigger::SkillStart);
}

void TankAI::AgainAtk() {
  TextAniDevice("L_b_lianji");
  _timer = _ratetime;
}

// ---- Whether there is anybody to attack

bool TankAI::CheckListError() {
  HealCheckMyPartnerIsDead();
  const bool aimsAtEnemies = !enemylist.empty();
  if (!aimsAtEnemies && tankList.empty()) {
    if (onlyCasts() || isTimedHealer()) return false;
  } else if (aimsAtEnemies ? bool(enemylist.front()) : bool(tankList.front())) {
    return false;
  } else {
    dropGone(enemylist);
    dropGone(tankList);
    ResetTriggerAll();
    if (aimsAtEnemies ? !enemylist.empty() : !tankList.empty() || onlyCasts() || isTimedHealer())
      return false;
  }
  ResetTriggerAll();
  ToReady();
  return true;
}

bool TankAI::EnemyHpIsZero() {
  if (enemylist.empty() || enemylist.front()->alive()) return false;
  dropGone(enemylist);
  return true;
}

// ---- Clips

void TankAI::ResetTriggerAll() {
  animator->resetAllTriggers();
  saveActionName.clear();
}

void TankAI::play(const std::string& trigger) {
  ResetTriggerAll();
  animator->setTrigger(trigger);
  saveActionName = trigger;
}

void TankAI::ToReady() {
  constexpr int kAlwaysReady[] = {22, 23};
  skillTime = false;
  if (!attaking || std::ranges::count(kAlwaysReady, _myLine)) play("Ready");
}

void TankAI::EndNextToIdle() {
  play(_weaTypeID == kTwinGuns && B_HaveEnemyInMyRange() ? "Atk" : "Idle");
  endSkill();
}

// ---- Skills that come with plain attacks

void TankAI::StartCounting() {
  for (SkillSlot& skill : slots) CompareCount(skill);
}

bool TankAI::SetAtkAlwaysAtk() {
  const auto replaces = [](const SkillSlot& slot) {
    return slot.data.triggerIs == TriggerIs::attackingAlwaysAtk;
  };
  const auto slot = std::ranges::find_if(slots, replaces);
  if (slot == slots.end()) return false;
  shootSlot(*slot, ShotKind::Plain);
  return true;
}

void TankAI::SetAtkBuff() {
  for (const SkillSlot& slot : slots) {
    if (slot.data.triggerIs == TriggerIs::attackingAlwaysBuff) shootSlot(slot, ShotKind::Extra);
  }
}

void TankAI::shootSlot(const SkillSlot& slot, ShotKind kind) {
  SetOneBullet(slot);
  SetTargetAndShoot(triggerIDOf(slot), kind);
  endOneShot();
}

void TankAI::SetOneBullet(const SkillSlot& slot) {
  b_damageWL = b_damageYS = 0;
  const auto& passives = slot.data.passives;
  re_pID1 = passives[0].line;
  re_pID2 = passives[1].line;
  re_pID3 = passives[2].line;
  re_debuffObject = slot.debuffObject;
  re_debuffLife = slot.data.debuff_life;
  const bool isAlwaysOn = slot.data.triggerIs == TriggerIs::always;
  for (const SkillTriggerDataClass::Passive& effect : passives) {
    SwitchPassvie(*this, effect.line, isAlwaysOn ? TimedBuffs::kForever : effect.duration);
  }
}

// ---- Reloading

void TankAI::StartReloadBullet() {
  constexpr int kMagazine = 5;
  if (!reloadBullet || ++shootCount <= kMagazine) return;
  start(ReloadBullet());
}

Routine TankAI::ReloadBullet() {
  _timer = kHeld;
  const Ref<Object> ring = CallHuanDasn();
  for (float passed = 0; passed < buff_reloadBullet_Duration; ++passed) {
    if (ring) ring->get<Image>()->fill = passed / buff_reloadBullet_Duration;
    countIsMaxCallSkill = false;
    play("Ready");
    co_await seconds(0.8f);
    play("Idle");
    co_await seconds(0.2f);
  }
  world().pools().giveBack(ring);
  shootCount = 0;
  _timer = _ratetime / 2;
}

Ref<Object> TankAI::CallHuanDasn() {
  if (!timerPannel || !TextBloodManager::me || IAmBackTank()) return {};
  const Ref<Object> ring =
      world().pools().take("battlePool", timerPannel, Canvas::kOrigin, TextBloodManager::me->textAniBox);
  const Vec2 over = GameManager::gameManager->mainCamera->worldToScreen(hpPosition->position());
  ring->setAnchoredPosition(over + Vec2(5, 23));
  return ring;
}

}  // namespace game
