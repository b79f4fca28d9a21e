// How an enemy attacks the unit that holds it.
#include <algorithm>

#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "rules/damage.h"

namespace game {

void EnemyAI::RateTimeToAttack() {
  _timer += gameClock().delta();
  if (_timer < _ratetime * (1 - _upRatetimeP)) return;
  _timer = 0;
  if (CheckTargetDead() || HaveStopDeBuff()) return;
  MarkToTankMeAtk();
  LookAtTarget(listTank.front()->object().position());
  animator->resetAllTriggers();
  animator->setTrigger("Atk");
}

bool EnemyAI::CheckTargetDead() {
  const Ref<TankAI> unit = listTank.empty() ? Ref<TankAI>() : listTank.front();
  if (unit && unit->alive() && !unit->sneak && !unit->b_iAmBackTank) return false;
  listTank.clear();
  ToMove();
  return true;
}

void EnemyAI::MarkToTankMeAtk() {
  TankAI& unit = *listTank.front();
  const bool shootsUp = runMode == RunMode::LongGround && !unit.PlaceInGround() &&
                        std::ranges::count(unit.enemylist, Ref<EnemyAI>(*this));
  if (!unit.atkMeTarget && (runMode == RunMode::Fly || shootsUp)) unit.atkMeTarget = *this;
}

void EnemyAI::AttackTime() {
  if (!onField || HaveStopDeBuff() || CheckTargetDead()) return;
  TankAI& unit = *listTank.front();
  const Ref<BulletAI> shot = world().copy(bullet, bulletStartPositon->position())->get<BulletAI>();
  if (atkMode == AttackMode::targetRange) {
    shot->moveID = BulletAI::Thrown;
    shot->atkID = BulletAI::Explosion;
  }
  shot->_damageGo_normal = damageTo(unit, *this);
  shot->_hitRate = _hitRate + _upHitRateP;
  shot->SetTarget(unit, *this);

  if (logdisAtkPlaceTank) listTank.clear();  // one shot at those on platforms, then it walks on
}

}  // namespace game
