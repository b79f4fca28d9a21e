// The sound of an effect.
#pragma once

#include "game.h"
#include "ui/audio_control.h"

namespace game {

/// On an effect's template. Whoever shows the effect plays it.
class EffectAudio final : public Behaviour {
 public:
  Ref<Object> ef_Audio;  ///< its template; absent: silent

  void GoAudio() const {
    if (ef_Audio && AudioControl::me) AudioControl::me->GoAuodio(ef_Audio);
  }
};

/// The sound of an effect, when it has one.
void Play_ObjAudio(const Object& effect);

}  // namespace game
