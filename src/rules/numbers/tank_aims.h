// Which enemies a unit prefers, and how many it holds.
#pragma once

#include "data/enums.h"

namespace game {

struct TankAims {
  Target weaTarget = Target::firstEnemy;  ///< whom the weapon picks
  AttackMode weaAtkMode = AttackMode::one;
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
};

}  // namespace game
