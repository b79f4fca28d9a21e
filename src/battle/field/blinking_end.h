// A sign of what somebody suffers: blinks twice before it ends.
#pragma once

#include "game.h"

namespace game {

/// On an effect's template, whose children are what blinks. Whoever shows the effect tells how long it lasts.
class BlinkingEnd final : public Behaviour {
 public:
  void lasts(float seconds);

 protected:
  void frame() override;

 private:
  void show(bool visible);

  float left_ = 0;  ///< seconds
  bool isShown_ = true;
};

}  // namespace game
