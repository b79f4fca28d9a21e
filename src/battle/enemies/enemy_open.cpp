// The clock of the waves, how they end, and how an enemy gets onto the field.
#include "battle/enemies/enemy_open.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open_ebase.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/hud/ui_dialogue.h"
#include "battle/hud/ui_wave_tips.h"
#include "data/battle_layout.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/scene/pools.h"
#include "rules/battle_result.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(EnemyOpen) {}

namespace {

constexpr int kPreload = 5;  ///< copies of each enemy made ready

Ref<Object> templateOf(int enemyLine) {
  return UIManager::GetMonsterPrefab((*Tables::me->dataEnemyM)[enemyLine].prefab);
}

}  // namespace

void EnemyOpen::created() {
  me = *this;
  _enemyLife = 0;
}

void EnemyOpen::started() {
  isReverse = LevelsState::me->_getLevelData.reverse;
  AwakeReSet();
}

void EnemyOpen::AwakeReSet() {
  const LevelsState& save = *LevelsState::me;
  waves_ = save.getWave;
  if (!waves_) return log::error("level " + save._getLevelID + " has no waves");
  _waveNow = _waveOver = 0;
  _waveMax = waves_->Count();
  XunHuanGetWave();
  _startPosition = skippedWaves(save.levelMode, save._difficult, _waveMax);
  _waveMax -= _startPosition;
  ResetWaveText();
  SetAllPrefabPool();
  start(OpenEnemy());
}

void EnemyOpen::SetAllPrefabPool() {
  for (const WaveDataClass& wave : waves_->Table.Rows) {
    if (!wave.waveChildData) continue;
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      for (const int line : UIManager::StringToIntList(group._enemyLines)) {
        if (const Ref<Object> pattern = templateOf(line))
          world().pools().preload("battlePool", pattern, kPreload);
      }
    }
  }
}

void EnemyOpen::frame() {
  VictoryCheck();
  if (!RunState::gamePause) _timr += gameClock().delta();
  if (_timr >= 1) {
    ++_nowtimer;
    _timr -= 1;
  }
}

void EnemyOpen::VictoryCheck() {
  if (itsVicNoCheck || !isSpent(_enemyLife) || RunState::battleMode == kEndlessLoop) return;
  itsVicNoCheck = true;
  Victory();
}

void EnemyOpen::Victory() {
  start([]() -> Routine {
    if (UI_Dialogue::me) co_await UI_Dialogue::me->tellTheEnd();
    GameManager::gameManager->VictorySet();
  });
}

void EnemyOpen::sendEnemy(int enemyLine, EnemyInput input, int routeID) {
  const GetWaypointManager& ways = *GetWaypointManager::me;
  input.waypoints = ways.GetOne(routeID);
  const Ref<EnemyAI> enemy = putEnemy(enemyLine, input, input.waypoints.at(0));
  if (!enemy) return;
  const int known = std::min(routeID, int(ways.tslist.size()) - 1);
  GameManager::dic_enmInsID_routeID[enemy->object().instanceId()] = known;
}

Ref<EnemyAI> EnemyOpen::putEnemy(int enemyLine, const EnemyInput& input, const Vec3& at) {
  const Ref<Object> pattern = templateOf(enemyLine);
  if (!pattern) return {};
  const Ref<EnemyAI> enemy = world().pools().take("battlePool", pattern, at)->get<EnemyAI>();
  enemy->ResetMe(enemyLine, input);
  ++(input.iAmEbase ? EnemyOpenEBase::_enemyLife : _enemyLife);
  return enemy;
}

}  // namespace game
