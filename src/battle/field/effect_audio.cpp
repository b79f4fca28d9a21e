/*
 * Plays an effect's sound through its EffectAudio, or does nothing without one.
 */
#include "battle/field/effect_audio.h"

namespace game {

BEHAVIOUR(EffectAudio) {
  FIELD(ef_Audio).optional();
}

void Play_ObjAudio(const Object& effect) {
  if (const Ref<EffectAudio> sound = effect.get<EffectAudio>()) sound->GoAudio();
}

}  // namespace game
