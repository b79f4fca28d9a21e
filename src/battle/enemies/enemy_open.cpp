#include "battle/enemies/enemy_open.h"

#include <algorithm>
#include <stdexcept>
#include <utility>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/scene/pools.h"
#include "rules/enemy_scaling.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(EnemyOpen) {}

namespace {

constexpr int kPreload = 5;         ///< copies of each enemy made ready
constexpr int kSkippedWaves = 3;    ///< on hard levels
constexpr int kClashLevelRow = 22;  ///< of the general constants

/// Level and wave bonuses of a group in the mode that is played.
EnemyInput inputFor(const WaveChildDataClass& group) {
  const SaveManager& save = *SaveManager::me;
  const bool season = save.levelMode == LevelMode::Season, clash = save.levelMode == LevelMode::ChongTu;
  EnemyInput input = enemyInput(group, season || clash ? 1 : save._difficult);
  if (season) input._level = seasonEnemyLevel(save._seasonNextLayer);
  if (clash) input._level = clashEnemyLevel(int((*save.dataMyM)[kClashLevelRow]._count), save._teamLevel);
  return input;
}

}  // namespace

void EnemyOpen::created() {
  me = *this;
  _enemyLife = 0;
}

void EnemyOpen::started() {
  const SaveManager& save = *SaveManager::me;
  waves_ = save.getWave;
  if (!waves_) return log::error("level " + save._getLevelID + " has no waves");
  _waveMax = waves_->Count();
  if (_waveMax >= 5 && save.levelMode == LevelMode::Normal && save._difficult >= 2) {
    _startPosition = kSkippedWaves;
    _waveMax -= kSkippedWaves;
  }
  SetAllPrefabPool();
  start(OpenEnemy());
}

void EnemyOpen::SetAllPrefabPool() {
  for (const WaveDataClass& wave : waves_->Table.Rows) {
    if (!wave.waveChildData) throw std::runtime_error("a wave without enemies: " + waves_->name);
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      for (const int line : UIManager::StringToIntList(group._enemyLines)) {
        if (emeyLine_emeyCach.contains(line)) continue;
        const Ref<Object> pattern = UIManager::GetMonsterPrefab((*SaveManager::me->dataEnemyM)[line].prefab);
        if (!pattern) continue;
        emeyLine_emeyCach[line] = pattern;
        world().pools().preload("battlePool", pattern, kPreload);
      }
    }
  }
}

void EnemyOpen::frame() {
  if (_waveMax > 0 && _waveOver == _waveMax && _enemyLife < 1 && !itsVicNoCheck) {
    itsVicNoCheck = true;
    GameManager::gameManager->VictorySet();
  }
  _timr += gameClock().delta();
  if (_timr >= 1) {
    ++_nowtimer;
    _timr = 0;
  }
}

bool EnemyOpen::B_NeedCountTime() const {
  const SaveManager& save = *SaveManager::me;
  return save.levelMode != LevelMode::XunHuan && save.dic_levelOpen.contains("1|5");
}

Routine EnemyOpen::OpenEnemy() {
  co_await seconds(2);
  for (int row = _startPosition; row < waves_->Count(); ++row) {
    const WaveDataClass& wave = (*waves_)[row];
    _nowtimer = 0;
    _timr = 0;
    makeOverList.clear();
    co_await until([] { return !SaveManager::gamePause; });
    if (row == _startPosition) {
      co_await seconds(10);
      if (B_NeedCountTime()) co_await seconds(_startPosition == 0 ? 10.f : 20.f);
      b_chongTuFirstOver = true;
    }
    ++_waveNow;
    b_canNextOpen = false;  // called when it was coming anyway
    maxMave = _waveNow >= _waveMax;
    int gold = wave._waveGold;
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      start(SetEnemyPrefab(group, std::exchange(gold, 0)));
    }
    co_await waveTime(wave._waveRate);
    if (maxMave) co_await seconds(2);
    ++_waveOver;
  }
}

Routine EnemyOpen::waveTime(float length) {
  for (int passed = 0; passed < int(length); ++passed) {
    co_await until([] { return !SaveManager::gamePause; });
    if (_enemyLife < 1 && makeOverList.empty()) break;
    if (std::exchange(b_canNextOpen, false)) break;
    co_await seconds(1);
  }
}

Routine EnemyOpen::SetEnemyPrefab(const WaveChildDataClass& group, int waveGold) {
  // The group is a row of the level's table, which this behaviour holds.
  const std::vector<int> lines = UIManager::StringToIntList(group._enemyLines);
  if (lines.empty()) co_return;
  const int line = lines[std::size_t(chance().whole(0, int(lines.size()) - 1))];
  makeOverList.push_back(line);
  co_await seconds(group._delayTime);
  for (int i = 1; i <= group._count && emeyLine_emeyCach.contains(line); ++i) {
    co_await until([] { return !SaveManager::gamePause; });
    EnemyInput input = inputFor(group);
    input._waveGold = i == group._count ? waveGold : 0;
    sendEnemy(line, std::move(input), group._routeID);
    co_await seconds(group._gapTime);
  }
  if (const auto mine = std::ranges::find(makeOverList, line); mine != makeOverList.end()) {
    makeOverList.erase(mine);
  }
}

void EnemyOpen::sendEnemy(int enemyLine, EnemyInput input, int routeID) {
  const GetWaypointManager& ways = *GetWaypointManager::me;
  input.waypoints = ways.GetOne(routeID);
  const Vec3 first = input.waypoints.at(0);
  const Ref<Object> enemy = world().pools().take("battlePool", emeyLine_emeyCach.at(enemyLine), first);
  GameManager::dic_enmInsID_routeID[enemy->instanceId()] = std::min(routeID, int(ways.tslist.size()) - 1);
  enemy->get<EnemyAI>()->ResetMe(enemyLine, input);
  ++_enemyLife;
}

}  // namespace game
