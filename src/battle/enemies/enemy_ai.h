// An enemy on its way to the base.
#pragma once

#include "battle/enemies/enemy_engagement.h"
#include "battle/enemies/enemy_input.h"
#include "battle/enemies/enemy_numbers.h"
#include "battle/enemies/enemy_skills.h"
#include "battle/fighter.h"

namespace game {

class TankAI;

/// Put together from one record for each concern. It comes from a pool and may live many times.
class EnemyAI final : public Fighter,
                      public EnemyInput,
                      public EnemyNumbers,
                      public EnemyEngagement,
                      public EnemySkills {
 public:
  // The parts of its template
  Ref<Object> hitPosition;  ///< where shots aim
  Ref<Object> atkEffect;
  Ref<Object> awakeAudio, atkAudio, deadAudio;
  Ref<Object> bullet;       ///< absent: the one named in its row
  float _skillPercent = 0;  ///< chance that an attack becomes a skill

  /// False once it died or arrived at the base: then it only waits to go back to the pool.
  bool onField = false;

  /// Begins a new life as the enemy of that row, at the first point of its way.
  void ResetMe(int dataLine, const EnemyInput& input);

  /// Final damage: the attacker has already reckoned with its defence. It may dodge.
  void SetDamage(float damage, float hitRate, const Ref<TankAI>& from);

  /// Called by the clip of its attack.
  void AttackTime();

 protected:
  void physicsStep() override;

 private:
  // On its way
  void Move();
  void ToMove();
  void StopMoveAndAtk();
  bool HaveStopDeBuff() const { return flyStart || freezStart || stunStart || moveForce; }

  // Fighting units
  void lookForUnits();
  void LongMonsterCheckRangeAndAtk();
  bool MoveToTraget(const TankAI& unit);
  void ResetGetPont();
  void RateTimeToAttack();
  bool CheckTargetDead();
  void MarkToTankMeAtk();

  // The end
  bool Dodge(float hitRate);
  void Dead(const Ref<TankAI>& killer);
  void DeadInHome();
  void leaveField();
  Routine DeadEndIE();
};

}  // namespace game
