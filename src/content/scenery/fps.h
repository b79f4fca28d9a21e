// How fast the screen draws, and what the lobby leaves out on slow machines.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Shows developers the measured rate, over everything else.
class FPS final : public Behaviour {
 public:
  bool showGUI = true;

 protected:
  void workingChanged(bool working) override;
  void frame() override;

 private:
  Ref<Label> label_;
};

/// Measures once, some seconds after its scene started, and is gone then.
class FPSLowSetCamera final : public Behaviour {
 protected:
  void started() override;

 private:
  Routine measure();
};

}  // namespace game
