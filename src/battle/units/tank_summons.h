// What a unit makes, and what it is itself when others made it.
#pragma once

#include "game.h"

namespace game {

class TankAI;

struct TankSummons {
  bool iAmSumon = false;
  Ref<TankAI> iAmSumonFrmTank;
  float _sumonLife = 100, _sumonTime = 0;  ///< seconds to live, 0 for no end, and lived
  float buff_xianXGetRateTime_Per = 0;     ///< share of its attack speed that its summons get

  int _robotCount = 0;         ///< since the last special one
  int buff_bgcRobotCount = 0;  ///< more at a time

  int mineCount = 0;  ///< on the field
  int buff_addLei_count = 0;
  bool b_skillTriCallMine = false;  ///< skills place mines
  int _buff_skillTriCallMineCount = 0;
  float _buff_skillTriSlowPer = 0;
};

}  // namespace game
