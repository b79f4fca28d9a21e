#include "data/state/levels_state.h"

#include "data/tables.h"
#include "rules/levels.h"

namespace game {

int LevelsState::GetAllStar() const {
  return starsIn(dic_levelOpen, kCampaign);
}

int LevelsState::GetAllStar_Challenge() const {
  return starsIn(dic_levelOpen, kChallenge);
}

int LevelsState::GetReMainStar(int added) const {
  return added + GetAllStar() - _oneLvNeedStar * (_userLevel - 1);
}

bool LevelsState::AwakeSetUserLevel() {
  const int level = playerLevel(GetAllStar(), _oneLvNeedStar);
  if (level <= _userLevel) return false;
  _userLevel = level;
  return true;
}

void LevelsState::GetNextPataLayer() {
  _pataNextLayer = std::min(highestLayer(dic_levelOpen, kTower) + 1, Tables::me->dataLevelPataM->Count());
}

void LevelsState::GetNextXunHuanLayer() {
  const int highest = highestLayer(dic_levelOpen, kLoop);
  _xunhuanNextLayer = highest + 1;
  if (highest >= 0) _waveXunHuanSaveOver = highest * 10;
}

void LevelsState::GetNextSeasonLayer() {
  _seasonNextLayer = highestLayer(dic_levelOpen, kSeasonClimb) + 1;
}

}  // namespace game
