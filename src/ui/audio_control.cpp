/*
 * Plays the sounds of the interface from the children of its object, and other sounds through a
 * pool with one copy for each template. Once started it hears of every press by the player and
 * picks a sound for it. Each way to play ends in ResetAudio, which does nothing while
 * RunState::audioStop is set.
 */
#include "ui/audio_control.h"

#include "data/state/run_state.h"
#include "engine/content/description.h"
#include "engine/ui/presses.h"
#include "ui/ui_button_feed_back.h"
#include "ui/ui_is_on.h"

namespace game {

Ref<AudioControl> AudioControl::me;

BEHAVIOUR(AudioControl) {
  FIELD(guiAudios);
  ACTION(GoGUIAudio);
  ACTION(GoGUIAudioFormChild);
}

void AudioControl::started() {
  me = *this;
  UI_IsOn::applyStored();
  onPlayerPress.add(*this, [this](const Ref<Object>& pressed) { answerPress(pressed); });
}

void AudioControl::answerPress(const Ref<Object>& pressed) {
  const Ref<UI_ButtonFeedBack> feedback = pressed->get<UI_ButtonFeedBack>();
  if (feedback && feedback->UpAudio) return;
  const Ref<Toggle> toggle = pressed->get<Toggle>();
  // A toggle outside a group switches something on or off; one in a group is a choice among
  // several and clicks like a button.
  GoGUIAudio(toggle && toggle->group.empty() ? "switch" : "click");
}

void AudioControl::GoGUIAudio(const std::string& name) {
  ResetAudio(object().child(name));
}

void AudioControl::GoGUIAudioFormChild(int number) {
  if (number >= 0 && number < int(guiAudios.size())) ResetAudio(guiAudios[std::size_t(number)]->object());
}

void AudioControl::GoAuodio(const Ref<Object>& sound) {
  if (!sound || RunState::audioStop) return;
  constexpr double kApart = 0.06;  // seconds; what begins anew sooner only buzzes
  Copy& copy = audioPool[sound];
  const double now = gameClock().realTime();
  // A refused call leaves playedAt alone: after a start at 10.00, one at 10.05 is dropped and one
  // at 10.07 plays.
  if (copy.object && now - copy.playedAt < kApart) return;
  if (!copy.object) copy.object = world().copy(sound);
  copy.playedAt = now;
  ResetAudio(copy.object);
}

void AudioControl::ResetAudio(const Ref<Object>& sound) {
  if (!sound || RunState::audioStop) return;
  if (const Ref<SoundSource> source = sound->get<SoundSource>()) source->play();
}

void AudioControl::BtnSetAudio(bool stop) {
  RunState::audioStop = stop;
  if (!stop) return;
  for (const Ref<SoundSource>& source : object().allBelow<SoundSource>()) source->stop();
}

}  // namespace game
