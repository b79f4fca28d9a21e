// Red points on the lobby's tiles, where no panel looks after them.
#pragma once

#include "game.h"

namespace game {

class HomePoints final : public Behaviour {
 public:
  Ref<Object> team;        ///< a command is new, or a hero could join
  Ref<Object> leadership;  ///< a point waits to be spent

 protected:
  void started() override;

 private:
  Routine watch();
};

}  // namespace game
