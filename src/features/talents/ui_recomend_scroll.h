// The heroes whom a talent suits.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// Its children show a hero each.
class UI_RecomendScroll final : public Behaviour {
 public:
  /// A list of rows; empty for nobody.
  void CallRecomendScroll(const std::string& recomLines);
};

}  // namespace game
