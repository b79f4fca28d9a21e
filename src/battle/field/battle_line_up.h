// The units that stand on the field, as the whole team sees them.
#pragma once

#include <vector>

#include "game.h"

namespace game {

class MapCube;
class TankAI;

/// Names with `_E` are those of an opposing base.
struct BattleLineUp {
  std::vector<Ref<MapCube>> mapCubeList, mapCubeList_E;  ///< cells with a unit, in the order of placement

  // Bonds: one entry for each unit, and the step that each group has reached
  std::vector<int> idJobList, idMettleList, idJobList_E, idMettleList_E;
  OrderedMap<int, int> idJobIndexDic, idMettleIndexDic;

  // Units that react to others
  std::vector<Ref<TankAI>> chuNuTanks, zhenFenTanks;     ///< collect layers when others are hit, or hit
  std::vector<Ref<TankAI>> list_TankHaveCheckPartHp;     ///< when a partner is hurt
  Ref<TankAI> needHelpTank;                              ///< that partner
  std::vector<Ref<TankAI>> list_TankHaveToBattlesCount;  ///< to the number of units
  std::vector<Ref<TankAI>> list_TankHaveEnyDead;         ///< when an enemy dies in their range

  std::vector<Ref<TankAI>> list_userSkillSum;  ///< made by the commander's skills
  Ref<TankAI> summonRole, summonRole_E;        ///< the last one summoned
};

}  // namespace game
