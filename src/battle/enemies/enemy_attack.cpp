// How an enemy attacks the unit that holds it.
#include <algorithm>
#include <utility>

#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/game_manager.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/damage.h"

namespace game {

namespace {

// Times an enemy's attacks and turns each one into bullets. RateTimeToAttack counts up the
// interval and calls Atk, which settles on a target and sets off the strike animation or a skill;
// the bullets come separately from Fire. The front of listTank is the current target throughout.
// Units can die or hide between the two stages, so both Atk and Fire check the list again before
// they use it.
constexpr float kShotSpeed = 30;
constexpr float kSector = 120;  ///< degrees
constexpr float kFlash = 0.5f;  ///< seconds

}  // namespace

void EnemyAI::RateTimeToAttack() {
  _timer += gameClock().delta();
  // _upRatetimeP shortens the interval: a _ratetime of 2 with 0.25 gives an attack after 1.5
  // seconds. The timer restarts before the target is checked, so a refused attack costs a whole
  // interval.
  if (_timer < _ratetime * (1 - _upRatetimeP)) return;
  _timer = 0;
  if (!CheckTargetDead() && !HaveStopDeBuff()) Atk();
}

// Needs a filled listTank, since it reads the front at once. A back unit is only taken off the
// front, leaving the next one for the next interval; a dead or sneaking unit empties the whole
// list and sends the enemy on its way.
bool EnemyAI::CheckTargetDead() {
  const Ref<TankAI>& unit = listTank.front();
  if (!unit) return true;
  if (unit->b_iAmBackTank) {
    listTank.erase(listTank.begin());
    return true;
  }
  if (unit->alive() && !unit->sneak) return false;
  listTank.clear();
  ToMove();
  return true;
}

bool EnemyAI::CheckEnemyListError() {
  if (stunStart || flyStart) return true;
  std::erase_if(listTank, [](const Ref<TankAI>& unit) { return !unit || !unit->alive(); });
  if (!listTank.empty()) return false;
  ToMove();
  return true;
}

void EnemyAI::Atk() {
  if (deadSkill && _deadTypeID == EnemySkill::Detonate) {
    // An enemy that detonates strikes by ending itself, with no killer passed on.
    _hp = 0;
    DeadSkill({});
    return;
  }
  if (CheckEnemyListError()) return;
  Play_Audio(atkAudio);
  MarkToTankMeAtk();
  LookAtTarget(listTank.front()->object().position());
  animator->resetAllTriggers();
  if (chance().unit() < _skillPercent) return cast();
  animator->setTrigger("Atk");
}

// A unit gets this enemy as atkMeTarget only if it has none yet. That is for attackers that fly,
// or for long-range ones on the ground shooting at a platform unit whose enemylist already holds
// them.
void EnemyAI::MarkToTankMeAtk() {
  TankAI& unit = *listTank.front();
  const bool shootsUp = runMode == RunMode::LongGround && !unit.PlaceInGround() &&
                        std::ranges::count(unit.enemylist, Ref<EnemyAI>(*this));
  if (!unit.atkMeTarget && (runMode == RunMode::Fly || shootsUp)) unit.atkMeTarget = *this;
}

void EnemyAI::Fire() {
  if (!onField || CheckEnemyListError()) return;
  SetTargetAndShoot();
  CheckLongDisShootOverSet();
}

void EnemyAI::SetTargetAndShoot() {
  const std::vector<Ref<TankAI>> targets = chooseTargets();
  if (targets.empty()) return CheckHaveAtkTarget();
  SelfEffect();
  for (const Ref<TankAI>& target : targets) SetDataToBullet(*target);
}

void EnemyAI::SelfEffect() {
  if (!atkEffect) return;
  atkEffect->setActive(false);  // begins anew
  atkEffect->setActive(true);
  later(kFlash, [this] { atkEffect->setActive(false); });
}

void EnemyAI::CheckLongDisShootOverSet() {
  if (std::exchange(logdisAtkPlaceTank, false))
    later(animator->normalizedTime() / 2, [this] { listTank.clear(); });
}

// atkMode is looked at first; atkTarget matters only for the modes that fall through to the end.
// The sector case filters a copy, so units outside the sector stay in listTank.
std::vector<Ref<TankAI>> EnemyAI::chooseTargets() const {
  using Queries = GameManager;
  if (atkMode == AttackMode::myRange) return listTank;
  if (atkMode == AttackMode::inLine) return Queries::GetLineRangeEnemy(listTank, *model);
  if (atkMode == AttackMode::sectorRange) {
    std::vector<Ref<TankAI>> inFront = listTank;
    std::erase_if(inFront, [this](const Ref<TankAI>& unit) {
      return !Queries::SectorAttack(unit->object(), *model, kSector, _range * 10);
    });
    return inFront;
  }
  if (atkTarget == Target::nearDisEnemy) return {Queries::GetNearDisTarget(listTank, object())};
  if (atkTarget == Target::longDisEnemy) return {Queries::GetLongDisTarget(listTank, object())};
  return {listTank.front()};
}

void EnemyAI::SetDataToBullet(TankAI& unit) {
  const Ref<BulletAI> shot = world().copy(bullet, bulletStartPositon->position())->get<BulletAI>();
  if (atkMode == AttackMode::targetRange) {
    shot->moveID = BulletAI::Thrown;
    shot->atkID = BulletAI::Explosion;
  } else {
    shot->atkID = BulletAI::Unit;
  }
  shot->_speed = kShotSpeed;
  shot->_damageGo_normal = GetDamage(*this, unit);
  // Call_DeBuff_LoseEye works through this sum: 0.9 with _upHitRateP at -0.2 gives the bullet 0.7.
  shot->_hitRate = _hitRate + _upHitRateP;
  shot->SetTarget(unit, *this);
}

}  // namespace game
