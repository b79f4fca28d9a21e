#include "battle/field/battle_line_up.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/raised_attribute.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "rules/bonds.h"
#include "ui/audio_control.h"
#include "ui/key_strings.h"

namespace game {

namespace {

constexpr float kShown = 1.5f;  ///< seconds

template <class Fighters, class Other>
bool contains(const Fighters& list, const Other& fighter) {
  return std::ranges::find(list, fighter) != list.end();
}

}  // namespace

void BattleLineUp::SetAllTankToAtt(int typeID, float value, bool add, Place needPlace) {
  if (mapCubeList.empty()) return;
  if (AudioControl::me) AudioControl::me->GoGUIAudio("levelUp");
  for (const Ref<MapCube>& cell : mapCubeList) {
    if (!cell || !cell->tankAI) continue;
    const Place place = cell->tankAI->myPlace;
    if (needPlace != Place::All && place != Place::All && place != needPlace) continue;
    SetAttToTank(*cell->tankAI, typeID, value, add);
    cell->tankAI->SetStarUp();
  }
}

void BattleLineUp::SetAttToTank(TankAI& unit, int typeID, float value, bool add) {
  const float change = add ? value : -value;
  switch (typeID) {
    case kRaisedDamage:
      unit._upDamageP += change;
      break;
    case kRaisedPhysicalDefence:
      unit._upDefenWLP += change;
      break;
    case kRaisedElementalDefence:
      unit._upDefenYSP += change;
      break;
    case kRaisedCritical:
      unit._upCritP += change;
      break;
    case kRaisedAttackSpeed:
      unit._upRatetimeP += change;
      break;
    case kRaisedRange:
      unit._upRangeP += change;
      break;
    case kRaisedDodge:
      unit._upDodgeP += change;
      break;
    case kRaisedHitRate:
      unit._upHitRateP += change;
      break;
    case kRaisedBlocks:
      unit._attackMeCountSave = unit._attackMeCount += int(value);
      break;
    case kRaisedHitPoints:
      unit._allhp *= 1 + value;
      break;
    default:
      break;
  }
}

void BattleLineUp::SpreadBonds() {
  if (!std::exchange(bondsChanged, false)) return;
  const Tables& save = *Tables::me;
  std::vector<int> held;
  const auto hold = [&held](const JobDataClassObject& groups, const OrderedMap<int, int>& running) {
    for (const JobDataClass& row : groups.Table.Rows) {
      const std::vector<int> type = KeyStrings::StringToIntList(row.type);
      const int* const step = running.find(type.at(0));
      if (step && *step == type.at(1)) held.push_back(row.groupPavID);
    }
  };
  hold(*save.dataJobGroupM, idJobIndexDic);
  hold(*save.dataMettleGroupM, idMettleIndexDic);
  for (const Ref<MapCube>& cell : mapCubeList) {
    if (!cell || !cell->tankAI || cell->tankAI->b_iAmBackTank) continue;
    const TankDataClass& unit = cell->tankAI->receivedTankData;
    std::vector<int> mine;
    std::ranges::copy_if(held, std::back_inserter(mine), [&](int row) {
      return bondReaches((*save.dataGroupSkillM)[row].groTarget, unit.camp, unit.job);
    });
    cell->tankAI->SetGroupSkill(mine);
  }
}

void BattleLineUp::CallToPartnerHPMinBuff(float remainHpPer, const Ref<TankAI>& hurt) {
  if (!b_havePartnerHpCheckSkill || list_TankHaveCheckPartHp.empty()) return;
  needHelpTank = hurt;
  if (hurt->PlaceInGround()) return;
  for (const Ref<TankAI>& unit : list_TankHaveCheckPartHp) {
    if (unit && !unit->b_iAmBackTank && contains(unit->tankList, hurt))
      unit->Check_PartnerHPMin_Skill(remainHpPer);
  }
}

void BattleLineUp::CallRangeEnemyDeadBuff(const Ref<EnemyAI>& dead) {
  for (const Ref<TankAI>& unit : list_TankHaveEnyDead) {
    if (unit && contains(unit->enemylist, dead)) unit->happened(Moment::EnemyDied);
  }
}

void BattleLineUp::SetHaveTankInBattleSkill(bool isEBase) {
  const int units = int((isEBase ? mapCubeList_E : mapCubeList).size());
  for (const Ref<TankAI>& unit : list_TankHaveToBattlesCount) {
    if (!unit || unit->myMapCube->iAmEbase != isEBase) continue;
    unit->happened(Moment::LineUpChanged, {.count = units});
    GameManager::gameManager->InstantiateEffect("Effect/EF_buff_yjZhiXing", kShown, unit->object().position(),
                                                {});
  }
}

void BattleLineUp::AddChuNuLayer(const Ref<TankAI>& hurt) {
  for (const Ref<TankAI>& unit : chuNuTanks) {
    if (unit && contains(unit->tankList, hurt)) unit->AddBuffLayer(0);
  }
}

void BattleLineUp::AddZhenFenLayer(const Ref<EnemyAI>& hit) {
  for (const Ref<TankAI>& unit : zhenFenTanks) {
    if (unit && contains(unit->enemylist, hit)) unit->AddBuffLayer(1);
  }
}

}  // namespace game
