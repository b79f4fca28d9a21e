/*
 * Shows each frame which wave comes next, the time left until it, a bar of the time passed and the
 * gold for calling it early. A wave's length is read from the table only when the wave number
 * changes; from then on the passed time is summed up here, without pauses.
 */
#include "battle/hud/next_wave.h"

#include <algorithm>

#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "rules/battle_economy.h"

namespace game {

BEHAVIOUR(NextWave) {
  FIELD(tx_nextWave);
  FIELD(tx_time);
  FIELD(tx_callGold);
  FIELD(waveTime);
}

namespace {

const char* title(const EnemyOpen& waves) {
  if (waves._waveNow == 0) return "L_hud_prepare";
  return waves.maxMave ? "L_hud_lastwave" : "L_hud_nextwave";
}

/// A clash waits for the player: no time runs out until then.
bool isStarting(const EnemyOpen& waves) {
  const bool waits = LevelsState::me->levelMode == LevelMode::ChongTu && !GameManager::b_chongTuStartBattle;
  return waves.startsIn > 0 && !waits;
}

std::string minutes(int seconds) {
  const std::string rest = std::to_string(seconds % 60);
  return std::to_string(seconds / 60) + (rest.size() < 2 ? ":0" : ":") + rest;
}

}  // namespace

void NextWave::frame() {
  const EnemyOpen& waves = *EnemyOpen::me;
  tx_nextWave->text = title(waves);
  const bool isComing = waves.isUnderWay && !waves.maxMave;
  if (wave_ != waves._waveNow) {  // only then: the next level may be chosen while this one is still shown
    // Waves count from 1 and rows from 0: with a start of 20, wave 3 reads row 22.
    const int row = waves._startPosition + std::max(waves._waveNow, 1) - 1;
    length_ = int((*LevelsState::me->getWave)[row]._waveRate);
    passed_ = 0;
    wave_ = waves._waveNow;
  }
  if (!RunState::gamePause) passed_ += gameClock().delta();
  const int left = std::clamp(length_ - int(passed_), 0, length_);
  tx_time->text = isComing ? minutes(left) : isStarting(waves) ? minutes(waves.startsIn) : "";
  // Before the first wave no length has been read, so the check for 0 prevents a division by zero.
  waveTime->set(isComing && length_ > 0 ? passed_ / float(length_) : 0);
  tx_callGold->text = std::to_string(nextWaveGold(GameManager::gameManager->_nowNextfillAmount));
}

}  // namespace game
