/*
 * Redraws base and waves each frame from the state that the battle keeps, and lets the player call
 * the next wave early. The share of the wave's time that has passed drives both the slider and the
 * gold, so the price shown is worked out just as the sum that is paid.
 */
#include "battle/hud/battle_hud.h"

#include <algorithm>
#include <vector>

#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/hud/ui_wave_tips.h"
#include "data/save_manager.h"
#include "rules/battle_economy.h"
#include "rules/battle_result.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(BattleHud) {
  FIELD(tx_home);
  FIELD(waveText);
  FIELD(tx_nextWave);
  FIELD(tx_callGold);
  FIELD(homeSlider);
  FIELD(waveSlider);
  FIELD(btn_callWave);
  FIELD(waveTipsPannel);
  ACTION(CallNextWave);
}

namespace {

/// A number and its limit, which is smaller.
std::string ofMax(int now, int max) {
  return std::to_string(now) + "<color=#7ebfea><size=75%> / " + std::to_string(max) + "</size></color>";
}

}  // namespace

void BattleHud::frame() {
  showHome();
  showWave();
  announce();
}

void BattleHud::announce() {
  if (EnemyOpen::me->_waveNow != announcedWave_) {
    // Gets the number from before the change: when the first wave begins, this passes 0.
    waveTipsPannel->CallWaveTips(announcedWave_);
    announcedWave_ = EnemyOpen::me->_waveNow;
  }
  // The danger is looked at only when the hit points change, so the warning comes again with each
  // further loss but not in every frame.
  if (Home::_hp != announcedHome_) {
    announcedHome_ = Home::_hp;
    if (isBaseInDanger(Home::_hp, Home::_allhp) && !Home::hasFallen()) {
      waveTipsPannel->showText(LG::St("L_b_tipweixian"));
    }
  }
}

void BattleHud::showHome() {
  if (!Home::hasFallen()) homeMost_ = Home::_allhp;
  const float now = Home::hasFallen() ? 0 : Home::_hp;
  tx_home->text = ofMax(int(now), int(homeMost_));
  homeSlider->set(now / homeMost_);
}

void BattleHud::showWave() {
  const EnemyOpen& waves = *EnemyOpen::me;
  waveText->text = ofMax(waves._waveNow, waves._waveMax);
  waveSlider->set(passedOfWave());
  tx_nextWave->text = waves._waveNow == 0 ? "L_hud_prepare"
                      : waves.maxMave     ? "L_hud_lastwave"
                                          : "L_hud_nextwave";
  btn_callWave->clickable = canCallWave();
  tx_callGold->text = std::to_string(nextWaveGold(passedOfWave()));
}

float BattleHud::passedOfWave() const {
  const EnemyOpen& waves = *EnemyOpen::me;
  if (waves._waveNow == 0) return 0;
  // Waves count from 1, rows from the start position: with a start at 10, wave 1 is row 10. Before
  // the first wave this would point one row too low, hence the return above.
  const WaveDataClass& wave = (*SaveManager::me->getWave)[waves._startPosition + waves._waveNow - 1];
  // A timer at 15 with a rate of 20 gives 0.75; a timer beyond the rate stays at 1.
  return std::clamp(float(waves._nowtimer) / wave._waveRate, 0.f, 1.f);
}

bool BattleHud::canCallWave() const {
  const EnemyOpen& waves = *EnemyOpen::me;
  // The last condition but one refuses a second call while the first is still pending, so one wave
  // is not paid for twice.
  return waves._waveNow > 0 && !waves.maxMave && !waves.b_canNextOpen && !SaveManager::gamePause;
}

void BattleHud::CallNextWave() {
  if (!canCallWave()) return;
  GameManager::gameManager->GoldChange(false, nextWaveGold(passedOfWave()));
  EnemyOpen::me->b_canNextOpen = true;
}

}  // namespace game
