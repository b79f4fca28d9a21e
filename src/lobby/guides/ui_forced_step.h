// Covers the screen but for one widget, which the player is to press.
#pragma once

#include <vector>

#include "game.h"

namespace game {

class UI_ForcedStep final : public Behaviour {
 public:
  std::vector<Ref<Object>> shades;  ///< left, right, above and below

  /// Leaves the widget free, wherever it moves. When it can't be pressed any more, the next step follows.
  void Follow(const Ref<Object>& widget, int step);

 protected:
  void frame() override;

 private:
  void layAround(const Object& widget);

  Ref<Object> widget_;
  int step_ = 0;
  float hidden_ = 0;  ///< seconds since it could be pressed
};

}  // namespace game
