#include "battle/hud/ui_wave_tips.h"

#include "battle/enemies/enemy_open.h"
#include "engine/anim/tween.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_WaveTips) {
  FIELD(tipText);
}

namespace {

constexpr float kShown = 3, kFades = 0.4f;  ///< seconds

}  // namespace

void UI_WaveTips::CallWaveTips(int _nowWave) {
  const std::string wave = std::to_string(_nowWave + 1) + " / " + std::to_string(EnemyOpen::me->_waveMax);
  showText(EnemyOpen::me->maxMave ? LG::St("L_b_zuihoyibo")
                                  : KeyStrings::ReplaceF1(LG::St("L_dif1bolaixi"), wave));
}

void UI_WaveTips::showText(const std::string& text) {
  stopRoutines();
  object().setActive(true);
  tipText->text = text;
  object().get<Group>()->alpha = 0;
  tweenAlpha(object(), 1, kFades);
  later(kShown, [this] { tweenAlpha(object(), 0, kFades, Ease::In, [this] { object().setActive(false); }); });
}

}  // namespace game
