// Whom the opponent fields.
#include "battle/field/map_cube.h"
#include "battle/field/ty_mode_data_manager.h"
#include "battle/field/ty_mode_manager.h"
#include "content/scenery/scenery.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "rules/clash.h"
#include "rules/key_lists.h"

namespace game {

namespace {

// The order of this list is the order in which cells are filled. _mapU and _mapD are positions in
// it, so it has to stay the same during a battle.
std::vector<Ref<MapCube>> cellsOf(bool raised) {
  const Object& half = FindMe_EnenmyHome::me->object();
  return half.child(raised ? "MapCube" : "MapCubeGround")->allBelow<MapCube>();
}

const TankDataClass& rowOf(int tankLine) {
  return (*Tables::me->dataTankM)[tankLine];
}

}  // namespace

bool TYModeManager::PopIsMax(int tankLine) const {
  return opposingBaseIsFull(_popNow, rowOf(tankLine).cost);
}

void TYModeManager::StartTankAI() {
  if (choiceTankLines.empty()) return;
  const int line = choiceTankLines.front();
  b_popIsMax = PopIsMax(line);
  // The row stays in the list. physicsStep doesn't call again once the flag is set.
  if (b_popIsMax) return;
  // Removed before building, so a row that finds no free cell is gone as well.
  choiceTankLines.erase(choiceTankLines.begin());
  BuildTank(line);
}

void TYModeManager::BuildTank(int tankLine) {
  const TankDataClass& row = rowOf(tankLine);
  const bool isRaised = row.place != Place::Ground;
  const std::vector<Ref<MapCube>> cells = cellsOf(isRaised);
  // A reference, so the search moves the member itself and the next unit goes on from there. With
  // a helper on cell 0 the unit takes cell 1 and the counter becomes 2; cell 0 is not tried again,
  // even if the helper leaves.
  std::size_t& next = isRaised ? _mapU : _mapD;
  while (next < cells.size() && cells[next]->tankAI) ++next;  // a helper may stand there
  if (next >= cells.size()) return;
  MapCube& cell = *cells[next++];
  cell.BuildTank(row, false, tankLine, {});
  // The cell keeps the very amount that is added to _popNow, so the two agree.
  cell._popPaid = opposingPopulation(row.cost);
  _popNow += cell._popPaid;
  ++_roleCount;
}

void TYModeManager::StartTankAI_UserTeam() {
  const TYMode_DataManager& team = *TYMode_DataManager::me;
  if (_userTeamChild >= team.inTeamList.size()) return;
  const std::string& hero = team.inTeamList[_userTeamChild];
  const int* const cell = team.dic_chKey_mapCubeID.find(hero);
  if (!cell) return log::info("TYMode_DataManager中站位数据中没有该角色" + hero);
  // A hero's key begins with its row in the table of units.
  const int line = KeyLists::StringToIntList(hero).at(0);
  BuildTank_UserTeam(*cell, line, hero);
  ++_userTeamChild;
  b_popIsMax = PopIsMax(line);
}

void TYModeManager::BuildTank_UserTeam(int mapCubeID, int tankLine, const std::string& chKey) {
  // 107 means the raised cell named "7", and 7 the one of that name on the ground. Names must be
  // the bare number to match. When the cell is occupied or missing, nobody is placed or counted.
  const bool isRaised = mapCubeID >= kRaisedCell;
  const std::string name = std::to_string(isRaised ? mapCubeID - kRaisedCell : mapCubeID);
  for (const Ref<MapCube>& cell : cellsOf(isRaised)) {
    if (cell->mapeCubeName != name) continue;
    if (cell->tankAI) return;
    cell->BuildTank(rowOf(tankLine), false, tankLine, {}, chKey);
    ++_roleCount;
    return;
  }
}

}  // namespace game
