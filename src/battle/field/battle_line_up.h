// The units that stand on the field, as the whole team sees them.
#pragma once

#include <vector>

#include "data/enums.h"
#include "game.h"

namespace game {

class EnemyAI;
class MapCube;
class TankAI;

/// Names with `_E` are those of an opposing base. Nobody joins or leaves while an operation walks a list.
struct BattleLineUp {
  std::vector<Ref<MapCube>> mapCubeList, mapCubeList_E;  ///< cells with a unit, in the order of placement
  OrderedMap<int, Ref<TankAI>> dicTank;  ///< the player's units by the instance of their object

  // Bonds: one entry for each unit, and the step that each group has reached
  std::vector<int> idJobList, idMettleList, idJobList_E, idMettleList_E;
  OrderedMap<int, int> idJobIndexDic, idMettleIndexDic;
  bool bondsChanged = false;  ///< the units on the field don't know it yet

  // Units that react to others
  std::vector<Ref<TankAI>> chuNuTanks, zhenFenTanks;     ///< collect layers when others are hit, or hit
  std::vector<Ref<TankAI>> list_TankHaveCheckPartHp;     ///< when a partner is hurt ...
  bool b_havePartnerHpCheckSkill = false;                ///< ... if there are any
  Ref<TankAI> needHelpTank;                              ///< that partner
  std::vector<Ref<TankAI>> list_TankHaveEnyDead;         ///< when an enemy dies in their range
  std::vector<Ref<TankAI>> list_TankHaveToBattlesCount;  ///< attack faster for each unit of their side

  /// One attribute of the player's units on the field that may stand there, for the rest of the battle.
  void SetAllTankToAtt(int typeID, float value, bool add, Place needPlace);
  static void SetAttToTank(TankAI& unit, int typeID, float value, bool add);
  /// Every frame. Tells each unit which bonds reach it, once all who were placed are ready.
  void SpreadBonds();
  /// One of the player's units may say something about it.
  void CallRoleChat(RoleChatTrigger trigger) const;
  // What happened, for the units that react to it
  void SetHaveTankInBattleSkill(bool isEBase);  ///< somebody joined or left that side
  void CallToPartnerHPMinBuff(float remainHpPer, const Ref<TankAI>& hurt);
  void CallRangeEnemyDeadBuff(const Ref<EnemyAI>& dead);
  void AddChuNuLayer(const Ref<TankAI>& hurt);
  void AddZhenFenLayer(const Ref<EnemyAI>& hit);
};

}  // namespace game
