// How a unit enters the field and lives there.
#include "battle/units/tank_ai.h"

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "data/save_manager.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(TankAI) {
  FIELD(model);
  FIELD(hpPosition);
  FIELD(bulletStartPositon);
  FIELD(enemyPoint);
  ACTION(AttackTime);
}

namespace {

constexpr float kLands = 0.55f;      ///< seconds until it senses enemies
constexpr float kRecoverPeriod = 3;  ///< seconds

}  // namespace

void TankAI::started() {
  animator = model->get<Animator>();
  range = object().get<SphereCollider>();
  range->setEnabled(false);
  bullet = Lookups::GetBulletPrefab((*SaveManager::me->dataWeaponM)[_weaLine].bulletCath);
  _timer = _ratetime;
  if (targetLong) _lookTimeMax = 0.1f;
  ResetTank();
}

void TankAI::ResetTank() {
  _hp = _allhp;
  if (!hpSlider && !b_iAmBackTank) showHpSlider(GameManager::gameManager->hpSlider_My);
  later(kLands, [this] {
    range->radius = _radiusSave;
    range->setEnabled(true);
  });
  LookAtTarget(GetWaypointManager::me->monsterCreatPoint);
}

void TankAI::withdraw() {
  RemoveMeFromEnemy();
  hideHpSlider();
  b_iAmBackTank = true;
}

bool TankAI::PlaceInGround() const {
  return myMapCube->isGround();
}

bool TankAI::IAmBackTank() const {
  return b_iAmBackTank && !myMapCube->iAmEbase;
}

void TankAI::frame() {
  if (SaveManager::gamePause || IAmBackTank()) return;
  if (!modelFreeze && !enemylist.empty()) {
    LookAtTargetUpdate();
    UPRateTimeToAttack();
    UPTaunt();
  }
  HPRecover();
  HPSliderMoveMe();
}

void TankAI::HPRecover() {
  if (_hp >= _allhp) return;
  _recoverTime += gameClock().delta();
  if (_recoverTime < kRecoverPeriod) return;
  _recoverTime = 0;
  _hp += _hpRecover + (enemylist.empty() ? std::max(_talentBuff_hpRecover, 0.f) : 0.f);
}

void TankAI::contactBegan(const Contact& contact) {
  if (contact.other.isTrigger || !contact.mine.isTrigger) return;
  const Object& other = contact.other.object();
  if (const Ref<EnemyAI> enemy = other.layer == kEnemyLayer ? other.get<EnemyAI>() : Ref<EnemyAI>()) {
    if (enemy->runMode == RunMode::Fly && PlaceInGround() && !tauntFly) return;
    enemylist.push_back(enemy);
    if (receivedTankData.place != Place::Table || enemy->runMode == RunMode::Fly) ToTaunt();
  } else if (const Ref<TankAI> unit = other.layer == kUnitLayer ? other.get<TankAI>() : Ref<TankAI>()) {
    if (unit != Ref<TankAI>(*this)) tankList.push_back(unit);
  }
}

void TankAI::contactEnded(const Contact& contact) {
  if (contact.other.isTrigger || !contact.mine.isTrigger) return;
  const Object& other = contact.other.object();
  std::erase(enemylist, other.get<EnemyAI>());
  std::erase(tankList, other.get<TankAI>());
}

}  // namespace game
