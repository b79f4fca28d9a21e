#include "battle/hud/ui_hp_slider.h"

#include "engine/content/description.h"

namespace game {

BEHAVIOUR(UI_HpSlider) {
  FIELD(blood);
  FIELD(zsSlider);
  FIELD(redBlood);
}

void UI_HpSlider::created() {
  saveBlood = blood->tint;
  object().get<Slider>()->onChange.add(*this, [this](float share) { blood->fill = share; });
}

}  // namespace game
