/*
 * Keeps the list of voices that should be heard, and lets each SoundSource hold the number of its
 * latest one. Numbers count up from 1, so 0 stands for no voice, and an ended voice's number still
 * held by a source matches nothing. Voices start and end by real time, whatever the game's time
 * scale.
 */
#include "engine/sound/sound.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "engine/sound/sound_shape.h"

namespace eng {

float Sound::mixer(const std::string& parameter) const {
  const auto found = mixers_.find(parameter);
  return found == mixers_.end() ? 0 : found->second;
}

int Sound::play(std::shared_ptr<const SoundShape> shape, std::string mixer, float volume, bool loop,
                Fades fades) {
  if (!shape) return 0;
  voices_.push_back(
      {++lastVoice_, std::move(shape), std::move(mixer), volume, loop, gameClock().realTime(), fades});
  return lastVoice_;
}

void Sound::setHeard(int voice, bool heard) {
  const auto found = std::ranges::find(voices_, voice, &Voice::id);
  if (found != voices_.end()) found->heard = heard;
}

void Sound::stop(int voice) {
  std::erase_if(voices_, [&](const Voice& other) { return other.id == voice; });
}

void Sound::frame(double now) {
  std::erase_if(voices_, [&](const Voice& voice) {
    // A voice of 2.5 s begun at 10 goes in the first frame at 12.5 or later. Looping ones stay
    // until stop().
    return !voice.loop && now - voice.startedAt >= voice.shape->duration();
  });
}

void SoundSource::play() {
  // Comes first, so a source has one voice at most, and one that is not working just falls silent.
  stop();
  if (working()) voice_ = world().sound().play(shape, mixer, volume, loop);
}

void SoundSource::stop() {
  world().sound().stop(std::exchange(voice_, 0));
}

bool SoundSource::playing() const {
  return std::ranges::any_of(world().sound().voices(),
                             [this](const Sound::Voice& voice) { return voice.id == voice_; });
}

void SoundSource::workingChanged(bool working) {
  if (!working) return stop();
  if (playsAtOnce) play();
}

}  // namespace eng
