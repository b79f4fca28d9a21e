// What a map shows only in some levels of the story: fog, a ship that shells it, high water.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// Its object and all below are there in these levels, and in no other battle.
class LevelScenery final : public Behaviour {
 public:
  std::vector<std::string> levels;  ///< "1|18"
  std::vector<Ref<Object>> hides;   ///< gives way to it

 protected:
  void started() override;
};

}  // namespace game
