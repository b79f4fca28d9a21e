// How a unit comes onto a cell, and how it goes.
#include "battle/field/map_cube.h"

#include <utility>

#include "battle/field/game_manager.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/hud/ui_group_job_mettle.h"
#include "battle/hud/upgrade_panel.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "ui/lg.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(MapCube) {
  FIELD(iAmEbase);
  FIELD(mapeCubeName);
}

namespace {

constexpr float kHeightRange = 0.2f;               ///< share of the range gained on high ground
constexpr const char* kOpponent = ";base=6E1F36";  ///< colour of the coin below opposing units
const Color kRangeUp = Color::hex(0x55FFF0);

void dropOne(std::vector<int>& list, int id) {
  // Removes a single entry, because several units can share an id: {3, 3, 5} without one 3 is {3,
  // 5}.
  if (const auto found = std::ranges::find(list, id); found != list.end()) list.erase(found);
}

/// An opposing unit without a hero gets one made for it.
std::string opposingHero(const TankDataClass& row, int tankLine, const std::string& chKey) {
  // A key that was passed in is used as it is; only without one are a hero and a weapon made, both
  // at the opponent's level.
  if (!chKey.empty()) return chKey;
  const int level = TYModeManager::me->_tankLevelEbase;
  const std::string made = BattleFactory::SetSapChData(tankLine, level);
  BattleFactory::SetSnapWeaponData(row.weaponLine, made, float(level), 0);
  return made;
}

GameManager& battle() {
  return *GameManager::gameManager;
}

}  // namespace

void MapCube::created() {
  if (mapeCubeName.empty()) mapeCubeName = object().name();
}

bool MapCube::CanPlace(int tankLine) const {
  const Place place = (*Tables::me->dataTankM)[tankLine].place;
  // Ground cells refuse `Place::Table` and raised cells refuse `Place::Ground`; a unit with any
  // other place may stand on both.
  return place != (isGround() ? Place::Table : Place::Ground);
}

int MapCube::population() const {
  // Needs a unit on the cell.
  return tankAI->_popCost;
}

void MapCube::BuildTank(const TankDataClass& receivedTankData, bool iAmBackTank, int tankLine,
                        const Ref<TankStatus>& tankButton_, const std::string& chKey) {
  tankButton = tankButton_;
  _tankLine = tankLine;
  // A unit that comes back is already held by this cell, so it is only moved here and reset.
  // `PlaceBuff_Set` puts it back into the lists that `PlaceBuff_Remove` took it from when it left.
  if (iAmBackTank) {
    tankAI->object().setPosition(object().position());
    tankButton->iAmBackTank = tankAI->b_iAmBackTank = false;
    tankAI->ResetTank();
    PlaceBuff_Set();
  } else {
    makeUnit(receivedTankData, chKey);
  }
  if (iAmEbase) {
    tankAI->model->get<Model>()->colors += kOpponent;
  } else {
    tankAI->CallRoleChat(RoleChatTrigger::InBattle);
  }
  // Needs the unit's range, so it comes after the unit has been made or reset.
  GaoDiBuff_Set();
  joinField();
  battle().SetHaveTankInBattleSkill(iAmEbase);
  // Comes last, because `DestroyTank` undoes the joining above: population, bonds, lists and
  // range. With `true` the head gets no freeze for it.
  if (B_PlackError(iAmBackTank)) DestroyTank(true);
}

bool MapCube::B_PlackError(bool iAmBackTank) const {
  // Only a unit that comes back is tested, and summons are let through.
  return iAmBackTank && !CanPlace(_tankLine) && !tankAI->iAmSumon;
}

void MapCube::makeUnit(const TankDataClass& row, const std::string& chKey) {
  const Ref<Object> unit = world().copy(Lookups::GetRolePrefab(row.prefabCath), object().position());
  tankAI = unit->get<TankAI>();
  tankAI->myMapCube = *this;
  tankAI->myHeadBtn = tankButton;
  tankAI->_myLine = _tankLine;
  tankAI->receivedTankData = row;
  tankAI->myjob = row.job;
  tankAI->myPlace = row.place;
  tankAI->myCamp = row.camp;
  // An opposing cell may have no head, so the player's key is read from `tankButton` on the
  // player's side only.
  tankAI->chKey = iAmEbase ? opposingHero(row, _tankLine, chKey) : tankButton->chKey;
  tankAI->GetSetAtt();
  if (tankButton) tankButton->tankAI = tankAI;
}

