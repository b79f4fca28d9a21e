// Values of talents, devices and geniuses that the rules of battle read. All others are entries of effects.h.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// 0: the unit has none. The numbers are rows of the talent table, or kinds of device effects and rows of the
/// genius table where told.
struct TankTalents {
  float _talentBuff_hpRecover = 0;       ///< 7: recovers while no enemy is near
  float _talentBuff_XianFa = 0;          ///< 9: damage to those nearly unhurt
  float _talentBuff_AnShaF1 = 0;         ///< 53: ambushes the badly hurt
  float _talentBuff_KeXueHGY = 0;        ///< 56: stronger robots and mines
  float _talentBuff_ReadyKaiTangYJ = 0;  ///< 63: explosion after healing
  float _talentBuff_LieShaBN = 0;        ///< damage to those near death

  float _devBuff_Daibu = 0;          ///< device 29: seconds that flying ones are held
  float _devBuff_JieJingBD = 0;      ///< device 33: better blocks
  float _devBuff_MinusCount = 0;     ///< device 38: fewer attacks to a skill
  float _devBuff_Vrobot = 0;         ///< device 53: robots with timed skills
  float _geniusBuff_chaoqianjj = 0;  ///< genius 16: damage to those hardly hurt

  // What effects add to its damage
  float _houfaDmgUpP = 0, _fuchouDmgUpP = 0;  ///< for the next shot only
  float _fuzuoyDmgAdd = 0;                    ///< points

  std::vector<std::string> TextAniOneceList;  ///< texts that are shown once in a battle
};

}  // namespace game
