/*
 * Mixes voices into stereo samples. update() matches the world's voices with playing_ by id, adds
 * new ones, sets the levels they move to and fades out those that are gone; fill() then adds up
 * each voice in parts, starts loops again and limits the sum. Both change playing_ without a lock
 * of their own, so callers must keep them apart. prepare() touches only made_, which fill() never
 * reads.
 */
#include "engine/view/mixer.h"

#include "engine/view/synthesis.h"

namespace eng {
namespace {

constexpr float kVolumeStep = 1 / (0.01f * kSampleRate);  ///< from silence to full in 10 ms, as jumps crackle
constexpr std::size_t kTail = kSampleRate / 10;

float factorOf(float decibels) {
  // -20 decibels give 0.1; from -80 down it is true silence, which isSilent() can recognise.
  return decibels <= -80 ? 0 : std::pow(10.f, decibels / 20);
}

float volumeOf(const Sound& sound, const Sound::Voice& voice) {
  constexpr const char* kMaster = "MasterVolume";
  if (sound.muted) return 0;
  // The master's level is multiplied in below, so a voice directly on it takes 1 here, or it would
  // count twice.
  const float own = voice.mixer == kMaster ? 1 : factorOf(sound.mixer(voice.mixer));
  return voice.volume * own * factorOf(sound.mixer(kMaster));
}

/// Two voices that change places are together always as loud as one.
float equalPower(float share) {
  // Halfway both voices are at 0.707, and the squares add up to 1.
  return std::sin(share * 1.5707963f);
}

/// Leaves quiet sounds as they are, and many at once get no harsher.
float limited(float sample) {
  constexpr float kKnee = 0.7f;
  const float over = std::abs(sample) - kKnee;
  if (over <= 0) return sample;
  // tanh bends the excess into the remaining 0.3: a sample of 1 becomes about 0.93.
  return std::copysign(kKnee + (1 - kKnee) * std::tanh(over / (1 - kKnee)), sample);
}

}  // namespace

void Mixer::Playing::turn(bool up, float seconds) {
  share.wanted = up ? 1 : 0;
  // The step for the whole way from 0 to 1. At least one sample is counted, so 0 seconds turn at
  // once without dividing by zero.
  share.step = 1 / std::max(seconds * kSampleRate, 1.f);
}

std::size_t Mixer::Playing::samplesAtOnce() {
  const std::size_t toEnd = length() - next;
  if (heard == (share.wanted > 0)) return toEnd;
  const auto bar = std::size_t(std::lround(fades.bar * kSampleRate));
  // Waits for the next bar: with bars of 1000 samples and next at 2300 it returns 700, and the
  // call at 3000 turns the voice.
  if (bar > 0 && next % bar > 0) return std::min(toEnd, bar - next % bar);
  turn(heard, bar > 0 ? fades.bar : heard ? fades.in : fades.out);
  return toEnd;
}

void Mixer::Playing::add(float* to, std::size_t count, std::vector<float>& room) {
  const std::size_t from = next;
  next += count;
  // Unheard recordings aren't read; only the position moves on, and mustSeek makes the next read
  // start at the right place.
  if (recording && (share.isSilent() || volume.isSilent())) {
    mustSeek = true;
    return;
  }
  if (recording) {
    if (std::exchange(mustSeek, false)) recording->seek(from);
    room.resize(2 * count);
    recording->read(room.data(), count);
  }
  for (std::size_t i = 0; i < count; ++i) {
    volume.approach();
    share.approach();
    const float factor = volume.now * (share.now < 1 ? equalPower(share.now) : 1);
    // A recording gives pairs of left and right, made samples are single and go to both sides.
    to[2 * i] += factor * (recording ? room[2 * i] : (*samples)[from + i]);
    to[2 * i + 1] += factor * (recording ? room[2 * i + 1] : (*samples)[from + i]);
  }
}

void Mixer::prepare(const Sound& sound) {
  for (const Sound::Voice& voice : sound.voices()) {
    if (!voice.shape->ogg.empty()) continue;
    // Voices of the same shape share one entry, so each shape is synthesised once.
    Samples& samples = made_[voice.shape];
    if (!samples) samples = std::make_shared<const std::vector<float>>(synthesise(*voice.shape));
  }
}

void Mixer::update(const Sound& sound) {
  prepare(sound);
  // Whatever the loop below doesn't find again has left the world.
  for (Playing& old : playing_) old.isListed = false;
  for (const Sound::Voice& voice : sound.voices()) {
    const float volume = volumeOf(sound, voice);
    auto known = std::ranges::find(playing_, voice.id, &Playing::voice);
    if (known == playing_.end()) {
      // The volume starts where it should be and share at 0, so only share fades the voice in.
      Playing& added = playing_.emplace_back(Playing{.voice = voice.id,
                                                     .shape = voice.shape,
                                                     .loop = voice.loop,
                                                     .heard = voice.heard,
                                                     .fades = voice.fades,
                                                     .volume = {volume, volume, kVolumeStep},
                                                     .share = {0, 0, 1}});
      if (voice.shape->ogg.empty())
        added.samples = made_[voice.shape];
      else
        added.recording.emplace(voice.shape->ogg);
      if (voice.heard) added.turn(true, voice.fades.in);
      continue;
    }
    known->isListed = true;
    known->volume.wanted = volume;
    known->heard = voice.heard;
  }
  // The device is a little behind: what has ended by itself still plays its last samples.
  for (Playing& old : playing_) {
    if (old.isListed || (!old.loop && old.length() - old.next <= kTail)) continue;
    // Agrees with the turn below, so that samplesAtOnce() neither waits for a bar nor turns the
    // voice up again.
    old.heard = false;
    old.turn(false, old.fades.out);
  }
  // What is over but still listed stays, or it would begin again.
  std::erase_if(playing_,
                [](const Playing& old) { return !old.isListed && (old.isOver() || old.share.isSilent()); });
}

void Mixer::fill(float* samples, std::size_t count) {
  std::fill_n(samples, 2 * count, 0.f);
  for (Playing& voice : playing_) {
    // A voice without samples is over from the start, so a loop of length 0 can't run forever.
    for (std::size_t done = 0; done < count && !voice.isOver();) {
      const std::size_t part = std::min(count - done, voice.samplesAtOnce());
      voice.add(samples + 2 * done, part, room_);
      done += part;
      if (!voice.isOver() || !voice.loop) continue;
      voice.next = 0;
      voice.mustSeek = true;
    }
  }
  // Comes after all voices, as only their sum can grow too loud.
  for (std::size_t i = 0; i < 2 * count; ++i) samples[i] = limited(samples[i]);
}

}  // namespace eng
