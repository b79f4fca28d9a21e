/*
 * Works out the player's progress from the cleared levels in dic_levelOpen: stars, player level
 * and the next layer of each climbing mode. The results of the layer and level methods are stored
 * in fields, so they must be called again after dic_levelOpen changes.
 */
#include "data/state/levels_state.h"

#include <algorithm>

#include "data/state/items_state.h"
#include "data/tables.h"
#include "rules/level_rewards.h"
#include "rules/levels.h"

namespace game {

bool LevelsState::isNews(const std::string& levelID) const {
  return !isLedAfterDefeat() && std::ranges::find(news, levelID) != news.end();
}

const DayCounts* LevelsState::attemptsOf(LevelMode mode) const {
  if (mode == LevelMode::Challenge) return &hasChallData;
  return mode == LevelMode::ChongTu ? &hasChongTuData : nullptr;
}

bool LevelsState::canPayFor(LevelMode mode, const LevelDataClass& level) const {
  // Modes with counted attempts are decided here alone; what the player owns matters only for the
  // others.
  if (const DayCounts* const attempts = attemptsOf(mode)) return attempts->remainCount > 0;
  const EntryCost cost = entryCost(mode, level);
  return owned(cost.item) >= cost.count;
}

int LevelsState::GetAllStar() const {
  return starsIn(dic_levelOpen, kCampaign);
}

int LevelsState::GetAllStar_Challenge() const {
  return starsIn(dic_levelOpen, kChallenge);
}

int LevelsState::GetReMainStar(int _addStar) const {
  // With 10 stars a level, 24 stars and player level 3, this gives 24 - 10 * 2 = 4.
  return _addStar + GetAllStar() - _oneLvNeedStar * (_userLevel - 1);
}

bool LevelsState::AwakeSetUserLevel() {
  const int level = playerLevel(GetAllStar(), _oneLvNeedStar);
  // The level never falls here, even if the stars would give a lower one.
  if (level <= _userLevel) return false;
  _userLevel = level;
  return true;
}

void LevelsState::GetNextPataLayer() {
  // Stops at the number of tower rows, so clearing the last layer leads to no layer beyond the
  // table.
  _pataNextLayer = std::min(highestLayer(dic_levelOpen, kTower) + 1, Tables::me->dataLevelPataM->Count());
}

void LevelsState::GetNextXunHuanLayer() {
  const int highest = highestLayer(dic_levelOpen, kLoop);
  _xunhuanNextLayer = highest + 1;
  // Each layer counts as ten waves: highest layer 4 gives wave 40. A negative highest leaves the
  // record as it was.
  if (highest >= 0) _waveXunHuanSaveOver = highest * 10;
}

void LevelsState::GetNextSeasonLayer() {
  _seasonNextLayer = highestLayer(dic_levelOpen, kSeasonClimb) + 1;
}

}  // namespace game
