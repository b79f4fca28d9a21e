// Announces a wave over the map.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_WaveTips final : public Behaviour {
 public:
  Ref<Label> tipText;

  /// The first wave is 0.
  void CallWaveTips(int _nowWave);
  void showText(const std::string& text);
};

}  // namespace game
