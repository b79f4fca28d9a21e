/*
 * Redraws the hit points and sounds the alarm by comparing them with those of the frame before. As
 * that starts at 0, the first frame is quiet; after the fall the last maximum stays as the
 * divisor.
 */
#include "battle/hud/base_bar.h"

#include <algorithm>

#include "battle/field/home.h"
#include "battle/field/supply_home.h"
#include "ui/audio_control.h"

namespace game {

BEHAVIOUR(BaseBar) {
  FIELD(tx_hp);
  FIELD(homeSlider);
  FIELD(hitAni);
}

void BaseBar::frame() {
  if (!Home::hasFallen()) most_ = SupplyHome::me ? float(SupplyHome::me->_allhp) : Home::_allhp;
  const float now = std::max(SupplyHome::me ? float(SupplyHome::me->_hp) : Home::_hp, 0.f);
  tx_hp->text = std::to_string(int(now)) + "<color=#7ebfea><size=80%>/" + std::to_string(int(most_));
  homeSlider->set(now / most_);
  if (now < before_) {
    hitAni->setTrigger("Awake");
    if (AudioControl::me) AudioControl::me->GoGUIAudio("baseHit");
  }
  before_ = now;
}

}  // namespace game
