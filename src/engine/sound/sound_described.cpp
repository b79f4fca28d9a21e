// What content says about sounds.
#include "engine/content/record.h"
#include "engine/sound/sound.h"
#include "engine/sound/sound_shape.h"

namespace eng {

COMPONENT(SoundSource) {
  FIELD(shape);
  FIELD(loop);
  FIELD(playsAtOnce);
  FIELD(volume);
  FIELD(mixer);
}

// No RECORD, which would miss `ogg`: that comes from a file of its own.
ENG_DESCRIBE(SoundShape) {
  FIELD(name);
  FIELD(length);
  FIELD(tones);
}

RECORD(Tone) {
  FIELD(wave);
  FIELD(at);
  FIELD(length);
  FIELD(from);
  FIELD(to);
  FIELD(volume);
  FIELD(attack);
  FIELD(release);
}

}  // namespace eng
