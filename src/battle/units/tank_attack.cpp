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

// Turns elapsed time into attacks. When the timer reaches the interval, Fire() picks a counted
// skill, a rolled one or a plain attack and starts its clip; the clip then calls Atk() or
// TriggerSkill(), where the shot really leaves. A plain shot advances the counted skills and may
// begin a reload. _timer, _timerSave, skillTime and countIsMaxCallSkill tie these steps together:
// whoever sets skillTime or holds the timer relies on a later step to release it.
constexpr float kSlowest = -0.9f;  ///< share of attack speed that can be lost

/// Drops who is gone. The others keep their order.
template <class T>
void dropGone(std::vector<Ref<T>>& list) {
  std::erase_if(list, [](const Ref<T>& entry) { return !entry; });
}

}  // namespace

float TankAI::RateTimeFormula() const {
  return GetRateTime(_weaTypeID, _ratetime, _upRatetimeP);
}

float TankAI::NextAtkTime() const {
  // A tenth longer than the interval, so that an effect renewed by each attack doesn't lapse in
  // between: 2 seconds give 2.2.
  return RateTimeFormula() * 1.1f;
}

void TankAI::UPRateTimeToAttack() {
  _timer += gameClock().delta();
  if (_timer >= RateTimeFormula()) Fire();
}

// Has a timer of its own, since _timer stands still without enemies. Each interval counts like an
// attack for the counted skills; once one is ready, the next interval fires it.
void TankAI::UPHealPartner() {
  if (b_iAmBackTank || !IAmZhiLiao()) return;
  _timerCount += gameClock().delta();
  if (_timerCount <= RateTimeFormula()) return;
  _timerCount = 0;
  if (countIsMaxCallSkill)
    Fire();
  else
    StartCounting();
}

// A negative chance takes back exactly what the same positive one gave, on either path.
void TankAI::gainCrit(float chance) {
  if (neverCritical())
    _upDamageP += chance * 100 * buff_critToDamage_Per;
  else
    _crit += chance;
}

float TankAI::RateTimeChange() const {
  // Half of the speed gain shortens the clips: +0.4 gives 0.8, so Fire() plays them at 1.25 times
  // the speed. Losses stop at kSlowest, which gives 1.45, and from +1.5 on the factor stays at
  // 0.25.
  return std::max(1 - 0.5f * std::max(_upRatetimeP, kSlowest), 0.25f);
}

void TankAI::takeCountedSkill() {
  countIsMaxCallSkill = false;
  ZsSliderCount(-1, 1);
}

