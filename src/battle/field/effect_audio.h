// The sound of an effect.
#pragma once

#include "game.h"
#include "ui/audio_control.h"

namespace game {

/// On an effect's template. Whoever shows the effect has it played.
class EffectAudio final : public Behaviour {
 public:
  Ref<Object> ef_Audio;  ///< its template; absent: silent

  void GoAudio() const {
    if (ef_Audio && AudioControl::me) AudioControl::me->GoAuodio(ef_Audio);
  }
};

}  // namespace game
