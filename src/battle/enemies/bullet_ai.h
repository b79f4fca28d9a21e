// A projectile.
#pragma once

#include <string>
#include <vector>

#include "battle/fighter.h"
#include "battle/units/shot_load.h"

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
  Vec3 setX{1, 1, 0};         ///< from there back to where a jump begins
  float _boomRange = 4;

  // The shot
  enum Flight { Straight = 0, Thrown = 1, Sticky = 3 };
  enum Hit { One = 0, Explosion = 1, Unit = 2, Bounce = 3 };
  int moveID = Straight, atkID = One;
  int typeID = 0;          ///< the kind of a unit's shot; 1, 3 and 4 only carry an effect to a unit
  int in_triggerID = 0;    ///< the skill behind it, 0 for a plain attack
  float _getNewSpeed = 0;  ///< above 0 instead of its own

  /// Sends it on its way, with the damage of its load.
  void SetTarget(const Ref<Fighter>& target, const Ref<Fighter>& shooter);

 protected:
  void physicsStep() override;

 private:
  // Flight. Each returns whether it has arrived.
  bool Translate();
  bool ThrowShoot();
  bool stick();

  // Hit
  void Atk();
  void Boom();
  void hitOne();
  void hitUnit();
  /// To enemies and units alike.
  void SetDamage(const Ref<Fighter>& hit);
  void SetDamage(EnemyAI& enemy);
  void critical(EnemyAI& enemy);
  float _NormalDamage(const EnemyAI* enemy);
  std::vector<std::string> HitNames() const;
  void SetDeBuff(EnemyAI& enemy);
  void slowOrFreeze(EnemyAI& enemy, float longer);
  void displace(EnemyAI& enemy, float longer);
  void weaken(EnemyAI& enemy, float longer);
  void SetBuff(TankAI& unit);
  void SetHealing(TankAI& unit);

  /// On to the next enemies, from one that was hit.
  Routine PingPongAtk(Ref<EnemyAI> first);
  /// The end of the shot, where it hit.
  void end(const Vec3& at);

  Ref<Fighter> target_, whoAtk_;
  Ref<TankAI> tankAI;   ///< the shooter, if it is a unit
  Ref<EnemyAI> enemyAI; ///< the target, if it is an enemy
  Vec3 savetargetPos{0, 0, 0}, hitPositon{0, 0, 0};
  float distanceToTarget = 0;
  float saveDir = -1;      ///< squared distance at the first step
  float _allDamage = 0;
  float _moveID3time = 0;  ///< seconds since it stuck
  bool stuck_ = false, actionOver = false;
};

}  // namespace game
