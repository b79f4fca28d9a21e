// All numbers that an enemy fights with. The enemy itself derives from them, and the rules work on them.
#pragma once

#include "data/enums.h"

namespace game {

/// What an enemy is worth in this battle. WL is physical, YS elemental.
struct EnemyAttributes {
  float _hp = 100, _allhp = 0;
  // The saved ones are what timed effects go back to.
  float _damageWL = 0, _damageYS = 0, _saveDamageWL = 0, _saveDamageYS = 0;
  float _defenWL = 0, _defenYS = 0, _saveDefenWL = 0, _saveDefenYS = 0;
  float _defenWLPer = 0, _defenYSPer = 0;  ///< share of damage ignored after defence
  // Resistances, 0 to 1: electric and thermal damage, critical hits, corrosion, burning, slowing, bleeding.
  float _defenDianCiP = 0, _defenReNengP = 0, _defenCritP = 0, _defenFushiP = 0, _defenBurningP = 0,
        _defenSlowP = 0, _defenBleedP = 0;
  float _dodge = 0;    ///< chance
  float _hitRate = 0;  ///< taken off the chance of its target to dodge
  float _range = 0;
  float _ratetime = 0;  ///< seconds from one attack to the next
  float _speed = 4, _saveSpeed = 0;
  int _giveGold = 0, _giveOre = 0;

  bool thisIsBoss = false;
  ZhuDamage zhuDamage = ZhuDamage::WuLi;
  RunMode runMode = RunMode::Ground;
  Target atkTarget = Target::firstEnemy;
  AttackMode atkMode = AttackMode::one;
};

/// What was done to it.
struct EnemyConditions {
  bool slowStart = false, fushiStart = false, bleedStart = false, stunStart = false, burningStart = false,
       lingGMarkStart = false;
  float _addDefenWL = 0, _addDefenYS = 0;    ///< points of defence gained
  float _downDefenWL = 0, _downDefenYS = 0;  ///< shares of defence lost
  int _heapDodgeInt = 0;                     ///< see addUpChance
};

struct EnemyNumbers : EnemyAttributes, EnemyConditions {};

}  // namespace game