void MapCube::joinField() {
  GameManager& field = battle();
  // Opposing cells bring their own `_idJob` and `_idMettle`, which aren't read from the unit here,
  // and no groups are worked out for them.
  if (iAmEbase) {
    field.idJobList_E.push_back(_idJob);
    field.idMettleList_E.push_back(_idMettle);
    field.mapCubeList_E.push_back(*this);
    return;
  }
  tankButton->object().setParent(field.object(), Keep::Local);
  // Summons take no population, count for no bonds and aren't listed in `mapCubeList`.
  if (tankAI->iAmSumon) return;
  field.NowPopSet(true, population(), false);
  // Kept in the cell so that `leaveBonds` later takes out the same ids that were added here.
  _idJob = tankAI->receivedTankData._idJob;
  _idMettle = tankButton->_receviedIdMettle;
  field.idJobList.push_back(_idJob);
  field.idMettleList.push_back(_idMettle);
  field.mapCubeList.push_back(*this);
  field.dicTank[tankAI->object().instanceId()] = tankAI;
  SetJobAndMettleCombine(*Tables::me->dataJobGroupM, "job");
  SetJobAndMettleCombine(*Tables::me->dataMettleGroupM, "mettle");
  SetJobAndMettleMarkImage(true);
  field.bondsChanged = true;
}

void MapCube::SetJobAndMettleMarkImage(bool add) {
  if (!add) {
    if (jobMettleMarkPannel) jobMettleMarkPannel->destroy();
    jobMettleMarkPannel = nullptr;
    return;
  }
  const GameManager& battle = *GameManager::gameManager;
  jobMettleMarkPannel = world().copy(battle.TankJobMettleMark, battle.markJobMettelBox);
  jobMettleMarkPannel->child(0)->get<Image>()->sprite = Lookups::GetJobSprite(_idJob);
  jobMettleMarkPannel->child(1)->get<Image>()->sprite = Lookups::GetCampSprite(_idMettle);
  // A new mark is visible only while the bonds panel is open.
  ShowJobMettleIcon(UI_GroupJobMettle::me->isOpen());
}

void MapCube::ShowJobMettleIcon(bool show) {
  if (!jobMettleMarkPannel) return;
  const Vec3 at = GameManager::gameManager->mainCamera->worldToScreen(tankAI->model->position());
  jobMettleMarkPannel->setAnchoredPosition({at.x, at.y});
  jobMettleMarkPannel->setActive(show);
}

// Both sides share the effect, the withdrawal and the end of the range bonus. An opposing unit is
// then destroyed and its cell stays in place; a player's unit survives, and goes off the field
// with its cell.
void MapCube::DestroyTank(bool noFreeze) {
  if (!tankAI) return log::error("撤退失败，找不到TankGo!");
  battle().InstantiateEffect("Effect/EF_Sys_Chetui", 1, tankAI->model->position(), {});
  tankAI->withdraw();
  GaoDiBuff_Remove();
  if (iAmEbase) {
    // The exchange leaves 0 behind, so one payment is given back only once.
    battle().NowPopSet(false, std::exchange(_popPaid, 0), true);
    std::erase(battle().mapCubeList_E, Ref<MapCube>(*this));
    tankAI->object().destroy();
    tankAI = nullptr;
    battle().SetHaveTankInBattleSkill(true);
    return;
  }
  // Mirrors `joinField`: a summon added neither population nor bonds there, so nothing is given
  // back.
  if (!tankAI->iAmSumon) {
    battle().NowPopSet(false, population(), false);
    leaveBonds();
  }
  leaveField();
  // The freeze depends on the health left, held between 0 and 1: a share of -0.1 after a heavy
  // last hit counts as 0.
  if (!noFreeze) tankButton->ButtonFreezeStart(std::clamp(tankAI->hpShare(), 0.f, 1.f));
  ReplaceMapCube();
  // The unit is shifted by the same offset rather than set to one point: from x = 3 it goes to x =
  // 4003.
  tankAI->object().setPosition(tankAI->object().position() + vector4000);
  MoveOutTankButton();
}

void MapCube::RemoveTank() {
  // A summon may have left already when its time runs out, so this is no error.
  if (!tankAI) return;
  battle().InstantiateEffect("Effect/EF_Sys_Chetui", 1, tankAI->model->position(), {});
  tankAI->withdraw();
  GaoDiBuff_Remove();
  if (!tankAI->iAmSumon) leaveBonds();
  leaveField();
  // The fresh cell must be copied before this one is destroyed, or the map would keep a gap.
  ReplaceMapCube();
  tankAI->object().destroy();
  if (tankButton) tankButton->object().destroy();
  object().destroy();
}

