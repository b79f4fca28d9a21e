#include "engine/view/speaker.h"

#include <SDL2/SDL.h>

#include "engine/sound/sound.h"
#include "engine/view/synthesis.h"

namespace eng {
namespace {

using Samples = std::shared_ptr<const std::vector<float>>;

/// A voice as the device plays it.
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

constexpr float kVolumeStep = 1 / (0.01f * kSampleRate);  ///< from silence to full in 10 ms

float factorOf(float decibels) {
  return decibels <= -80 ? 0 : std::pow(10.f, decibels / 20);
}

}  // namespace

struct Speaker::Data {
  SDL_AudioDeviceID device = 0;
  std::vector<Playing> playing;  ///< shared with the device's thread: lock the device first
  std::unordered_map<std::shared_ptr<const SoundShape>, Samples> made;

  const Samples& samplesOf(const std::shared_ptr<const SoundShape>& shape) {
    Samples& samples = made[shape];
    if (!samples) samples = std::make_shared<const std::vector<float>>(synthesise(*shape));
    return samples;
  }
  void fill(float* out, std::size_t count);
};

void Speaker::Data::fill(float* out, std::size_t count) {
  std::fill_n(out, count, 0.f);
  for (Playing& sound : playing) {
    for (std::size_t i = 0; i < count && !sound.isOver(); ++i) {
      sound.volume += std::clamp(sound.wanted - sound.volume, -kVolumeStep, kVolumeStep);
      out[i] += (*sound.samples)[sound.next] * sound.volume;
      if (++sound.next == sound.samples->size() && sound.loop) sound.next = 0;
    }
  }
  for (std::size_t i = 0; i < count; ++i) out[i] = std::tanh(out[i]);  // many at once get no harsher
}

Speaker::Speaker() : data_(std::make_unique<Data>()) {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
  SDL_AudioSpec wanted{};
  wanted.freq = kSampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 1;
  wanted.samples = 1024;
  wanted.userdata = data_.get();
  wanted.callback = [](void* data, Uint8* out, int bytes) {
    static_cast<Data*>(data)->fill(reinterpret_cast<float*>(out), std::size_t(bytes) / sizeof(float));
  };
  data_->device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  if (data_->device) SDL_PauseAudioDevice(data_->device, 0);
}

Speaker::~Speaker() {
  if (data_->device) SDL_CloseAudioDevice(data_->device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

void Speaker::update(const Sound& sound) {
  if (!data_->device) return;
  for (const Sound::Voice& voice : sound.voices())
    data_->samplesOf(voice.shape);  // before the device has to wait
  SDL_LockAudioDevice(data_->device);
  std::vector<Playing>& playing = data_->playing;
  for (Playing& old : playing) old.isListed = false;
  for (const Sound::Voice& voice : sound.voices()) {
    const float volume = sound.muted ? 0 : voice.volume * factorOf(sound.mixer(voice.mixer));
    const auto known = std::ranges::find(playing, voice.id, &Playing::voice);
    if (known == playing.end()) {
      playing.push_back({voice.id, data_->samplesOf(voice.shape), voice.loop, volume, volume});
    } else {
      known->isListed = true;
      known->wanted = volume;
    }
  }
  // The device is a little behind, so what has ended by itself may still play its last samples.
  for (Playing& old : playing) {
    if (!old.isListed && (old.loop || old.samples->size() - old.next > kSampleRate / 10)) old.wanted = 0;
  }
  std::erase_if(playing, [](const Playing& old) {
    return !old.isListed && (old.isOver() || (old.volume == 0 && old.wanted == 0));
  });
  SDL_UnlockAudioDevice(data_->device);
}

}  // namespace eng
