#include "ui/audio_control.h"

#include "data/save_manager.h"
#include "engine/content/description.h"

namespace game {

Ref<AudioControl> AudioControl::me;

BEHAVIOUR(AudioControl) {
  FIELD(guiAudios);
  ACTION(GoGUIAudio);
  ACTION(GoGUIAudioFormChild);
}

void AudioControl::started() {
  me = *this;
}

void AudioControl::GoGUIAudio(const std::string& name) {
  ResetAudio(object().child(name));
}

void AudioControl::GoGUIAudioFormChild(int number) {
  if (number >= 0 && number < int(guiAudios.size())) ResetAudio(guiAudios[std::size_t(number)]->object());
}

void AudioControl::GoAuodio(const Ref<Object>& sound) {
  if (!sound || SaveManager::audioStop) return;
  Ref<Object>& copy = copies_[sound];
  if (!copy) copy = world().copy(sound);
  ResetAudio(copy);
}

void AudioControl::ResetAudio(const Ref<Object>& sound) {
  if (!sound || SaveManager::audioStop) return;
  if (const Ref<SoundSource> source = sound->get<SoundSource>()) source->play();
}

void AudioControl::BtnSetAudio(bool stop) {
  SaveManager::audioStop = stop;
  if (!stop) return;
  for (const Ref<SoundSource>& source : object().allBelow<SoundSource>()) source->stop();
}

}  // namespace game
