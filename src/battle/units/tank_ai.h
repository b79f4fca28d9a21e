// A unit of the player or of an opposing base.
#pragma once

#include <string>

#include "battle/fighter.h"
#include "battle/units/tank_summons.h"
#include "battle/units/unit_effects.h"
#include "battle/units/unit_numbers.h"
#include "data/records/units.h"

namespace game {

class MapCube;
class TankStatus;

/// Put together from one record for each concern. A cell builds it; withdrawn it waits off the field, as it
/// is.
class TankAI final : public Fighter, public UnitNumbers, public TankSummons, public UnitEffects {
 public:
  // Who it is
  std::string chKey;               ///< the hero
  std::string weaKey;              ///< its weapon
  int _myLine = 0;                 ///< row of the unit table; some rows behave in their own way
  TankDataClass receivedTankData;  ///< that row
  int _weaLine = 0, _weaTypeID = 0;
  int _myStar = 0;
  bool b_isAt = false, b_isBt = false;  ///< changed class along the first or second path

  // Where it is
  Ref<MapCube> myMapCube;
  Ref<TankStatus> myHeadBtn;   ///< its head in the deploy bar; absent for summons
  bool b_iAmBackTank = false;  ///< withdrawn

  // The parts of its template
  Ref<Object> enemyPoint;  ///< its children are places for enemies who attack it
  Ref<Object> readyEfPosition, maHandPoint, offHandPoint;
  Ref<Object> selfEffect;  ///< flashes with each shot
  Ref<Object> tankTalkAudio, readyHitAudio, skillTallkAudio;
  Ref<SphereCollider> range;  ///< senses who comes near

  /// Puts its attributes together from hero, weapon and what the player brings into the battle.
  void GetSetAtt();
  bool PlaceInGround() const;
  bool IAmBackTank() const;  ///< it waits off the field

  /// A heal raises the hit points. What another unit does never hurts. A higher hit rate is dodged less.
  void SetDamage(float damage, bool heal, float hitRate, bool frmTankDmg);

  // Holding enemies
  void ToTaunt();
  int AttackMeCount() const;  ///< enemies that it holds
  void RemoveMeFromEnemy();

  /// Ready on its cell, as good as new.
  void ResetTank();
  /// Off the field, until it is placed again.
  void withdraw();

  float RateTimeFormula() const;  ///< seconds from one attack to the next
  /// Called by the clip of its attack.
  void AttackTime();

 protected:
  void started() override;
  void frame() override;
  void contactBegan(const Contact& contact) override;
  void contactEnded(const Contact& contact) override;

 private:
  void HPRecover();

  // Attacks
  void UPRateTimeToAttack();
  void UPTaunt();
  void LookAtTargetUpdate();
  void SetTargetAndShoot();
  /// Fills the list of those to shoot at. False when there is nobody.
  bool chooseTargets();
  Ref<EnemyAI> mainTarget() const;
  Ref<EnemyAI> enemyByDistance(bool farthest) const;
  void SetDataToBullet(const Ref<Fighter>& target);
  /// Works out the damage parts of the load against this enemy.
  void GetDamage(EnemyAI& enemy);

  // Being hit. Chances that fail pile up until they succeed.
  bool Dodge(float hitRate);
  bool Block();
  float Shield(float damage);
};

}  // namespace game
