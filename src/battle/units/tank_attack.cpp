// How a unit attacks.
#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "engine/physics/physics.h"
#include "rules/damage.h"
#include "rules/unit_assembly.h"

namespace game {

namespace {

constexpr float kSlowest = -0.9f;     ///< share of attack speed that can be lost
constexpr float kSector = 0.5f;       ///< cosine of 60 degrees to either side
constexpr float kTauntPeriod = 1.5f;  ///< seconds
constexpr float kTauntRange = 7;

/// A fast game would drop attacks that clips can't follow, so their pace rises less than the clock's.
float fastGame() {
  const float scale = gameClock().timeScale();
  return scale > 2 ? 1 / (scale * 0.7f) : 1;
}

}  // namespace

float TankAI::RateTimeFormula() const {
  return attackInterval(_ratetime, _upRatetimeP);
}

void TankAI::UPRateTimeToAttack() {
  _timer += gameClock().delta();
  if (_timer < RateTimeFormula() * fastGame()) return;
  _timer = 0;
  attaking = true;
  ++myUpDmgCount;
  animator->speed = 1 / std::max(1 - 0.5f * std::max(_upRatetimeP, kSlowest), 0.25f);
  animator->resetAllTriggers();
  animator->setTrigger("Atk");
}

void TankAI::AttackTime() {
  if (IAmBackTank()) return;
  b_damageWL = _damageWL;
  b_damageYS = _damageYS;
  SetTargetAndShoot();
  attaking = false;
}

void TankAI::SetTargetAndShoot() {
  shootList.clear();
  if (!chooseTargets()) return;
  for (const Ref<Fighter>& target : shootList) SetDataToBullet(target);
}

Ref<EnemyAI> TankAI::mainTarget() const {
  if (atkMeTarget && atkMeTarget->onField) return atkMeTarget;
  if (weaTarget == Target::longDisEnemy) return enemyByDistance(true);
  if (weaTarget == Target::nearDisEnemy) return enemyByDistance(false);
  return enemylist.front();
}

Ref<EnemyAI> TankAI::enemyByDistance(bool farthest) const {
  const auto distance = [this](const Ref<EnemyAI>& enemy) {
    return glm::distance(object().position(), enemy->object().position());
  };
  return farthest ? *std::ranges::max_element(enemylist, {}, distance)
                  : *std::ranges::min_element(enemylist, {}, distance);
}

bool TankAI::chooseTargets() {
  if (enemylist.empty()) return false;
  bullet_MoveID = BulletAI::Straight;
  bullet_AtkID = BulletAI::One;
  const Ref<EnemyAI> main = mainTarget();
  oneTarget = main;
  switch (weaAtkMode) {
    case AttackMode::myRange:
      shootList.assign(enemylist.begin(), enemylist.end());
      break;
    case AttackMode::sectorRange: {
      const Vec3 here = model->position(), ahead = model->forward();
      for (const Ref<EnemyAI>& enemy : enemylist) {
        const Vec3 way = enemy->object().position() - here;
        if (glm::dot(way, ahead) > kSector * glm::length(way)) shootList.push_back(enemy);
      }
      break;
    }
    case AttackMode::inLine: {
      const Vec3 from = model->position() + Vec3(0, 0.8f, 0);
      for (const RayHit& hit :
           world().physics().rayAll(from, model->forward(), _radiusSave + 1, layerBit(kEnemyLayer))) {
        if (const Ref<EnemyAI> enemy = hit.collider->object().get<EnemyAI>()) shootList.push_back(enemy);
      }
      break;
    }
    case AttackMode::targetRange: {
      const Job job = receivedTankData.job;
      const bool aims = job == Job::sheQiang || job == Job::sheJu;
      bullet_MoveID = aims ? BulletAI::Straight : BulletAI::Thrown;
      bullet_AtkID = BulletAI::Explosion;
      shootList = {main};
      break;
    }
    case AttackMode::followDelayRange:
      bullet_MoveID = BulletAI::Sticky;
      bullet_AtkID = BulletAI::Explosion;
      shootList = {main};
      break;
    default:
      shootList = {main};
  }
  return !shootList.empty();
}

void TankAI::SetDataToBullet(const Ref<Fighter>& target) {
  const Ref<EnemyAI> enemy = target->object().get<EnemyAI>();
  if (!enemy || !enemy->onField) return;
  GetDamage(*enemy);
  const Ref<BulletAI> shot = world().copy(bullet, bulletStartPositon->position())->get<BulletAI>();
  static_cast<ShotLoad&>(*shot) = *this;
  shot->_hitRate *= 1 + _upHitRateP;
  shot->_critDamageP += _critDamageP_frmTalent;
  shot->moveID = bullet_MoveID;
  shot->atkID = bullet_AtkID;
  shot->SetTarget(target, *this);
}

void TankAI::GetDamage(EnemyAI& enemy) {
  loadShot(*this, enemy, enemy.hpShare(), chance().unit());
}

void TankAI::LookAtTargetUpdate() {
  _lookTime += gameClock().delta();
  if (_lookTime <= _lookTimeMax) return;
  _lookTime = 0;
  LookAtTarget(mainTarget()->object().position());
}

void TankAI::UPTaunt() {
  _timerTaunt += gameClock().delta();
  if (_timerTaunt <= kTauntPeriod / std::max(gameClock().timeScale() / 2, 1.f)) return;
  _timerTaunt = 0;
  const auto flies = [](const Ref<EnemyAI>& enemy) { return enemy->runMode == RunMode::Fly; };
  if (receivedTankData.place != Place::Table || std::ranges::any_of(enemylist, flies)) ToTaunt();
}

void TankAI::ToTaunt() {
  const bool onGround = PlaceInGround();
  for (const Ref<EnemyAI>& enemy : enemylist) {
    attackMeCountIsMax = AttackMeCount() >= _attackMeCount;
    if (attackMeCountIsMax) return;
    const RunMode mode = enemy->runMode;
    const bool fits = onGround ? mode != RunMode::Fly || flyKiler || tauntFly : mode != RunMode::Ground;
    if (!fits || !enemy->alive() || !enemy->listTank.empty()) continue;
    if (InMyDir(*enemy, std::min(_radiusSave, kTauntRange))) enemy->listTank.push_back(*this);
  }
}

int TankAI::AttackMeCount() const {
  return int(std::ranges::count_if(enemylist, [this](const Ref<EnemyAI>& enemy) {
    return std::ranges::any_of(enemy->listTank, [this](const auto& unit) { return unit.get() == this; });
  }));
}

void TankAI::RemoveMeFromEnemy() {
  for (const Ref<EnemyAI>& enemy : enemylist) std::erase(enemy->listTank, Ref<TankAI>(*this));
}

}  // namespace game
