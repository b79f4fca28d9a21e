/*
 * Carries a hero from the deploy bar to a cell. CreatDestroyTank() builds the unit ahead of time
 * on a cell far away; during a drag SetTank() calls CheckPlace() to judge the cell under the
 * pointer, and after the drop it moves the waiting cell there and builds. The drag itself is
 * static state that others set and SetTank() ends. The rest looks up heroes' names, rows and
 * levels, and shows ranges.
 */
#include "battle/field/battle_placement.h"

#include "battle/enemies/range_mesh.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube_parent.h"
#include "battle/hud/tank_status.h"
#include "battle/units/tank_ai.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/look/look.h"
#include "rules/positions.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr float kAboveGround = 0.1f;

}  // namespace

bool BattlePlacement::isAiming() {
  // The second half covers the frame in which aiming ended, so that its tap isn't also taken for
  // something else.
  return b_userSkillPointer || aimingEnded == gameClock().frame();
}

Ref<TankStatus> BattlePlacement::SetHeadButton(const std::string& chKey) {
  if (chKey.empty()) {
    log::error("chekey==NULL");
    return {};
  }
  const Ref<Object> head = world().copy(tankHeadButton, selectTankPanel);
  // The counter only grows, so the names run `head_0`, `head_1` and so on without repeating.
  head->setName("head_" + std::to_string(_headCount++));
  const Ref<TankStatus> status = head->get<TankStatus>();
  status->SetMarkBox(chKey);
  return status;
}

void BattlePlacement::CreatDestroyTank(TankStatus& head) {
  const Ref<Object>& platforms = MapCubeParent::me->tableMapCubeParent;
  if (!platforms || platforms->childCount() == 0) return log::error("MapCubeParent上没有挂接mapCube");
  const Ref<Object> cell = world().copy(platforms->child(0), GameManager::gameManager->object());
  cell->setPosition(MapCube::vector4000);
  touchMapCube = cell->get<MapCube>();
  // `touchMapCube` stays on this new cell afterwards, until the next look at the field replaces
  // it.
  touchMapCube->BuildTank(head.dataTank, false, head._tankLine, head);
  touchMapCube->DestroyTank(true);
}

int BattlePlacement::GetTankline(const std::string& chKey) {
  return RosterState::me->dic_ChKey_TankLine.at(chKey);
}

int BattlePlacement::GetCampID(int tankLine) {
  return (*Tables::me->dataTankM)[tankLine].camp == Camp::A ? 1 : 2;
}

std::string BattlePlacement::GetChName(const std::string& chKey, int tankLine) {
  // A nickname wins over the name in the table, whatever row was passed.
  if (const std::string* const nickName = RosterState::me->dic_ChKey_NickName.find(chKey)) return *nickName;
  return LG::St((*Tables::me->dataTankM)[tankLine < 0 ? GetTankline(chKey) : tankLine].name);
}

int BattlePlacement::GetChKeyLevel(const std::string& chKey) {
  // The level belongs to the position, not to the hero: whoever stands at a position in the
  // selected team has that position's level.
  for (int position = 0; position < kPositions; ++position) {
    const auto* const teams = RosterState::me->dic_ChPoint_teamIDOrChKey.find(position);
    const std::string* const hero = teams ? teams->find(RosterState::me->_selectTeamID) : nullptr;
    if (hero && *hero == chKey) return RosterState::me->dic_ChPoint_Level.at(position);
  }
  return 1;
}

void BattlePlacement::CheckPlace() {
  const Ref<MapCube> cell = BattleQueries::cellUnderPointer(_receviedTankLine);
  isColliderMapCube = bool(cell);
  if (!isColliderMapCube) {
    // `touchMapCube` and `b_mapCubeHaveTank` keep their values from the last cell here, so
    // `canNotPlace` alone has to stop a drop.
    canNotPlace = true;
    return;
  }
  touchMapCube = cell;
  b_mapCubeHaveTank = touchMapCube->tankAI || touchMapCube->iAmEbase;
  canNotPlace = !touchMapCube->CanPlace(_receviedTankLine);
}

void BattlePlacement::SetTank() {
  if (_receviedStarDrag == None) return;
  CheckPlace();
  if (_receviedStarDrag != Dropped) return;
  // Cleared before the refusals below, so that a drop on a bad cell ends the drag too instead of
  // being tried again every frame.
  _receviedStarDrag = None;
  if (canNotPlace || b_mapCubeHaveTank) return;
  TankStatus& head = *receviedButton;
  CheckIAmBackTank(head, *touchMapCube);
  // From here on the unit's own cell counts, which has just taken over the chosen one.
  touchMapCube = head.saveMapcube;
  touchMapCube->BuildTank(receivedTankData, head.iAmBackTank, _receviedTankLine, head);
}

void BattlePlacement::CheckIAmBackTank(TankStatus& head, MapCube& target) {
  if (head.iAmBackTank) head.saveMapcube->takeOver(target);
}

void BattlePlacement::ShowRange(const Vec3& center, float range, const Color& color) {
  rangeMesh->setPosition(center + Vec3(0, kAboveGround, 0));
  // The collider and the drawn circle get the same number, so that what is outlined matches what
  // is seen.
  rangeMesh->get<SphereCollider>()->radius = range;
  Effect& circle = *rangeMesh->get<Effect>();
  circle.scale = range;
  circle.tint = color;
  rangeMesh->get<RangeMesh>()->lockEnter = false;
  rangeMesh->setActive(true);
}

void BattlePlacement::HideRangeMesh() {
  rangeMesh->get<RangeMesh>()->ResetAllColor();
  rangeMesh->setActive(false);
}

void BattlePlacement::ShowDuXingRange() const {
  // `tankAI` is used unchecked here and in CloseDuXingRange(), so `mapCubeList` may hold only
  // cells that have a unit.
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) cell->tankAI->ShowDXRangeMesh();
}

void BattlePlacement::CloseDuXingRange() const {
  for (const Ref<MapCube>& cell : GameManager::gameManager->mapCubeList) cell->tankAI->CloseDXRangeMesh();
}

}  // namespace game
