// Takes cells away from the player's pointer.
#pragma once

#include "game.h"

namespace game {

/// On an object whose children are cells.
class UI_MapCubeLayer final : public Behaviour {
 public:
  /// From now on nothing can be dropped there.
  void ChangeLayer();
  /// Switches off what frames the cells.
  void CloseEffect();
};

}  // namespace game
