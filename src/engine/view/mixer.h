// Adds up the voices of the world to what the sound device plays.
#pragma once

#include <memory>
#include <unordered_map>
#include <vector>

#include "engine/sound/sound.h"

namespace eng {

class Mixer {
 public:
  /// Takes over what is to be heard from now on.
  void update(const Sound& sound);
  /// The next samples at kSampleRate, from -1 to 1.
  void fill(float* samples, std::size_t count);

  /// Makes the samples of new voices, which takes a moment: before a lock around update(), so that the device
  /// never has to wait for it.
  void prepare(const Sound& sound);

 private:
  using Samples = std::shared_ptr<const std::vector<float>>;
  struct Playing {
    int voice;
    Samples samples;
    bool loop;
    float volume;  ///< moves towards `wanted`, as jumps crackle
    float wanted;
    std::size_t next = 0;  ///< sample
    bool isListed = true;  ///< among the world's voices

    bool isOver() const { return next == samples->size(); }
  };

  std::unordered_map<std::shared_ptr<const SoundShape>, Samples> made_;
  std::vector<Playing> playing_;
};

}  // namespace eng
