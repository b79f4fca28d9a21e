// What lies on the ground and explodes under enemies.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

class EnemyAI;
class TankAI;

/// The explosion of a mine: hurts and slows all enemies around it, then is gone.
class MineBullet final : public Behaviour {
 public:
  float _damage = 0;
  bool iAmSkill = false;   ///< exactly that; otherwise a share of each enemy's hit points comes on top
  float _upDamageP = 0;    ///< fraction
  float _slowPercent = 1;  ///< speed that is left; 0 or less freezes almost
  float _slowTime = 0;     ///< seconds
  float _upRange = 0;      ///< fraction
  Ref<Object> audio;       ///< template of its sound

 protected:
  void started() override;

 private:
  void Atk();
};

/// Lies in wait for enemies on the ground. Who lays it says what it is worth; the commander's is worth what
/// the table of his skills says.
class Mine final : public Behaviour {
 public:
  static constexpr int kLayer = 14;

  Ref<Object> mineBullet;   ///< template of the explosion
  std::string skillEffect;  ///< shown with it; empty: none

  Ref<TankAI> tankAI;        ///< the unit that laid it, if one did
  bool helpNewGame = false;  ///< also waits for those that fly
  bool b_penetrate = false;  ///< stays, and hurts everybody who crosses it once
  float _damage = 0, _upDamageP = 0;
  float _slowPercent = 1, _upSlowPercent = 0, _slowTime = 0;
  float _upRange = 0;
  bool onMine = false;  ///< explodes in the next frame

 protected:
  void contactBegan(const Contact& contact) override;
  void frame() override;

 private:
  /// Those in the air set off only the mines of units.
  bool NotFlyEnemy(const EnemyAI& enemy) const;
  void PenetrateDamage(const Ref<EnemyAI>& enemy);
  void MineAwake();
  void giveBackUse();  ///< the commander may lay another one

  std::vector<Ref<EnemyAI>> list_penetrateOverEnmys;
};

}  // namespace game
