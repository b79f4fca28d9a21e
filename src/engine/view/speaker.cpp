/*
 * Connects a mixer to the default sound device. The device's own thread pulls samples from the
 * mixer through a callback, while the game's thread tells the mixer once a frame what should be
 * heard. Without a device the id stays 0 and the other calls do nothing with sound.
 */
#include "engine/view/speaker.h"

#include <SDL2/SDL.h>

#include "engine/view/mixer.h"

namespace eng {

// Lives on the heap, so the address of the mixer that the callback gets stays the same for as long
// as the device is open.
struct Speaker::Data {
  // 0 is what SDL returns when no device could be opened.
  SDL_AudioDeviceID device = 0;
  Mixer mixer;  ///< the device's thread calls fill(), so lock the device for update()
};

Speaker::Speaker() : data_(std::make_unique<Data>()) {
  if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0) return;
  SDL_AudioSpec wanted{};
  wanted.freq = kSampleRate;
  wanted.format = AUDIO_F32SYS;
  wanted.channels = 2;
  // Pairs of left and right for each call of the callback. More would delay every sound, fewer
  // would leave less time to mix.
  wanted.samples = 1024;
  wanted.userdata = &data_->mixer;
  // Runs on the device's thread. The mixer counts in pairs, of 8 bytes each: a buffer of 8192
  // bytes asks for 1024.
  wanted.callback = [](void* mixer, Uint8* out, int bytes) {
    static_cast<Mixer*>(mixer)->fill(reinterpret_cast<float*>(out), std::size_t(bytes) / (2 * sizeof(float)));
  };
  // The last 0 allows no deviation from the wanted format. SDL converts for the device if it must,
  // so the mixer can rely on two channels of floats at kSampleRate.
  data_->device = SDL_OpenAudioDevice(nullptr, 0, &wanted, nullptr, 0);
  // A device is paused when it has just been opened.
  if (data_->device) SDL_PauseAudioDevice(data_->device, 0);
}

Speaker::~Speaker() {
  // Closed before the members are destroyed: after this the callback no longer runs, so it can't
  // reach a mixer that is gone.
  if (data_->device) SDL_CloseAudioDevice(data_->device);
  SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

// A paused device doesn't ask for samples, so the mixer keeps its place until it goes on.
void Speaker::pause(bool paused) {
  if (data_->device) SDL_PauseAudioDevice(data_->device, paused);
}

void Speaker::update(const Sound& sound) {
  if (!data_->device) return;
  // Done outside the lock to keep that short, as the device's thread has to wait for it. fill()
  // may run at the same time, so prepare() must not touch what fill() uses.
  data_->mixer.prepare(sound);
  SDL_LockAudioDevice(data_->device);
  data_->mixer.update(sound);
  SDL_UnlockAudioDevice(data_->device);
}

}  // namespace eng
