// Adds up the voices of the world to what the sound device plays.
#pragma once

#include <memory>
#include <optional>
#include <unordered_map>
#include <vector>

#include "engine/sound/recording.h"
#include "engine/sound/sound.h"

namespace eng {

class Mixer {
 public:
  /// Takes over what is to be heard from now on.
  void update(const Sound& sound);
  /// The next samples at kSampleRate, left and right in turn, from -1 to 1.
  void fill(float* samples, std::size_t count);

  /// Makes the samples of new voices, which takes a moment: before a lock around update(), so that the device
  /// never has to wait for it.
  void prepare(const Sound& sound);

 private:
  using Samples = std::shared_ptr<const std::vector<float>>;
  /// A value that takes its time to change.
  struct Level {
    float now, wanted, step;  ///< a sample
    void approach() { now += std::clamp(wanted - now, -step, step); }
    bool isSilent() const { return now == 0 && wanted == 0; }
  };
  struct Playing {
    int voice;
    std::shared_ptr<const SoundShape> shape;
    Samples samples;                     ///< made from tones
    std::optional<Recording> recording;  ///< otherwise
    bool loop;
    bool heard;
    Fades fades;
    Level volume;          ///< as the player and the voice have set it
    Level share;           ///< of the volume, as the voice comes and goes
    std::size_t next = 0;  ///< sample
    bool isListed = true;  ///< among the world's voices
    bool mustSeek = false;

    std::size_t length() const { return recording ? recording->length() : samples->size(); }
    bool isOver() const { return next >= length(); }
    void turn(bool up, float seconds);
    /// Begins to turn the voice up or down when it is time to. Returns after how many samples to ask again.
    std::size_t samplesAtOnce();
    /// Adds its next samples, all before its end.
    void add(float* to, std::size_t count, std::vector<float>& room);
  };

  std::unordered_map<std::shared_ptr<const SoundShape>, Samples> made_;
  std::vector<Playing> playing_;
  std::vector<float> room_;  ///< for what a recording is read into
};

}  // namespace eng
