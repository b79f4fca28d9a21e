/*
 * Shows its object only in a Normal battle whose level id is listed, and only then switches off
 * what is in `hides`; otherwise those objects stay as they are.
 */
#include "battle/field/level_scenery.h"

#include <algorithm>

#include "data/state/levels_state.h"

namespace game {

BEHAVIOUR(LevelScenery) {
  FIELD(levels);
  FIELD(hides).optional();
}

void LevelScenery::started() {
  const LevelsState& now = *LevelsState::me;
  const bool isHere = now.levelMode == LevelMode::Normal && std::ranges::count(levels, now._getLevelID) > 0;
  object().setActive(isHere);
  for (const Ref<Object>& hidden : hides) {
    if (isHere) hidden->setActive(false);
  }
}

}  // namespace game
