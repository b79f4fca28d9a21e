/*
 * Plays the table of waves on the opposing side of a clash. A routine goes through the rows,
 * starts the groups of each wave side by side and waits until time, an empty field or idle units
 * let the next one come. Enemies are made by EnemyOpen, which counts them in this class's
 * _enemyLife because the input names this side. Every frame checks that count, and once all is
 * spent the battle is lost for the player. EnemyOpen must therefore exist before the first group
 * is sent.
 */
#include "battle/enemies/enemy_open_ebase.h"

#include <algorithm>
#include <utility>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/enemies/routes.h"
#include "battle/field/game_manager.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/ty_mode_ch_head.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "rules/clash.h"
#include "rules/general_rows.h"

namespace game {

BEHAVIOUR(EnemyOpenEBase) {}

namespace {

constexpr float kEarliest = 0.7f;  ///< share of a wave after which the next one can come early
constexpr float kOpens = 10, kAfterLast = 5, kAfterOre = 10;  ///< seconds

/// Few enemies are left for those who stand there.
bool hasLittleToDo() {
  const std::size_t units = GameManager::gameManager->mapCubeList_E.size();
  const int left = EnemyOpenEBase::_enemyLife;
  // With 5 enemies left, 3 units are enough; with 10 left it takes 6. From 11 on it is false,
  // however many units stand there.
  return (left <= 5 && units > 2) || (left <= 10 && units > 5);
}

}  // namespace

void EnemyOpenEBase::created() {
  me = *this;
  _enemyLife = 0;
}

void EnemyOpenEBase::started() {
  waveDataTable = SaveManager::me->getWave;
  if (!waveDataTable) return log::error("SaveManager.me.getWave==null，这个关卡可能没有模组");
  _waveMax = waveDataTable->Count();
  start(OpenEnemy());
}

void EnemyOpenEBase::EBaseVictory() {
  if (itsVicNoCheck || !isSpent(_enemyLife)) return;
  // Frames go on after the end, so this keeps Failure from being called again.
  itsVicNoCheck = true;
  GameManager::gameManager->Failure();
}

Routine EnemyOpenEBase::OpenEnemy() {
  // showProgress uses the panel without asking, so nothing begins before it is there.
  co_await until([] { return bool(TYModeManager::me->ty_chHeadPannel); });
  for (const WaveDataClass& wave : waveDataTable->Table.Rows) {
    // A row without enemies ends the whole routine, not just that wave.
    if (!hasEnemies(wave)) co_return;
    showProgress();
    // Only before the first wave: 10 seconds pass, and then the countdown on the player's side
    // must be over too.
    if (_waveOver == 0) {
      co_await battleSeconds(kOpens);
      co_await until([] { return EnemyOpen::me->b_chongTuFirstOver; });
    }
    // The groups run as routines of their own and draw on one sum, so they share its ownership; it
    // lasts as long as one of them needs it. A negative sum counts as none.
    const auto gold = std::make_shared<int>(std::max(wave._waveGold, 0));
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) start(SetEnemyPrefab(group, gold));
    co_await waveTime(int(wave._waveRate));
    if (_waveOver + 1 == _waveMax) co_await battleSeconds(kAfterLast);
    ++_waveOver;
    // _waveOver is already raised here, so the rule gets the number of finished waves.
    if (ChontTuZhanUpGetOre(_waveOver)) co_await battleSeconds(kAfterOre);
  }
}

void EnemyOpenEBase::showProgress() const {
  const TYMode_chHead& tYMode_ChHeadCom = *TYModeManager::me->ty_chHeadPannel->get<TYMode_chHead>();
  tYMode_ChHeadCom.progress->text = std::to_string(_waveOver + 1) + "/" + std::to_string(_waveMax);
  tYMode_ChHeadCom.slider_progress->set(float(_waveOver + 1) / float(_waveMax));
}

Routine EnemyOpenEBase::waveTime(int length) {
  // The fraction is cut off: a wave of 25 seconds can end early from second 17 on.
  const int earliest = int(float(length) * kEarliest);
  for (int passed = 0; passed < length; ++passed) {
    co_await until([] { return !SaveManager::gamePause; });
    // No enemy alive isn't enough, since a group may still have some to send.
    if (_enemyLife < 1 && groupsUnderWay_ == 0) break;
    if (passed >= earliest && hasLittleToDo()) break;
    co_await battleSeconds(1);
  }
  // This second follows however the loop ended, and is all that a wave of length 0 gets.
  co_await battleSeconds(1);
}

EnemyInput EnemyOpenEBase::inputFor(const WaveChildDataClass&) const {
  const SaveManager& save = *SaveManager::me;
  return {._level = opposingEnemyLevel(int((*save.dataMyM)[kClashEnemyLevel]._count), save._teamLevel)};
}

void EnemyOpenEBase::GetWayPointSet(int enemyLine, EnemyInput input, int routeID) {
  // Set before the call, because EnemyOpen reads it to choose the count that goes up.
  input.iAmEbase = true;
  input.waypoints = GetWaypointManager_EBase::me->GetOne(routeID);
  EnemyOpen::me->GetWayPointSet(enemyLine, input, input.waypoints.at(0));
}

}  // namespace game
