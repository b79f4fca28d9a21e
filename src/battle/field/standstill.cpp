/*
 * Keeps a list of holders for each kind of standstill; hold applies the stop, and letGo lifts it
 * when the list becomes empty.
 */
#include "battle/field/standstill.h"

#include <algorithm>

#include "battle/field/game_manager.h"
#include "data/state/run_state.h"

namespace game {

Standstill Standstill::battle([](bool stands) { RunState::gamePause = stands; });

Standstill Standstill::clock([](bool stands) {
  if (GameManager::gameManager)
    gameClock().setTimeScale(stands ? 0 : GameManager::gameManager->_saveTimeScale);
});

void Standstill::hold(const Ref<Object>& holder) {
  if (std::ranges::find(holders_, holder) == holders_.end()) holders_.push_back(holder);
  apply_(true);
}

void Standstill::letGo(const Ref<Object>& holder) {
  const auto isOver = [&](const Ref<Object>& one) { return one == holder || !one || !one->active(); };
  // Something must have been removed, so the call in every frame changes nothing while nobody
  // holds.
  if (std::erase_if(holders_, isOver) > 0 && holders_.empty()) apply_(false);
}

void Standstill::reset() {
  // Forgets the holders without calling apply_.
  holders_.clear();
}

}  // namespace game
