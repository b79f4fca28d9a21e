// What a map shows only in some battles.
#pragma once

#include <array>
#include <vector>

#include "game.h"

namespace game {

class BattleShowHideSet final : public Behaviour {
 public:
  struct Change {
    std::vector<Ref<Object>> shows, hides;
  };
  std::array<Change, 5> levels;                ///< the story's first ones
  Change chongtu, qumo, season;                ///< the clash, the endless loop and the season
  std::vector<Ref<Object>> scaleZero_chongtu;  ///< stay active, but out of sight

 protected:
  void started() override;
};

}  // namespace game