void TankAI::Fire() {
  if (modelFreeze) return;
  // Emptied before the checks below, so a failed attempt also waits a whole interval. The old
  // value is kept for _timerSave.
  const float passed = std::exchange(_timer, 0.f);
  if (RunState::gamePause || CheckListError() || skillTime) return;
  // Noted before the roll, which may write another skill into re_triggerID.
  const int due = countIsMaxCallSkill ? re_triggerID : 0;
  const bool wonRoll = CallSkillAndID();
  if (due != 0 && wonRoll) putOff(due);
  animator->speed = 1 / RateTimeChange();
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

// IDs start at 1, so skill 3 is in slots[2]. A skill that isn't counted takes its ID back and
// keeps the flag, so Fire() starts it instead of the one rolled. A counted one is left full with
// the flag cleared, and the rolled one goes first.
void TankAI::putOff(int due) {
  SkillSlot& skill = slots[std::size_t(due) - 1];
  if (skill.atkCMax == SkillSlot::kNotCounted) {
    re_triggerID = due;  // what wounds call for can't wait
  } else {
    skill.atkCout = skill.atkCMax;
    countIsMaxCallSkill = false;
  }
}

void TankAI::startAttack() {
  happened(Moment::AttackBegins);
  ++myUpDmgCount;
  if (!onlyCasts()) play(sAtk);
}

void TankAI::startSkill() {
  Play_SkillAudio();
  Play_SkillName();
  // Returns before skillTime is set: without a clip there is no clip end to clear it.
  if (slotOf(re_triggerID).data.noAni) return NoAnitTriggerSkill();
  play(sSkill);
  skillTime = true;
}

void TankAI::TriggerSkill() {
  // One that came due meanwhile is the ready one now, and takes the place of the other.
  if (countIsMaxCallSkill) takeCountedSkill();
  if (IAmBackTank() || CheckListError() || EnemyHpIsZero()) {
    // Fire() does nothing while skillTime is set, so a skill that finds no target has to clear it
    // here.
    skillTime = false;
    return;
  }
  // Keeps plain attacks away until endSkill() puts the saved time back.
  _timer = kHeld;
  SetOneBullet(slotOf(re_triggerID));
  Atk(re_triggerID);
  if (myjob != Job::zhiYi) attaking = false;
}

void TankAI::SkillAniEnd() {
  animator->resetTrigger(sSkill);
  EndNextToIdle();
  happened(Moment::SkillOver);
}

void TankAI::endSkill() {
  skillTime = false;
  // What had passed before the skill is given back, so the plain attack that it displaced follows
  // soon. With that effect a whole interval has to pass first.
  _timer = ownEffects.has(b_enemyCouUpSkillPer) ? 0 : _timerSave;
}

void TankAI::Atk(int triggerID) {
  if (modelFreeze || IAmBackTank() || CheckListError() || EnemyHpIsZero()) return;
  // A counted skill came due while the plain clip was running: it takes the place of this shot.
  if (countIsMaxCallSkill && !skillTime) return Fire();
  if (triggerID != 0) return shootSkill(triggerID);
  if (IsAtkAlwaysAtk()) {
    SetAtkAlwaysAtk();
  } else {
    b_damageWL = _damageWL;
    b_damageYS = _damageYS;
    SetTargetAndShoot(0, ShotKind::Plain);
  }
  attaking = false;
  CallRoleChat(RoleChatTrigger::AtkStart);
  StartCounting();
  SetAtkBuff();
  happened(Moment::AttackLeft);
  // Comes after StartCounting(), so that a skill filled by this very attack is noticed and goes
  // before the reload.
  StartReloadBullet();
}

void TankAI::shootSkill(int triggerID) {
  const TriggerIs kind = slotOf(triggerID).data.triggerIs;
  // These two kinds go out with plain attacks, in SetAtkAlwaysAtk() and SetAtkBuff(), so they send
  // nothing here.
  if (kind != TriggerIs::attackingAlwaysBuff && kind != TriggerIs::attackingAlwaysAtk) {
    SetTargetAndShoot(triggerID, ShotKind::Skill);
    BackAtt();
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
    // Still judged by the list chosen at the start: if all enemies turn out to be gone, partners
    // count only from the next call on.
    if (aimsAtEnemies ? !enemylist.empty() : !tankList.empty() || onlyCasts() || isTimedHealer())
      return false;
  }
  ResetTriggerAll();
  ToReady();
  return true;
}

bool TankAI::EnemyHpIsZero() {
  // Needs CheckListError() just before it, which makes sure that the front entry of a list with
  // enemies exists.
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
  // Clears older triggers, so that no other clip is still waiting, and also saveActionName, which
  // is therefore set last.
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
  // With twin guns and an enemy near, the next attack clip follows directly, without an idle one
  // between.
  play(_weaTypeID == kTwinGuns && B_HaveEnemyInMyRange() ? sAtk : sIdle);
  endSkill();
}

// ---- Skills that come with plain attacks

void TankAI::StartCounting() {
  for (SkillSlot& skill : slots) CompareCount(skill);
}

namespace {

bool replacesShots(const SkillSlot& slot) {
  return slot.data.triggerIs == TriggerIs::attackingAlwaysAtk;
}

}  // namespace

bool TankAI::IsAtkAlwaysAtk() const {
  return std::ranges::any_of(slots, replacesShots);
}

void TankAI::SetAtkAlwaysAtk() {
  // Call only when IsAtkAlwaysAtk() is true, since the search result is used unchecked. With
  // several such skills the first slot wins.
  shootSlot(*std::ranges::find_if(slots, replacesShots), ShotKind::Plain);
}

void TankAI::SetAtkBuff() {
  for (const SkillSlot& slot : slots) {
    if (slot.data.triggerIs == TriggerIs::attackingAlwaysBuff) shootSlot(slot, ShotKind::Extra);
  }
}

void TankAI::shootSlot(const SkillSlot& slot, ShotKind kind) {
  SetOneBullet(slot);
  SetTargetAndShoot(triggerIDOf(slot), kind);
  BackAtt();
}

void TankAI::SetOneBullet(const SkillSlot& slot) {
  // Damage starts from zero so that nothing of the shot before remains in this one.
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
  const bool isSkillFirst = skillTime || countIsMaxCallSkill;
  // Five attacks pass and the sixth begins the reload. If a skill is running or due, the count
  // stays above the limit and a later attack tries again.
  if (!reloadBullet || ++shootCount <= kMagazine || isSkillFirst) return;
  shootCount = 0;
  start(ReloadBullet());
}

Routine TankAI::ReloadBullet() {
  _timer = kHeld;
  CallHuanDasn();
  // Each pass takes 0.8 + 0.2 seconds, so a duration of 3 makes three passes; 2.5 makes three as
  // well.
  for (float passed = 0; passed < buff_reloadBullet_Duration; ++passed) {
    countIsMaxCallSkill = false;
    if (!skillTime) play("Ready");  // the clip of a timed skill goes on
    co_await seconds(0.8f);
    if (!skillTime) play(sIdle);
    co_await seconds(0.2f);
  }
  world().pools().giveBack(std::exchange(reloadRing_, nullptr));
  // After a freeze or a skill it goes on from what was saved.
  _timer = _timerSave = GetRateTime(_weaTypeID, _ratetime, 0) / 2;
}

void TankAI::CallHuanDasn() {
  if (reloadRing_ || !timerPannel || !TextBloodManager::me || IAmBackTank()) return;
  reloadTime_ = 0;
  reloadRing_ =
      world().pools().take("battlePool", timerPannel, Canvas::kOrigin, TextBloodManager::me->textAniBox);
  // Places the ring at once; otherwise it would show at the canvas origin until the next step.
  CountDownHuanDan();
}

void TankAI::CountDownHuanDan() {
  if (!reloadRing_) return;
  reloadTime_ += gameClock().delta();
  reloadRing_->get<Image>()->fill = std::min(reloadTime_ / buff_reloadBullet_Duration, 1.f);
  const Vec2 over = GameManager::gameManager->mainCamera->worldToScreen(hpPosition->position());
  reloadRing_->setAnchoredPosition(over + Vec2(5, 23));  // the camera may move
}

}  // namespace game
