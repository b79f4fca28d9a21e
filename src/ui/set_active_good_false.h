// Parks a panel some time after it was shown.
#pragma once

#include "game.h"

namespace game {

/// Armed by UIManager::SetActiveGoodTrue. Counts in game time.
class SetActiveGoodFalse final : public Behaviour {
 public:
  static constexpr float kForEver = 99;

  float _time = 0;  ///< seconds counted so far
  bool startTime = false;
  float _duration = 2.2f;

 protected:
  void started() override;
  void frame() override;
};

}  // namespace game
