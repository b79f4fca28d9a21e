// What some skills leave on the ground where they hit.
#pragma once

#include <vector>

#include "game.h"
#include "rules/numbers/unit_numbers.h"

namespace game {

class EnemyAI;
class TankAI;

/// On an effect with a trigger collider: acts on all enemies inside, as long as the effect is seen.
class EffectSetRangeDamage final : public Behaviour {
 public:
  enum Kind { Fire = 0, Hold = 1, Stun = 2, FireAndHold = 3, Pull = 4 };

  /// Begins anew, with what the unit is worth now.
  void SetAreaDamage(const TankAI& unit);

 protected:
  void contactBegan(const Contact& contact) override;
  void contactEnded(const Contact& contact) override;
  void physicsStep() override;

 private:
  void SetDamage();
  void SetDoNotMove();
  void SetDoStun();
  void SetForceMoveToMe();
  void OverForceMove();
  /// Who is pulled may corrode.
  void TalentSkill_ChuanBoGL(EnemyAI& enemy) const;

  UnitNumbers unit_;
  float _tankAllDmg = 0;
  std::vector<Ref<EnemyAI>> enemylist;         ///< inside now
  std::vector<Ref<EnemyAI>> list_inforceMove;  ///< being pulled
  float _timeFire = 0;        ///< seconds towards the next action; stands while nobody is inside
  float _timeForceDoing = 0;  ///< seconds since the pull began
  RoutineHandle release_;     ///< runs during a pull
};

}  // namespace game
