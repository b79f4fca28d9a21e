/*
 * Makes an effect on the ground act on the enemies inside it at fixed intervals. SetAreaDamage()
 * has to come first: it copies the unit's numbers and total damage, so later changes to the unit
 * don't reach an area already lying there. Contacts then keep the list of those inside, and
 * physicsStep() advances one shared timer and picks the action by rangeTypeID. A pull also keeps
 * its own list and a delayed release, because its enemies must be set free together at the end.
 */
#include "battle/enemies/effect_set_range_damage.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "engine/anim/tween.h"
#include "rules/damage.h"

namespace game {

BEHAVIOUR(EffectSetRangeDamage) {}

namespace {

constexpr float kFireEvery = 1, kHoldEvery = 0.5f, kPullEvery = 0.3f;  ///< seconds
constexpr float kFirstStun = 0.1f, kStunEvery = 3.1f;
// A hold lasts slightly longer than the 0.5 seconds between two holds, so an enemy that stays
// inside isn't freed in between.
constexpr float kHeld = 0.55f, kStunned = 3;  ///< seconds
constexpr float kPull = 6;                    ///< seconds for the whole of it
constexpr float kOnRoad = 0.1f;               ///< its height, wherever the shot hit

}  // namespace

// An effect without this component is left as it is. The cast requires that this object is part of
// a TankAI.
void Strikes::SetAreaDamage(Object& effect) {
  if (const Ref<EffectSetRangeDamage> area = effect.get<EffectSetRangeDamage>())
    area->SetAreaDamage(static_cast<TankAI&>(*this));
}

void EffectSetRangeDamage::SetAreaDamage(const TankAI& unit) {
  const Vec3 here = object().position();
  object().setPosition({here.x, kOnRoad, here.z});
  unit_ = unit;
  _tankAllDmg = unit.GetAllDamage();
  enemylist.clear();
  list_inforceMove.clear();
  _timeFire = _timeForceDoing = 0;
  // Stops the release of an earlier pull, which would otherwise cut into the new one.
  release_.stop();
}

void EffectSetRangeDamage::contactBegan(const Contact& contact) {
  if (contact.other.isTrigger || contact.other.object().layer != kEnemyLayer) return;
  if (const Ref<EnemyAI> enemy = contact.other.object().get<EnemyAI>()) enemylist.push_back(enemy);
}

void EffectSetRangeDamage::contactEnded(const Contact& contact) {
  std::erase(enemylist, contact.other.object().get<EnemyAI>());
}

void EffectSetRangeDamage::physicsStep() {
  if (enemylist.empty()) return;
  const float passed = gameClock().delta();
  _timeFire += passed;
  // Restarts the timer at `next` and drops what ran over: at 1.02 with a limit of 1 it goes back
  // to 0, not to 0.02.
  const auto isDue = [this](float after, float next = 0) {
    if (_timeFire < after) return false;
    _timeFire = next;
    return true;
  };
  switch (unit_.rangeTypeID) {
    case Fire:
      if (isDue(kFireEvery)) SetDamage();
      break;
    case Hold:
      if (isDue(kHoldEvery)) SetDoNotMove();
      break;
    case Stun:
      // The first stun comes after 0.1 seconds. The timer then restarts at -3, so reaching 0.1
      // again takes 3.1 seconds.
      if (isDue(kFirstStun, kFirstStun - kStunEvery)) SetDoStun();
      break;
    case FireAndHold:
      // One timer drives both actions, so the damage comes every half second here, twice as often
      // as with Fire.
      if (!isDue(kHoldEvery)) break;
      SetDamage();
      SetDoNotMove();
      break;
    case Pull:
      if (isDue(kPullEvery)) SetForceMoveToMe();
      if (release_.running()) _timeForceDoing += passed;
      break;
    default:
      break;
  }
}

void EffectSetRangeDamage::SetDamage() {
  const std::vector<Ref<EnemyAI>> inside = enemylist;  // the dead leave the list
  for (const Ref<EnemyAI>& enemy : inside) {
    const float bonus = bonusBySuffering(*enemy, enemy->hpShare(), unit_);
    // The defence is taken off here because the enemy's SetDamage() expects final damage. With an
    // area damage of 50 and a bonus of 0.2, 60 goes into that reduction.
    enemy->SetDamage(GetCutHuJiaDmg(unit_.debuff_areaDamage * (1 + bonus), enemy->_defenYS), 1, {});
    // A short, weak burn, given just to those not burning yet, so it doesn't interfere with a
    // stronger one.
    if (!enemy->burningStart) enemy->Call_DeBuff_Burning(1, 0.5f, 1, 0, false);
  }
}

void EffectSetRangeDamage::SetDoNotMove() {
  for (const Ref<EnemyAI>& enemy : enemylist) enemy->Call_Debuff_DoNotMove(kHeld);
}

void EffectSetRangeDamage::SetDoStun() {
  const float duration = (unit_._talentBuff_LianDaiSf + 1) * kStunned;
  const std::vector<Ref<EnemyAI>> inside = enemylist;
  for (const Ref<EnemyAI>& enemy : inside) {
    enemy->SetSlow(0, duration, false);
    if (unit_._talentBuff_CiGu > 0) {
      enemy->Call_DeBuff_TimeSetDamage(unit_._talentBuff_CiGu * _tankAllDmg, duration);
    }
  }
}

void EffectSetRangeDamage::SetForceMoveToMe() {
  if (!release_.running()) release_ = later(kPull, [this] { OverForceMove(); });
  for (const Ref<EnemyAI>& enemy : enemylist) {
    if (std::ranges::count(list_inforceMove, enemy)) continue;
    enemy->ToStop();
    // Latecomers get the time that is left: one caught 2 seconds into the pull is moved within 4,
    // so they reach the middle together with the others.
    tweenPosition(enemy->object(), object().position(), std::max(kPull - _timeForceDoing, 0.f));
    TalentSkill_ChuanBoGL(*enemy);
    list_inforceMove.push_back(enemy);
  }
}

void EffectSetRangeDamage::TalentSkill_ChuanBoGL(EnemyAI& enemy) const {
  const float share = unit_._talentBuff_ChuanBoGL;
  // The corrosion is capped at 5% of the hit points the enemy has at this moment: 50 for one with
  // 1000.
  if (share > 0) enemy.Call_DeBuff_Corrosion(share, enemy._hp * 0.05f, 2.4f, false);
}

// Works through the pulled, not those inside, so an enemy that has left the area is released too.
// Clearing the list lets the next pull catch the same enemies again.
void EffectSetRangeDamage::OverForceMove() {
  for (const Ref<EnemyAI>& enemy : list_inforceMove) {
    if (enemy->onField) enemy->CheckHaveAtkTarget();
  }
  list_inforceMove.clear();
  _timeForceDoing = 0;
}

}  // namespace game
