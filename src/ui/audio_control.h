// Sounds of the interface, and those that battle objects hand in.
#pragma once

#include <string>
#include <unordered_map>
#include <vector>

#include "engine/sound/sound.h"
#include "game.h"

namespace game {

/// One in each scene. Nothing plays while SaveManager::audioStop is set, and a sound that still plays starts
/// again instead of overlapping.
class AudioControl final : public Behaviour {
 public:
  static Ref<AudioControl> me;

  std::vector<Ref<SoundSource>> guiAudios;  ///< by their numbers

  /// One of "placeTank", "click", "switch", "mapCubeSelect", "levelUp", "block", "hi", "jibanAwake",
  /// "getCoins", "anger", "chetui" and "baseHit": children of this object.
  void GoGUIAudio(const std::string& name);
  void GoGUIAudioFormChild(int number);
  /// Plays the sound of any template, through one copy of it.
  void GoAuodio(const Ref<Object>& sound);
  void ResetAudio(const Ref<Object>& sound);
  /// All sounds off, or on again.
  void BtnSetAudio(bool stop);

 protected:
  void started() override;

 private:
  /// Whatever the player presses is heard, unless it has a sound of its own.
  void answerPress(const Ref<Object>& pressed);

  struct Copy {
    Ref<Object> object;
    double playedAt = 0;  ///< Clock::realTime
  };
  std::unordered_map<Ref<Object>, Copy> audioPool;  ///< by their templates
};

}  // namespace game
