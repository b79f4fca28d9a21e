/*
 * Passes on to the units in the field what concerns the whole team: raised attributes, bonds, and
 * events such as a hurt partner or a dead enemy. Attributes go to each unit found through the
 * player's cells. Bonds are spread only when bondsChanged is set, and they follow the steps
 * reached in the two index maps. Events go to the lists of units that react to them, mostly
 * narrowed to those that have the hurt or dead one in their own range lists.
 */
#include "battle/field/battle_line_up.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/field/map_cube.h"
#include "battle/raised_attribute.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "rules/bonds.h"
#include "rules/key_lists.h"
#include "ui/audio_control.h"

namespace game {

namespace {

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
    TankAI& unit = *cell->tankAI;
    // Place::All on either side fits everything. A raise for Place::Ground thus reaches ground
    // units and those that may stand anywhere, but not units of the table.
    if (needPlace != Place::All && unit.myPlace != Place::All && unit.myPlace != needPlace) continue;
    SetAttToTank(unit, typeID, value, add);
    unit.SetStarUp();
  }
}

void BattleLineUp::SetAttToTank(TankAI& unit, int typeID, float value, bool add) {
  // Taking a raise back needs the same value with `add` false, since only the sign differs.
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
      if (!unit.neverCritical()) unit._upRatetimeP += change;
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
    case kRaisedHitPoints: {
      // Gains add up on the original hit points instead of multiplying. With gainedHp at 0.2 and a
      // change of 0.1 the factor is 1.3 / 1.2, so 1200 becomes 1300, as 1000 raised by 30%. It
      // must be worked out before gainedHp changes. Scaling _hp by the same factor keeps the share
      // of health that is left.
      const float factor = (1 + unit.gainedHp + change) / (1 + unit.gainedHp);
      unit.gainedHp += change;
      unit._allhp *= factor;
      unit._hp *= factor;
      break;
    }
    default:
      break;
  }
}

void BattleLineUp::SpreadBonds() {
  // Reads and clears the flag in one go, so the frames without a change end here.
  if (!std::exchange(bondsChanged, false)) return;
  const Tables& save = *Tables::me;
  std::vector<int> held;
  const auto hold = [&held](const JobDataClassObject& groups, const OrderedMap<int, int>& running) {
    for (const JobDataClass& row : groups.Table.Rows) {
      const std::vector<int> type = KeyLists::StringToIntList(row.type);
      // A row's type holds a group and a step, and both must be there, as at() throws otherwise.
      // The step has to match exactly: a row with 3 and 2 holds while group 3 stands at step 2,
      // and no longer at step 3.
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
    // An empty list is passed as well, so a unit also learns that no bond reaches it any more.
    cell->tankAI->SetGroupSkill(mine);
  }
}

void BattleLineUp::CallRoleChat(RoleChatTrigger trigger) const {
  if (mapCubeList.empty()) return;
  // The upper end is left out of the draw, so the index stays inside the list. If the drawn cell
  // has no unit, nobody speaks.
  const Ref<MapCube>& cell = mapCubeList[std::size_t(chance().whole(0, int(mapCubeList.size())))];
  if (cell->tankAI) cell->tankAI->CallRoleChat(trigger);
}

void BattleLineUp::CallToPartnerHPMinBuff(float remainHpPer, const Ref<TankAI>& hurt) {
  if (!b_havePartnerHpCheckSkill || list_TankHaveCheckPartHp.empty()) return;
  // Noted before the units are asked, so their checks can find the partner here. It is also noted
  // for a hurt ground unit, although nobody is asked about that one.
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
  // The count is read from the cell list, so the unit that joined or left must be entered there or
  // taken out before this call.
  const int placed = int((isEBase ? mapCubeList_E : mapCubeList).size());
  for (const Ref<TankAI>& unit : list_TankHaveToBattlesCount) {
    if (!unit || unit->IAmBackTank() || unit->myMapCube->iAmEbase != isEBase) continue;
    unit->happened(Moment::LineUpChanged, {.count = placed});
    unit->CreatEffect("EF_buff_yjZhiXing", 1.5f, unit->object().position());
  }
}

void BattleLineUp::AddChuNuLayer(const Ref<TankAI>& hurt) {
  for (const Ref<TankAI>& unit : chuNuTanks) {
    if (unit && contains(unit->tankList, hurt)) unit->AddBuffLayer(0);
  }
}

// Counterpart of AddChuNuLayer: it looks through enemylist instead of tankList, and passes 1 where
// that one passes 0.
void BattleLineUp::AddZhenFenLayer(const Ref<EnemyAI>& hit) {
  for (const Ref<TankAI>& unit : zhenFenTanks) {
    if (unit && contains(unit->enemylist, hit)) unit->AddBuffLayer(1);
  }
}

}  // namespace game
