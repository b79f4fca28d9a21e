// Whom a unit perceives, and whom it aims at.
#pragma once

#include <vector>

#include "battle/fighter.h"
#include "data/enums.h"

namespace game {

class EnemyAI;
class TankAI;

struct TankSenses {
  // In range, in the order in which they came
  std::vector<Ref<EnemyAI>> enemylist;
  std::vector<Ref<TankAI>> tankList;            ///< only of units that care for partners
  std::vector<Ref<BoxCollider>> groundBoxList;  ///< ground cells, of units that place something there

  // The last shot
  std::vector<Ref<Fighter>> shootList;  ///< each gets a projectile; one listed twice gets two
  Ref<Fighter> oneTarget;
  Ref<Fighter> longdisTarget, neardisTarget;  ///< the farthest and nearest when they were last looked for

  Target weaTarget = Target::firstEnemy;  ///< whom the weapon picks
  AttackMode weaAtkMode = AttackMode::one;
  Ref<EnemyAI> atkMeTarget;                   ///< an enemy that attacks it: comes before most others
  bool targetLong = false;                    ///< always faces the farthest one
  bool targetNear = false;                    ///< its weapon picks the nearest one
  bool fashiKiler = false, flyKiler = false;  ///< prefers enemies that shoot from afar, that fly
  int _fashiKlier_addDmg = 0, _flyKlier_addDmg = 0;
  bool tauntFly = false;       ///< holds flying ones too
  bool atkAddOneTrue = false;  ///< shoots at a second one

  // How many enemies it holds at most: now, and without what changes it for a time
  int _attackMeCount = 0, _attackMeCountSave = 0;
  bool attackMeCountIsMax = false;
  float _tauntTime = 0;
  int _tauntAddCount = 0;

  bool duxingTrue = false;   ///< fights best alone ...
  bool buff_duxing = false;  ///< ... and is alone now

  // Seconds since the last look and taunt
  float _lookTime = 0, _timerTaunt = 0;
  float _lookTimeMax = 0.04f;
};

}  // namespace game
