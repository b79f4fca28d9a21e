// A projectile.
#pragma once

#include <string>
#include <vector>

#include "battle/fighter.h"
#include "rules/numbers/shot_load.h"

namespace game {

class EnemyAI;
class TankAI;

/// Made for one shot. It carries what its shooter was worth when it left, and ends when its target vanishes.
class BulletAI final : public Behaviour, public ShotLoad {
 public:
  // The template
  std::string hitEffectName;  ///< empty or "0": none
  Ref<Object> hitEffect;      ///< its template, set when the projectile's own template is loaded
  float _hitLife = 0.5f;      ///< seconds that it is shown
  float _trailLife = 0;       ///< seconds from the hit to the end of the projectile
  float _speed = 35;          ///< world units a second
  float _thorwSpeed = 2;      ///< of one thrown in an arc
  float pingpongSpeed = 22;   ///< from one enemy to the next
  Vec3 fixY{0, 1.5f, 0};      ///< from the target's hit point to where it aims
  float _boomRange = 4;

  // The shot
  enum Flight { Straight = 0, Thrown = 1, Sticky = 3 };
  enum Hit { One = 0, Explosion = 1, Unit = 2, Bounce = 3 };
  int moveID = Straight, atkID = One;
  int typeID = 0;               ///< the kind of a unit's shot; 1, 3 and 4 only carry an effect to a unit
  int in_triggerID = 0;         ///< the unit's skill behind it, 0 for a plain attack
  float _getNewSpeed = 0;       ///< above 0 instead of its own
  bool pingpongNoDown = false;  ///< keeps its damage when it jumps on

  /// Sends it on its way, with the damage of its load.
  void SetTarget(const Ref<Fighter>& aim, const Ref<Fighter>& shooter);

 protected:
  void physicsStep() override;

 private:
  /// What its way depends on.
  void ResetMe();
  Vec3 aimedAt() const;
  /// For those that hit harder from afar: how far it has to fly.
  void IFHunterGetDir(float dir);
  // Flight. Each returns whether it has arrived.
  bool Translate();
  bool ThrowShoot();
  bool stick();
  /// Where it is seen, on the side of the shooter.
  void clingTo(const Fighter& carrier);

  // Arrival
  void Atk();
  void hitEnemy(EnemyAI& enemy);
  void hitUnit(TankAI& unit);
  void Boom();
  std::vector<Ref<EnemyAI>> CatapultMove(const Ref<EnemyAI>& from) const;
  Routine PingPongAtk(Ref<EnemyAI> first);
  void BaoPoEffect();  ///< a charge that stuck ends with a bang of its own
  void end();

  // Damage to an enemy
  void SetDamage(EnemyAI& enemy);
  void critical(EnemyAI& enemy);
  void IsCritAddOneDamage(EnemyAI& enemy, float damage);
  std::vector<std::string> HitNames() const;

  // Further effects on an enemy. `longer` multiplies what lasts
  void SetDeBuff(EnemyAI& enemy);
  void slowOrFreeze(EnemyAI& enemy, float longer);
  void stun(EnemyAI& enemy, float duration, float hurts);
  void displace(EnemyAI& enemy);
  void execute(EnemyAI& enemy);
  void weaken(EnemyAI& enemy, float longer);
  void seed(EnemyAI& enemy, float longer);
  void stop(EnemyAI& enemy, float longer);

  // For a partner of the shooter
  void SetBuff(TankAI& unit);
  void TalentBuff_YuHu(const TankAI& unit);
  void giveStrength(TankAI& unit);
  void giveProtection(TankAI& unit);
  void giveHabits(TankAI& unit);
  void SetHealing(TankAI& unit);

  Ref<Fighter> target;
  Ref<TankAI> tankAI;     ///< the shooter, if it is a unit and still there
  bool frmEnemy = false;  ///< it hurts units
  Vec3 savetargetPos{0, 0, 0}, hitPositon{0, 0, 0};
  float distanceToTarget = 0;
  float saveDir = 0;       ///< squared distance at the beginning of a straight flight
  float _savethorwY = 0;   ///< height of a thrown one
  float _moveID3time = 0;  ///< seconds since it stuck
  float _allDamage = 0;
  bool setMoveParentOver = false, actionOver = false;
};

}  // namespace game
