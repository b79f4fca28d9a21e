// Panels cover what can't be changed while a save takes long.
#pragma once

#include "backend/client/unsaved.h"
#include "game.h"

namespace game {

class SlowSave {
 public:
  /// To be asked every frame. What is saved soon doesn't count: its cover would only flash.
  bool isUnderWay(const Unsaved& changes) {
    constexpr float kSoon = 0.3f;
    seconds_ = changes.sending ? seconds_ + gameClock().realDelta() : 0;
    return seconds_ > kSoon;
  }

 private:
  float seconds_ = 0;  ///< that it lasts already
};

}  // namespace game
