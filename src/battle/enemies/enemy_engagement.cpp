// How an enemy meets the units beside its way: held by them, enraged by them, or shooting at them from afar.
#include <glm/geometric.hpp>
#include <type_traits>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/battle_queries.h"
#include "battle/units/tank_ai.h"
#include "content/bundle_manager.h"
#include "rules/enemy_in_force.h"
#include "ui/audio_control.h"

namespace game {

namespace {

// Steers an enemy between walking, closing in on a unit and attacking it. turnTo hands it a unit,
// engage moves the state on at each call, MoveToTraget claims a place beside the unit, and
// RateTimeToAttack takes over from there. The flags searchTank, startToEnmPoint and startAttack
// mark the stages, and listTank holds the target. Enemies without a target may look for one on a
// platform or fly into a rage, depending on their run mode and row.
constexpr float kToUnitSpeed = 1.35f;  ///< how much faster it goes up to a unit
constexpr float kAtPlace = 0.32f;      ///< distance at which its place beside the unit is reached
const Vec3 kOutOfReach{5000, 0, 0};

constexpr int kMurkling = 1, kSkitter = 2;  ///< rows of those who rage
constexpr float kRageRange = 5;             ///< times their own sight
constexpr int kMostAttackers = 2;           ///< of a unit on a platform

}  // namespace

template <class Who>
std::vector<Ref<Who>> EnemyAI::GetRangeTarget(float rangeUp) const {
  const Vec3 here = object().position();
  const float range = sight() * rangeUp;
  if constexpr (std::is_same_v<Who, TankAI>) {
    return unitsAround(here, range);
  } else {
    return enemiesAround(here, range);
  }
}
// The template's body is in this file, so other files can link only against the two kinds named
// here.
template std::vector<Ref<TankAI>> EnemyAI::GetRangeTarget(float) const;
template std::vector<Ref<EnemyAI>> EnemyAI::GetRangeTarget(float) const;

void EnemyAI::engage() {
  if (!listTank.empty() && !listTank.front()) listTank.clear();  // removed from the field
  if (listTank.empty()) {
    const bool interrupted =
        startAttack ? !flyStart && !freezStart && !stunStart : !HaveStopDeBuff() && speedOf(*this) > 0;
    // With searchTank down, a halted enemy walks on at once. With it still up, the target was lost
    // midway, and the enemy waits until nothing holds it.
    if (stopMove && (!searchTank || interrupted)) ToMove();
    if (runMode == RunMode::LongGround) LongMonsterCheckRangeAndAtk();
    if (_dataLine == kMurkling || _dataLine == kSkitter) MonsterCheckRangeAndUpSpeed();
  } else if (searchTank) {
    const TankAI& unit = *listTank.front();
    if (runMode == RunMode::LongGround && !unit.PlaceInGround()) {
      // A platform cannot be walked up to, so the enemy fires from where it stands.
      // logdisAtkPlaceTank later makes Fire let go of the target after the shot.
      startAttack = logdisAtkPlaceTank = true;
      searchTank = false;
    } else if (startToEnmPoint) {
      // on its way up to the unit
    } else if (InMyDir(unit, _range)) {
      startToEnmPoint = stopMove = true;
      TauntEffectToMe();
    } else {
      listTank.clear();
    }
  }
  if (startToEnmPoint && !listTank.empty() && dashStart) DashTank();  // one of the two may die of it
  if (startToEnmPoint && !listTank.empty() && MoveToTraget(*listTank.front())) {
    searchTank = startToEnmPoint = false;
    startAttack = true;
  }
  // These stages follow each other within one call, so an enemy that has just reached its place
  // starts counting towards its attack at once. The list is tested anew each time because the
  // stage before may have emptied it.
  if (startAttack && !listTank.empty()) {
    ToStop();
    RateTimeToAttack();
  }
}

void EnemyAI::turnTo(TankAI& unit) {
  // Being given the same unit again must not restart the approach.
  if (!listTank.empty() && listTank.front().get() == &unit) return;
  ClearMyAction(false);
  searchTank = true;
  startToEnmPoint = false;
  listTank.push_back(unit);
}

// Returns true on the one call in which the place is reached. The unit needs at least one child
// under enemyPoint, since the nearest is used without a test; of two equally near, the earlier is
// kept.
bool EnemyAI::MoveToTraget(const TankAI& unit) {
  if (startAttack || HaveStopDeBuff()) return false;
  const Vec3 here = object().position();
  Ref<Object> place;
  float nearest = 0;
  for (int i = 0; i < unit.enemyPoint->childCount(); ++i) {
    const Ref<Object> other = unit.enemyPoint->child(i);
    const float distance = glm::distance(here, other->position());
    if (place && distance >= nearest) continue;
    place = other;
    nearest = distance;
  }
  LookAtTarget(unit.object().position());
  if (moveTowards(place->position(), speedOf(*this) * kToUnitSpeed * gameClock().delta()) >= kAtPlace)
    return false;
  // The place held before goes back first, because the two fields below can remember only one.
  ResetGetPont();
  enmyPointTsSave = place;
  enmyPointVector3Save = place->localPosition();
  // Moving the place far away marks it as taken: other enemies that look for the nearest one will
  // choose another. ResetGetPont puts it back.
  place->setLocalPosition(kOutOfReach);
  return true;
}

void EnemyAI::ResetGetPont() {
  if (enmyPointTsSave) enmyPointTsSave->setLocalPosition(enmyPointVector3Save);
  enmyPointTsSave = nullptr;
}

// Rages once at most, guarded by angerOver, and searches only every half _ratetime. Units that
// sneak, stand on a platform or have their full number of attackers do not provoke it.
void EnemyAI::MonsterCheckRangeAndUpSpeed() {
  if (angerOver) return;
  _timSerch += gameClock().delta();
  if (_timSerch <= _ratetime / 2) return;
  _timSerch = 0;
  for (const Ref<TankAI>& unit : GetRangeTarget<TankAI>(kRageRange)) {
    if (unit->sneak || unit->attackMeCountIsMax || !unit->PlaceInGround()) continue;
    angerOver = true;
    animator->controller = BundleManager::me->LoadAnimator("monster/mn_normal", "mn_normalanger_animator");
    start(ForceToAni("Anger", 1, "anger", 2));
    return;
  }
}

// The texts are taken by value because the routine outlives the caller's temporaries. The enemy
// stands still for the duration, then its speed is multiplied for good: from 1 to 2 for a factor
// of 2, but only to 1.2 for a skitter.
Routine EnemyAI::ForceToAni(std::string name, float duration, std::string sound, float faster) {
  StopMoveAndAtk();
  rearsUp = true;
  if (AudioControl::me) AudioControl::me->GoGUIAudio(sound);
  animator->setTrigger(name);
  co_await seconds(duration);
  constexpr float kSkitterFaster = 1.2f;
  if (_dataLine == kSkitter && faster > 1) faster = kSkitterFaster;
  rearsUp = false;
  _speed *= faster;
  CheckHaveAtkTarget();
}

void EnemyAI::LongMonsterCheckRangeAndAtk() {
  _timSerch += gameClock().delta();
  if (_timSerch <= _ratetime / 2) return;
  _timSerch = 0;
  std::vector<Ref<TankAI>> units = GetRangeTarget<TankAI>(1);
  const bool isChoosy = atkTarget == Target::longDisEnemy;
  // An enemy that prefers distant units discards those on the ground before choosing. Others look
  // only at the first unit in range, and if that one is unsuitable they wait for the next search.
  if (isChoosy) std::erase_if(units, [](const Ref<TankAI>& unit) { return unit->PlaceInGround(); });
  if (units.empty()) return;
  const Ref<TankAI> first = isChoosy ? BattleQueries::GetLongDisTarget(units, object()) : units.front();
  if (first->sneak || first->attackMeCountIsMax || first->PlaceInGround()) return;
  if (first->AttackMeCount() > kMostAttackers) return;
  // The target must be in the list before the attack timer runs, because CheckTargetDead reads the
  // front.
  listTank.push_back(first);
  ToStop();
  RateTimeToAttack();
}

void EnemyAI::TauntEffectToMe() {
  CreatEffect("EF_debuff_taunt", 2, object());
}

}  // namespace game
