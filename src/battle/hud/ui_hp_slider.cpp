#include "battle/hud/ui_hp_slider.h"

#include <algorithm>

namespace game {

BEHAVIOUR(UI_HpSlider) {
  FIELD(zsSlider).optional();
  FIELD(lost).optional();
  FIELD(redBlood);
}

namespace {

constexpr float kFollows = 0.1f;  ///< seconds in which most of a loss vanishes
constexpr float kSeen = 0.003f;   ///< share of the bar

}  // namespace

void UI_HpSlider::created() {
  blood_ = object().get<Slider>();
  saveBlood_ = blood_->fillColor;
}

void UI_HpSlider::BloodChangeToRed() {
  blood_->fillColor = redBlood;
}

void UI_HpSlider::BloodChangeToReset() {
  blood_->fillColor = saveBlood_;
}

void UI_HpSlider::frame() {
  const float now = blood_->share();
  if (!lost || now == before_) return;
  before_ += (now - before_) * std::min(gameClock().realDelta() / kFollows, 1.f);
  if (before_ < now + kSeen) before_ = now;
  lost->setRect({.anchorMin = {now, 0}, .anchorMax = {before_, 1}});
}

}  // namespace game
