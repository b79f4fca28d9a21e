// Enemies, and the teams that an opposing base fields.
#pragma once

#include <array>
#include <string>

#include "data/enums.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

/// One row for each kind of enemy, as it is at level 0.
struct EnemyDataClass {
  std::string name;    ///< term
  std::string des;     ///< term
  std::string prefab;  ///< model
  std::string icon;    ///< head picture
  bool isBoss = false;
  Camp camp = Camp::A;
  Job job = Job::zhanDun;

  float _hp = 0;
  float _levelUpPer = 0;  ///< growth with each level, as a fraction
  float _defenWL = 0;     ///< physical defence
  float _defenYS = 0;     ///< elemental defence
  float _defenWLPer = 0;  ///< the same as fractions; they don't grow
  float _defenYSPer = 0;
  float _dodge = 0;  ///< chance, 0 to 1
  // Resistances, 0 to 1: electric and thermal damage, critical hits, corrosion, burning, slowing, bleeding.
  float _defenDianCiP = 0;
  float _defenReNengP = 0;
  float _defenCritP = 0;
  float _defenFushiP = 0;
  float _defenBurningP = 0;
  float _defenSlowP = 0;
  float _defenBleedP = 0;

  RunMode runMode = RunMode::Ground;
  float _moveSpeed = 0;

  ZhuDamage zhuDamage = ZhuDamage::WuLi;
  float _damageWL = 0;  ///< physical damage
  float _damageYS = 0;  ///< elemental damage
  float _range = 0;
  float _rateTime = 0;  ///< seconds from one attack to the next
  float _hitRate = 0;   ///< taken off the chance of its target to dodge
  Target atkTarget = Target::firstEnemy;
  AttackMode atkMode = AttackMode::one;
  std::string bulletPrefab;     ///< used when the model brings none
  std::array<int, 3> skills{};  ///< enemy skills, 0 for none
  std::string buffEffect;       ///< effect that always surrounds it; "0" for none

  int _giveGold = 0;  ///< for its death
  int _giveOre = 0;
  int _costOre = 0;  ///< price in the monster shop

  std::string awkHandbookLevel;  ///< level that opens it in the handbook, "chapter|level"

  // Read by no code.
  float _crit = 0;
  std::string tip;
  std::string tip_des;
};
using EnemyDataClassTable = DataTable<EnemyDataClass>;
using EnemyDataClassObject = TableObject<EnemyDataClass>;

/// A team of an opposing base.
struct TuYangEnemysDataClass {
  std::string name;     ///< term
  std::string tankIDs;  ///< list of unit rows
  int _tankLevel = 0;   ///< read by no code
};
using TuYangEnemysDataClassTable = DataTable<TuYangEnemysDataClass>;
using TuYangEnemysDataClassObject = TableObject<TuYangEnemysDataClass>;

}  // namespace game
