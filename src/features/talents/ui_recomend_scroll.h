// The heroes whom a talent suits.
#pragma once

#include <string>
#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_RecomendScroll final : public Behaviour {
 public:
  std::vector<Ref<Object>> heads;  ///< one for each hero
  Ref<Label> tx_All;               ///< in place of them when it suits every hero

  /// A list of rows, or kEveryHero; empty for nobody.
  void CallRecomendScroll(const std::string& recomLines);
};

}  // namespace game
