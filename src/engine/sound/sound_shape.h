// Short sounds made from tones, as content describes them, and recorded music.
#pragma once

#include <algorithm>
#include <string>
#include <vector>

namespace eng {

struct Tone {
  enum class Wave { Sine, Triangle, Square, Saw, Noise } wave = Wave::Sine;
  float at = 0;  ///< seconds from the start
  float length = 0.1f;
  float from = 440;  ///< Hz
  float to = 0;      ///< Hz that it glides to; 0: it stays
  float volume = 0.5f;
  float attack = 0.005f;  ///< seconds until it is at its loudest
  float release = 0;      ///< seconds in which it fades at its end; 0: all the time
};

struct SoundShape {
  std::string name;
  float length = 0;  ///< seconds; 0: until the last tone ends
  std::vector<Tone> tones;
  std::string ogg;  ///< the bytes of a recorded file, played instead of tones

  float duration() const {
    if (length > 0) return length;
    float end = 0;
    for (const Tone& tone : tones) end = std::max(end, tone.at + tone.length);
    return end;
  }
};

}  // namespace eng
