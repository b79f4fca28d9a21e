// How long it takes until the next wave comes.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Holds the button that calls it early, which shows for the last part of that time.
class NextWave final : public Behaviour {
 public:
  Ref<Label> tx_nextWave, tx_time, tx_callGold;
  Ref<Slider> waveTime;

 protected:
  void frame() override;

 private:
  int wave_ = 0, length_ = 0;  ///< the one that runs, and its seconds
  float passed_ = 0;           ///< of them
};

}  // namespace game
