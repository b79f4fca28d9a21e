// Who comes into a unit's range, and who leaves it.
#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"

namespace game {

namespace {

// Units that place something on ground cells
constexpr int kWholeRange = 6, kNearOnly = 18;

bool TargetIsTank(const Object& other) {
  return other.layer == kUnitLayer;
}
bool TargetIsEnemy(const Object& other) {
  return other.layer == kEnemyLayer;
}
bool TargetIsFlyEnemy(const Ref<EnemyAI>& enemy) {
  return enemy && enemy->runMode == RunMode::Fly;
}

}  // namespace

// A flyer is perceived if the unit has tauntFly or does not stand on the ground; enemies that move
// otherwise are always accepted.
bool TankAI::EnemyInRange(const EnemyAI& enemy) const {
  return enemy.runMode != RunMode::Fly || tauntFly || !PlaceInGround();
}

// Decides whether contactBegan() collects partners at all. For other units tankList gets no
// entries from contacts.
bool TankAI::TankInRange() const {
  return myjob == Job::zhiYi || myjob == Job::zhiBu || buff_chuNuHalo ||
         ownEffects.has(_talentBuff_WZYiXin) || ownEffects.has(b_rangeRoleSkillUpCrit);
}

bool TankAI::HaveFlyMonster() const {
  return std::ranges::any_of(enemylist, TargetIsFlyEnemy);
}

int TankAI::GetRangeCount(float distance, Kind kind) const {
  const Vec3 here = object().position();
  if (kind == Kind::Units) return int(unitsAround(here, distance).size());
  const std::vector<Ref<EnemyAI>> enemies = enemiesAround(here, distance);
  return int(kind == Kind::Enemies ? std::ssize(enemies) : std::ranges::count_if(enemies, TargetIsFlyEnemy));
}

bool TankAI::GroundInRange(const Object& cell) const {
  if (cell.tag != MapCube::sInGround) return false;
  if (_myLine == kWholeRange && !b_skillTriCallMine) return true;
  if (_myLine != kNearOnly && !b_skillTriCallMine) return false;
  // The reach never falls below 7.6. For a _radiusSave of 10 it is max(6, 7.6) = 7.6, and with
  // mines max(20, 7.6) = 20.
  const float reach = std::max(_radiusSave * (b_skillTriCallMine ? 2 : 0.6f), 7.6f);
  return glm::distance(cell.position(), object().position()) < reach;
}

void TankAI::contactBegan(const Contact& contact) {
  // Only a solid body entering this unit's trigger counts; two triggers that overlap say nothing
  // about range. contactEnded() filters the same way.
  if (contact.other.isTrigger || !contact.mine.isTrigger) return;
  Object& other = contact.other.object();
  if (TargetIsEnemy(other)) {
    const Ref<EnemyAI> enemy = other.get<EnemyAI>();
    if (!enemy || !EnemyInRange(*enemy)) return;
    // Has to precede the steps below: FirstTaunt() searches enemylist, and the reported count
    // includes the newcomer.
    enemylist.push_back(enemy);
    FirstTaunt(*enemy);
    if (buff_weakHalo) DebuffHalo_Weak(*enemy, true, buff_weak_Value);
    OnTriggerEnemyChangeBuff();
    happened(Moment::EnemyCame, {.count = int(enemylist.size())});
  } else if (TargetIsTank(other)) {
    const Ref<TankAI> unit = other.get<TankAI>();
    // Contacts may repeat, and mainTarget() can put the unit into its own list, so a partner
    // already listed is not added again.
    if (!unit || !TankInRange() || std::ranges::count(tankList, unit)) return;
    tankList.push_back(unit);
    OnTriggerTankChangeBuff();
  } else if (GroundInRange(other)) {
    groundBoxList.push_back(other.get<BoxCollider>());
  }
}

void TankAI::contactEnded(const Contact& contact) {
  if (contact.other.isTrigger || !contact.mine.isTrigger) return;
  const Object& other = contact.other.object();
  if (const Ref<EnemyAI> enemy = other.get<EnemyAI>()) {
    // An enemy that EnemyInRange() turned away was never listed. It leaves without an event, and
    // no weakening is taken back that was not given.
    if (std::erase(enemylist, enemy) == 0) return;
    // Without this the unit would go on preferring an attacker that is out of range.
    if (atkMeTarget == enemy) atkMeTarget = nullptr;
    if (buff_weakHalo) DebuffHalo_Weak(*enemy, false, buff_weak_Value);
    OnTriggerEnemyChangeBuff();
    happened(Moment::EnemyLeft, {.count = int(enemylist.size())});
  } else if (const Ref<TankAI> unit = other.get<TankAI>()) {
    if (std::erase(tankList, unit) > 0) OnTriggerTankChangeBuff();
  } else {
    std::erase(groundBoxList, other.get<BoxCollider>());
  }
}

void TankAI::OnTriggerEnemyChangeBuff() {
  happened(Moment::EnemiesChanged, {.count = int(enemylist.size())});
}

// Reports the partners without the unit itself, at most 10: a list of 13 that contains the unit
// gives 12, reported as 10.
void TankAI::OnTriggerTankChangeBuff() {
  constexpr int kMost = 10;
  const auto partners = int(tankList.size() - std::size_t(std::ranges::count(tankList, Ref<TankAI>(*this))));
  happened(Moment::PartnersChanged, {.count = std::min(partners, kMost)});
}

}  // namespace game
