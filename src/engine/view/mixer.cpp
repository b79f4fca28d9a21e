#include "engine/view/mixer.h"

#include "engine/view/synthesis.h"

namespace eng {
namespace {

constexpr float kVolumeStep = 1 / (0.01f * kSampleRate);  ///< from silence to full in 10 ms
constexpr std::size_t kTail = kSampleRate / 10;

float factorOf(float decibels) {
  return decibels <= -80 ? 0 : std::pow(10.f, decibels / 20);
}

}  // namespace

void Mixer::prepare(const Sound& sound) {
  for (const Sound::Voice& voice : sound.voices()) {
    Samples& samples = made_[voice.shape];
    if (!samples) samples = std::make_shared<const std::vector<float>>(synthesise(*voice.shape));
  }
}

void Mixer::update(const Sound& sound) {
  prepare(sound);
  for (Playing& old : playing_) old.isListed = false;
  for (const Sound::Voice& voice : sound.voices()) {
    const float volume = sound.muted ? 0 : voice.volume * factorOf(sound.mixer(voice.mixer));
    const auto known = std::ranges::find(playing_, voice.id, &Playing::voice);
    if (known == playing_.end()) {
      playing_.push_back({voice.id, made_[voice.shape], voice.loop, volume, volume});
    } else {
      known->isListed = true;
      known->wanted = volume;
    }
  }
  // The device is a little behind: what has ended by itself still plays its last samples.
  for (Playing& old : playing_) {
    if (!old.isListed && (old.loop || old.samples->size() - old.next > kTail)) old.wanted = 0;
  }
  // What is over but still listed stays, or it would begin again.
  std::erase_if(playing_, [](const Playing& old) {
    return !old.isListed && (old.isOver() || (old.volume == 0 && old.wanted == 0));
  });
}

void Mixer::fill(float* samples, std::size_t count) {
  std::fill_n(samples, count, 0.f);
  for (Playing& sound : playing_) {
    for (std::size_t i = 0; i < count && !sound.isOver(); ++i) {
      sound.volume += std::clamp(sound.wanted - sound.volume, -kVolumeStep, kVolumeStep);
      samples[i] += (*sound.samples)[sound.next] * sound.volume;
      if (++sound.next == sound.samples->size() && sound.loop) sound.next = 0;
    }
  }
  for (std::size_t i = 0; i < count; ++i) samples[i] = std::tanh(samples[i]);  // many at once get no harsher
}

}  // namespace eng
