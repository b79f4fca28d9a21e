/*
 * Lets a second strip trail behind the bar: it spans what was just lost and shrinks at a steady
 * rate, while a gain is followed at once.
 */
#include "battle/hud/ui_hp_slider.h"

#include <algorithm>

namespace game {

BEHAVIOUR(UI_HpSlider) {
  FIELD(zsSlider).optional();
  FIELD(whiteSlider).optional();
  FIELD(redBlood);
}

namespace {

constexpr float kFades = 0.64f;  ///< share of the bar that vanishes in a second

}  // namespace

void UI_HpSlider::created() {
  blood = object().get<Slider>();
  saveBlood = blood->fillColor;
}

void UI_HpSlider::BloodChangeToRed() {
  blood->fillColor = redBlood;
}

void UI_HpSlider::BloodChangeToReset() {
  blood->fillColor = saveBlood;
}

void UI_HpSlider::frame() {
  const float now = blood->share();
  if (!whiteSlider || now == before_) return;
  // With 0.8 before, 0.5 now and 0.1 s passed, the strip ends at 0.736. max() stops it at the real
  // value.
  before_ = std::max(now, before_ - kFades * gameClock().delta());
  whiteSlider->setRect({.anchorMin = {now, 0}, .anchorMax = {before_, 1}});
}

}  // namespace game
