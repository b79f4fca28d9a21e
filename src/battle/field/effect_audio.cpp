#include "battle/field/effect_audio.h"

namespace game {

BEHAVIOUR(EffectAudio) {
  FIELD(ef_Audio).optional();
}

}  // namespace game
