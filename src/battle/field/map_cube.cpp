#include "battle/field/map_cube.h"

#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(MapCube) {
  FIELD(iAmEbase);
}

namespace {

const Vec3 kOffField{4000, 0, 0};
constexpr float kHeightRange = 0.2f;  ///< share of the range gained on high ground

}  // namespace

bool MapCube::CanPlace(int tankLine) const {
  const Place place = (*SaveManager::me->dataTankM)[tankLine].place;
  return place != (isGround() ? Place::Table : Place::Ground);
}

void MapCube::BuildTank(const std::string& chKey) {
  const SaveManager& save = *SaveManager::me;
  _tankLine = save.dic_ChKey_TankLine.at(chKey);
  const TankDataClass& row = (*save.dataTankM)[_tankLine];
  const Ref<Object> unit = world().copy(UIManager::GetRolePrefab(row.prefabCath), object().position());
  tankAI = unit->get<TankAI>();
  tankAI->myMapCube = *this;
  tankAI->_myLine = _tankLine;
  tankAI->receivedTankData = row;
  tankAI->chKey = chKey;
  tankAI->GetSetAtt();
  if (object().localPosition().y >= kHighGround) {
    _saveAddRadius = tankAI->_radiusSave * kHeightRange;
    tankAI->_radiusSave += _saveAddRadius;
  }

  GameManager& battle = *GameManager::gameManager;
  battle.NowPopSet(true, tankAI->_popCost);
  _idJob = row._idJob;
  _idMettle = battle._receviedIdMettle;
  battle.idJobList.push_back(_idJob);
  battle.idMettleList.push_back(_idMettle);
  battle.mapCubeList.push_back(*this);
}

void MapCube::DestroyTank() {
  if (!tankAI) return log::error("the cell " + object().name() + " has no unit to withdraw");
  GameManager& battle = *GameManager::gameManager;
  tankAI->withdraw();
  tankAI->_radiusSave -= _saveAddRadius;
  battle.NowPopSet(false, tankAI->_popCost);
  std::erase(battle.mapCubeList, Ref<MapCube>(*this));
  const auto dropOne = [](std::vector<int>& list, int id) {
    if (const auto found = std::ranges::find(list, id); found != list.end()) list.erase(found);
  };
  dropOne(battle.idJobList, _idJob);
  dropOne(battle.idMettleList, _idMettle);
  ReplaceMapCube();
  tankAI->object().setPosition(tankAI->object().position() + kOffField);
}

void MapCube::ReplaceMapCube() {
  const Ref<Object> fresh = world().copy(object(), object().parent());
  fresh->setName(object().name());
  fresh->setSiblingIndex(object().siblingIndex());
  object().setPosition(object().position() + kOffField);
}

}  // namespace game
