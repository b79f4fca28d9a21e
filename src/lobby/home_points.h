// Red points on the lobby's tiles, where no panel looks after them. Also lit while the tile is new.
#pragma once

#include "game.h"

namespace game {

class HomePoints final : public Behaviour {
 public:
  Ref<Object> team;        ///< a command is new, or somebody could join, or get a talent or weapon
  Ref<Object> leadership;  ///< a point waits to be spent
  Ref<Object> harbour;     ///< the ship brings more than a little, or the weekly challenge can be tried
  Ref<Object> season;      ///< the last season's rewards wait

 protected:
  void started() override;

 private:
  Routine watch();
  /// Keeps up with the cargo, which only the game service knows.
  Routine watchHarbour();

  bool cargoWaits_ = false;
};

}  // namespace game
