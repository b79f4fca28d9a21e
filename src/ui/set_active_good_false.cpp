/*
 * Counts game time while armed, then moves its object off the screen, silences it and disarms
 * itself. The object stays active, so the timer can be armed again.
 */
#include "ui/set_active_good_false.h"

#include "engine/content/description.h"
#include "engine/sound/sound.h"
#include "engine/ui/canvas.h"

namespace game {

BEHAVIOUR(SetActiveGoodFalse) {
  FIELD(_duration);
}

// Starting arms it, too.
void SetActiveGoodFalse::started() {
  startTime = true;
  _time = 0;
}

void SetActiveGoodFalse::frame() {
  if (!startTime) return;
  if (_duration == kForEver) {
    startTime = false;
    return;
  }
  _time += gameClock().delta();
  if (_time < _duration) return;
  _time = 0;
  startTime = false;
  object().setAnchoredPosition({Canvas::kParked, 0});
  if (const Ref<SoundSource> sound = object().get<SoundSource>()) sound->setEnabled(false);
}

}  // namespace game