void MapCube::leaveBonds() {
  // The ids leave the lists before the groups are worked out again.
  dropOne(battle().idJobList, _idJob);
  dropOne(battle().idMettleList, _idMettle);
  RemoveJobAndMettleCombine(*Tables::me->dataJobGroupM, "job");
  RemoveJobAndMettleCombine(*Tables::me->dataMettleGroupM, "mettle");
  SetJobAndMettleMarkImage(false);
  battle().bondsChanged = true;
}

void MapCube::leaveField() {
  battle().upgradeTankPanel->unitLeft(*this);
  // Looks through both lists, so the side needn't be known; erasing what isn't there does nothing.
  for (auto* const units : {&battle().mapCubeList, &battle().mapCubeList_E})
    std::erase(*units, Ref<MapCube>(*this));
  battle().SetHaveTankInBattleSkill(iAmEbase);
  // Reads the unit's id, so the unit must not be destroyed before this.
  battle().dicTank.erase(tankAI->object().instanceId());
  PlaceBuff_Remove();
}

void MapCube::ReplaceMapCube() {
  GameManager& field = battle();
  // A cell whose parent is already the field has no place on the map to fill, so no copy is made.
  // Otherwise the copy takes the same name and index, which keeps the order that helper cells are
  // numbered by.
  if (object().parent() != Ref<Object>(field.object())) {
    const Ref<Object> fresh = world().copy(object(), object().parent());
    fresh->setName(object().name());
    fresh->setSiblingIndex(object().siblingIndex());
  }
  object().setParent(field.object());
  object().setPosition(vector4000);
}

void MapCube::takeOver(MapCube& target) {
  Object& mine = object();
  Object& place = target.object();
  // Counts down, so destroying a child doesn't shift the ones still to come.
  for (int i = mine.childCount(); i-- > 0;) mine.child(i)->destroy();
  while (place.childCount() > 0) place.child(0)->setParent(mine, Keep::Local);
  mine.tag = place.tag;
  mine.setName(place.name());
  mine.setParent(place.parent());
  // Takes the target's index among its siblings, so the order of the cells stays the same.
  mine.setSiblingIndex(place.siblingIndex());
  mine.setPosition(place.position());
  iAmEbase = target.iAmEbase;
  mapeCubeName = target.mapeCubeName;
  place.setParent({});  // who counts the cells in this frame doesn't meet it
  place.destroy();
}

void MapCube::MoveOutTankButton() {
  // Players can't place summons.
  if (!tankAI->iAmSumon) tankButton->object().setParent(battle().selectTankPanel, Keep::Local);
  // These two let `bringIn` find the unit again: the cell it waits on, and the flag that makes
  // `BuildTank` reuse it.
  tankButton->saveMapcube = *this;
  tankButton->iAmBackTank = true;
}

void MapCube::PlaceBuff_Set() {
  if (iAmEbase) return;
  if (tankAI->buff_chuNuHalo) battle().chuNuTanks.push_back(tankAI);
  if (tankAI->buff_zhenFenHalo) battle().zhenFenTanks.push_back(tankAI);
}

void MapCube::PlaceBuff_Remove() {
  // Collected layers are lost when the unit leaves the field.
  if (tankAI->buff_chuNuHalo) tankAI->_chuNuLayer = 0;
  if (tankAI->buff_zhenFenHalo) tankAI->_zhenFenLayer = 0;
  std::erase(battle().chuNuTanks, tankAI);
  std::erase(battle().zhenFenTanks, tankAI);
}

void MapCube::GaoDiBuff_Set() {
  if (!isHigh()) return;
  // The gain is stored, not worked out again on leaving, since the range may change in between. A
  // range of 5 gains 1 and becomes 6; if it has grown to 7 by then, 6 remains.
  _saveAddRadius = tankAI->_radiusSave * kHeightRange;
  tankAI->_radiusSave += _saveAddRadius;
  if (TextBloodManager::me) {
    TextBloodManager::me->TextAni(LG::St("L_b_mpfanweiup"), tankAI->model->position(), kRangeUp,
                                  "TalentAction", 2);
  }
}

void MapCube::GaoDiBuff_Remove() {
  // Tests the cell's present height, so it must run before `ReplaceMapCube` moves the cell away.
  if (isHigh()) tankAI->_radiusSave -= _saveAddRadius;
}

}  // namespace game
