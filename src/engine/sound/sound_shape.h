// Short sounds made from tones, as content describes them.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace eng {

struct Tone {
  enum class Wave { Sine, Triangle, Square, Saw, Noise } wave = Wave::Sine;
  float at = 0;  ///< seconds from the start
  float length = 0.1f;
  float from = 440;  ///< Hz, gliding to `to`
  float to = 440;
  float volume = 0.5f;
  float attack = 0.005f, release = 0.05f;  ///< seconds
};

struct SoundShape {
  std::string name;
  float length = 0;  ///< seconds; 0: until the last tone ends
  std::vector<Tone> tones;

  float duration() const {
    if (length > 0) return length;
    float end = 0;
    for (const Tone& tone : tones) end = std::max(end, tone.at + tone.length);
    return end;
  }
};

}  // namespace eng
