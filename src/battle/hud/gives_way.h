// What lies over the field without covering all of it: news, choices, values.
#pragma once

#include "game.h"

namespace game {

/// While a hero is dragged, the cells below are seen and reached through it. Stands beside a `Group`.
class GivesWay final : public Behaviour {
 protected:
  void frame() override;
};

}  // namespace game
