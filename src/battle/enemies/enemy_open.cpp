// The clock of the waves, how they end, and how an enemy gets onto the field.
#include "battle/enemies/enemy_open.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open_ebase.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/hud/ui_dialogue.h"
#include "data/battle_layout.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "engine/scene/pools.h"
#include "rules/battle_result.h"
#include "rules/key_lists.h"
#include "ui/lookups.h"

namespace game {

BEHAVIOUR(EnemyOpen) {}

namespace {

constexpr int kPreload = 5;  ///< copies of each enemy made ready

Ref<Object> templateOf(int enemyLine) {
  return Lookups::GetMonsterPrefab((*Tables::me->dataEnemyM)[enemyLine].prefab);
}

}  // namespace

void EnemyOpen::created() {
  me = *this;
  // The count is static and outlives this object, so each battle has to begin it anew.
  _enemyLife = 0;
}

void EnemyOpen::started() {
  isReverse = LevelsState::me->_getLevelData.reverse;
  AwakeReSet();
}

void EnemyOpen::AwakeReSet() {
  waveDataTable = LevelsState::me->getWave;
  if (!waveDataTable) return log::error("SaveManager.me.getWave==null，这个关卡可能没有模组");
  _waveNow = 0;
  _waveMax = waveDataTable->Count();
  XunHuanGetWave();
  _startPosition = GetStartPointAndContinueWave();
  ResetWaveText();
  SetAllPrefabPool();
  start(OpenEnemy());
}

// With 20 waves and 5 skipped, _waveMax becomes 15 and the first wave is row 5. _waveMax must hold
// the full number of rows before this call.
int EnemyOpen::GetStartPointAndContinueWave() {
  const LevelsState& save = *LevelsState::me;
  const int skipped = skippedWaves(save.levelMode, save._difficult, _waveMax);
  _waveMax -= skipped;
  return skipped;
}

void EnemyOpen::SetAllPrefabPool() {
  for (const WaveDataClass& wave : waveDataTable->Table.Rows) {
    if (!wave.waveChildData) continue;
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) SetPrefabPool(group._enemyLines);
  }
}

void EnemyOpen::SetPrefabPool(const std::string& enemyLines) {
  for (const int line : KeyLists::StringToIntList(enemyLines)) {
    // A line without a prefab is passed over. The pool's name must be the one that GetWayPointSet
    // takes from, or the copies would lie unused.
    if (const Ref<Object> pattern = templateOf(line))
      world().pools().preload("battlePool", pattern, kPreload);
  }
}

void EnemyOpen::frame() {
  VictoryCheck();
  if (!RunState::gamePause) _timr += gameClock().delta();
  if (_timr >= 1) {
    ++_nowtimer;
    // One is taken off instead of starting from zero, so the fraction counts on: 1.02 leaves 0.02.
    _timr -= 1;
  }
}

void EnemyOpen::VictoryCheck() {
  // Asked in every frame, also during a pause. The endless loop never ends here, because its
  // layers follow one another.
  if (itsVicNoCheck || !isSpent(_enemyLife) || RunState::battleMode == kEndlessLoop) return;
  // Set before Victory starts its routine, or the next frame would start a second one.
  itsVicNoCheck = true;
  Victory();
}

void EnemyOpen::Victory() {
  start(VictorDialogueIdle());
}

Routine EnemyOpen::VictorDialogueIdle() {
  // The victory is told first, but VictorySet waits until the closing dialogue is over. Without a
  // dialogue it follows at once.
  GameManager::gameManager->tellVictory();
  if (UI_Dialogue::me) co_await UI_Dialogue::me->tellTheEnd();
  GameManager::gameManager->VictorySet();
}

void EnemyOpen::GetWayPointSet(int enemyLine, EnemyInput input, int routeID) {
  input.waypoints = GetWaypointManager::me->GetOne(routeID);
  // It appears at the first point of its way, so the way must have at least one.
  const Ref<EnemyAI> enemy = GetWayPointSet(enemyLine, input, input.waypoints.at(0));
  if (enemy) SaveEnmeyRouteToDic(*enemy, routeID);
}

void EnemyOpen::SaveEnmeyRouteToDic(const EnemyAI& enemy, int routeID) {
  const int last = int(GetWaypointManager::me->tslist.size()) - 1;
  // Numbers beyond the last way are kept as the last: with 5 ways, 9 is stored as 4.
  GameManager::dic_enmInsID_routeID[enemy.object().instanceId()] = std::min(routeID, last);
}

Ref<EnemyAI> EnemyOpen::GetWayPointSet(int enemyLine, const EnemyInput& input, const Vec3& at) {
  const Ref<Object> pattern = templateOf(enemyLine);
  // Without a prefab nobody appears and nobody is counted, so callers have to check the result.
  if (!pattern) return {};
  const Ref<EnemyAI> enemy = world().pools().take("battlePool", pattern, at)->get<EnemyAI>();
  // A copy from the pool may have lived before; ResetMe gives it its new line and input before it
  // counts as alive.
  enemy->ResetMe(enemyLine, input);
  // Each side has its own count, and the end of the battle on that side hangs on it.
  ++(input.iAmEbase ? EnemyOpenEBase::_enemyLife : _enemyLife);
  return enemy;
}

}  // namespace game
