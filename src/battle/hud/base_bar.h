// What is left of the player's base, or of the supply base in the endless loop.
#pragma once

#include "engine/anim/animator.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class BaseBar final : public Behaviour {
 public:
  Ref<Label> tx_hp;
  Ref<Slider> homeSlider;
  Ref<Animator> hitAni;  ///< flashes when an enemy gets through

 protected:
  void frame() override;

 private:
  float before_ = 0;
  float most_ = 1;  ///< hit points at first, after the defeat too
};

}  // namespace game
