// Sound as state: what should be heard now. The view makes it audible; headless it is only kept.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/content/assets.h"
#include "engine/scene/component.h"

namespace eng {

class SoundSource final : public Component {
 public:
  std::shared_ptr<const SoundShape> shape;
  bool loop = false;
  bool playsAtOnce = false;  ///< whenever it begins to work
  float volume = 1;
  std::string mixer = "MasterVolume";

  /// From the start, also when it plays already.
  void play();
  void stop();
  bool playing() const;

 protected:
  void workingChanged(bool working) override;

 private:
  int voice_ = 0;
};

/// How a voice comes and goes, in seconds.
struct Fades {
  float in = 0.01f, out = 0.01f;
  float bar =
      0;  ///< while it plays it is turned up and down from the start of a bar, and for the length of one
};

/// Volumes and voices. A voice is one sound being played.
class Sound {
 public:
  struct Voice {
    int id;
    std::shared_ptr<const SoundShape> shape;
    std::string mixer;
    float volume;
    bool loop;
    double startedAt;  ///< Clock::realTime
    Fades fades;
    bool heard = true;  ///< otherwise it goes on in silence
  };

  /// In decibels, by the name of the parameter: 0 is full, -80 silent. "MasterVolume" is for all.
  void setMixer(const std::string& parameter, float decibels) { mixers_[parameter] = decibels; }
  float mixer(const std::string& parameter) const;
  bool muted = false;

  int play(std::shared_ptr<const SoundShape> shape, std::string mixer, float volume, bool loop,
           Fades fades = {});
  void stop(int voice);
  void setHeard(int voice, bool heard);
  const std::vector<Voice>& voices() const { return voices_; }
  /// Forgets voices that have ended. Called by the world.
  void frame(double now);

 private:
  std::map<std::string, float> mixers_;
  std::vector<Voice> voices_;
  int lastVoice_ = 0;
};

}  // namespace eng
