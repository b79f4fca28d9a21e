// Counts the waves and announces them.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// On the announcement. Waves are given by their index: the first one is 0.
class UI_WaveTips final : public Behaviour {
 public:
  Ref<Label> waveText;     ///< the announcement
  Ref<Slider> waveSlider;  ///< how many of the waves have come
  Ref<Label> tx_waveNow;   ///< the counter that always shows
  // The same beside the opposing base of a clash
  Ref<Label> waveText_TY;
  Ref<Slider> waveSlider_TY;

  void SetWaveText(int _nowWave);
  void CallWaveTips(int _nowWave);
  /// In the endless loop, where waves have no end.
  void CallWaveXunHaunTips(int i);

 private:
  static std::string GetWaveString(int _nowWave);
  void SetChongTuWave(const std::string& waveString, float _value);
  void announce(const std::string& wave);
};

}  // namespace game
