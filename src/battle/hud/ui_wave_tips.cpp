/*
 * Writes the wave counter and shows the announcement of a wave. SetWaveText updates the lasting
 * counter and, in a clash, its twin beside the opposing base; the two Call methods only announce.
 * Indexes start at 0, so one is added wherever a number is shown.
 */
#include "battle/hud/ui_wave_tips.h"

#include "battle/enemies/enemy_open.h"
#include "data/battle_layout.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "ui/lg.h"
#include "ui/set_active_good_false.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr float kWaveShown = 5;  ///< seconds
}

BEHAVIOUR(UI_WaveTips) {
  FIELD(waveText);
  FIELD(waveSlider).optional();
  FIELD(tx_waveNow).optional();
  FIELD(waveText_TY).optional();
  FIELD(waveSlider_TY).optional();
}

// Index 2 of 10 waves gives 3, then a smaller, colored /10. The tags are left open, and
// CallWaveTips closes them before more words follow.
std::string UI_WaveTips::GetWaveString(int _nowWave) {
  return std::to_string(_nowWave + 1) + "<color=#7ebfea><size=80%>/" +
         std::to_string(EnemyOpen::me->_waveMax);
}

void UI_WaveTips::SetWaveText(int _nowWave) {
  // Without a last wave there is no share to show, so the slider stays empty and the number stands
  // alone.
  if (RunState::battleMode == kEndlessLoop) {
    waveSlider->set(0);
    tx_waveNow->text = std::to_string(_nowWave + 1);
    return;
  }
  const std::string text = GetWaveString(_nowWave);
  // Index 4 of 10 waves fills half the slider, and the last wave fills it whole.
  waveSlider->set(float(_nowWave + 1) / float(EnemyOpen::me->_waveMax));
  tx_waveNow->text = text;
  SetChongTuWave(text, waveSlider->value());
}

void UI_WaveTips::SetChongTuWave(const std::string& waveString, float _value) {
  if (LevelsState::me->levelMode != LevelMode::ChongTu || !waveText_TY) return;
  waveText_TY->text = waveString;
  waveSlider_TY->set(_value);
}

void UI_WaveTips::CallWaveTips(int _nowWave) {
  announce(GetWaveString(_nowWave) + "</size></color>");  // words follow in some languages
}

void UI_WaveTips::CallWaveXunHaunTips(int i) {
  announce(std::to_string(i + 1));
}

void UI_WaveTips::announce(const std::string& wave) {
  waveText->text = KeyStrings::ReplaceF1(LG::St("L_dif1bolaixi"), wave);
  UIManager::uiManager->SetActiveGoodTrue(object(), kWaveShown);
  object().get<SetActiveGoodFalse>()->_time = 0;  // the wave before may be shown still
  constexpr float kBelowOpponent = 88;            // where the time until the next wave stands then
  if (LevelsState::me->levelMode == LevelMode::ChongTu) object().setAnchoredPosition({0, -kBelowOpponent});
}

}  // namespace game
