// What an enemy can do: its row, raised by level, wave and mode.
#pragma once

#include "data/enums.h"
#include "game.h"

namespace game {

/// Its own values: what is in force besides is added when they are used (rules/enemy_in_force.h). Fractions
/// unless told.
struct EnemyStrength {
  int _dataLine = 0;  ///< row of the enemy table
  bool thisIsBoss = false;
  ZhuDamage zhuDamage = ZhuDamage::WuLi;  ///< the damage it deals
  RunMode runMode = RunMode::Ground;
  Target atkTarget = Target::firstEnemy;
  AttackMode atkMode = AttackMode::one;

  // Points
  float _damageWL = 0, _damageYS = 0;
  float _defenWL = 0, _defenYS = 0;
  float _addDefenWL = 0, _addDefenYS = 0;
  float _downDefenWL = 0, _downDefenYS = 0;  ///< fractions taken off

  // Damage that is ignored: physical, elemental, electromagnetic, thermal
  float _defenWLPer = 0, _defenYSPer = 0, _defenDianCiP = 0, _defenReNengP = 0;
  // Resistance to critical hits, corrosion, burning, slowing, bleeding
  float _defenCritP = 0, _defenFushiP = 0, _defenBurningP = 0, _defenSlowP = 0, _defenBleedP = 0;
  float _dodge = 0;
  int _heapDodgeInt = 0;  ///< percentage points that pile up with every hit

  float _speed = 4;  ///< world units a second
  float _range = 0;
  float sight() const { return _range * 0.65f; }  ///< distance up to which it notices others
  float _ratetime = 0, _upRatetimeP = 0;  ///< seconds from one attack to the next, and the share taken off
  float _timer = 0;                       ///< seconds since the last one
  float _hitRate = 0, _upHitRateP = 0;
  float _hpRecover = 0;  ///< hit points a second
  int _giveGold = 0, _giveOre = 0;
};

}  // namespace game
