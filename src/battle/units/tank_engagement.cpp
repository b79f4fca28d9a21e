// How a unit faces its enemies and holds them, and how healers look after their partners.
#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"

namespace game {

namespace {

constexpr float kTauntPeriod = 1.5f;  ///< seconds
constexpr float kTauntRange = 7;

}  // namespace

void TankAI::LookAtTargetUpdate() {
  _lookTime += gameClock().delta();
  if (_lookTime <= _lookTimeMax) return;
  _lookTime = 0;
  // A unit that targets itself has no direction to turn to, so it falls back to NorMomalLook().
  const bool aims = oneTarget && oneTarget->NoOnBoxCollider() && oneTarget != Ref<Fighter>(*this);
  if (!targetLong && (!aims || weaAtkMode == AttackMode::inLine)) return NorMomalLook();
  Ref<Fighter> target = oneTarget;
  if (targetLong) target = atkMeTarget ? Ref<Fighter>(atkMeTarget) : GetLongDisTarget();
  if (target) LookAtTarget(target->object().position());
}

void TankAI::NorMomalLook() {
  const Ref<EnemyAI>& target = atkMeTarget ? atkMeTarget : enemylist.front();
  if (target) LookAtTarget(target->object().position());
}

// ---- Holding enemies

void TankAI::UPTaunt() {
  _timerTaunt += gameClock().delta();
  if (_timerTaunt <= kTauntPeriod) return;
  _timerTaunt = 0;
  if (PlaceIsCanGround() || HaveFlyMonster()) ToTaunt();
}

// Reacts at once to an enemy that has just come, without waiting for the period in UPTaunt(). The
// enemy must already be in enemylist, as ToTaunt() walks that list.
void TankAI::FirstTaunt(const EnemyAI& enemy) {
  if (PlaceIsCanGround() || enemy.runMode == RunMode::Fly) ToTaunt();
}

void TankAI::ToTaunt() {
  const bool onGround = PlaceInGround();
  attackMeCountIsMax = AttackMeCountMax();
  for (const Ref<EnemyAI>& enemy : enemylist) {
    if (attackMeCountIsMax) return;
    // An enemy with an empty listTank is passed over; this unit only joins those that already have
    // an entry there.
    if (!enemy || !enemy->alive() || !enemy->listTank.empty()) continue;
    const RunMode mode = enemy->runMode;
    // On the ground, flyers need flyKiler or tauntFly; elsewhere, only RunMode::Ground is left
    // out.
    const bool fits = onGround ? mode != RunMode::Fly || flyKiler || tauntFly : mode != RunMode::Ground;
    if (!fits || !InMyDir(*enemy, std::min(_radiusSave, kTauntRange))) continue;
    enemy->listTank.push_back(*this);
    // Counted again after each addition, so the loop stops as soon as the places are full.
    attackMeCountIsMax = AttackMeCountMax();
  }
}

bool TankAI::AttackMeCountMax() const {
  // With _attackMeCount 3 but two places below enemyPoint, the limit is 2.
  return AttackMeCount() >= std::min(_attackMeCount, enemyPoint->childCount());  // each needs a place
}

// Counts enemies, not entries: one that lists this unit twice still counts once.
int TankAI::AttackMeCount() const {
  return int(std::ranges::count_if(enemylist, [this](const Ref<EnemyAI>& enemy) {
    return enemy &&
           std::ranges::any_of(enemy->listTank, [this](const auto& unit) { return unit.get() == this; });
  }));
}

// Reaches only enemies still in enemylist, so it has to run before that list is emptied.
void TankAI::RemoveMeFromEnemy() {
  for (const Ref<EnemyAI>& enemy : enemylist) {
    if (enemy) std::erase(enemy->listTank, Ref<TankAI>(*this));
  }
}

// ---- Healers

bool TankAI::IAmZhiLiao() {
  // For a healer that is not timed, the question has a side effect: it turns the unit towards its
  // weakest partner.
  return isTimedHealer() || (isHealer() && LookAtPartnerTank());
}

bool TankAI::LookAtPartnerTank() {
  const Ref<TankAI> weakest = weakestPartner();
  if (!weakest || weakest->hpShare() >= 1) return false;
  LookAtTarget(weakest->object().position());
  return true;
}

void TankAI::HealCheckMyPartnerIsDead() {
  // Waits until no enemy is in range. From then on targetlist() hands out tankList unfiltered, so
  // partners that are gone must not stay in it.
  if (!isHealer() || !enemylist.empty()) return;
  std::erase_if(tankList, [](const Ref<TankAI>& unit) { return !unit || unit->IAmBackTank(); });
}

}  // namespace game
