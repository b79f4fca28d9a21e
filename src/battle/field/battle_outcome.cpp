#include "battle/field/battle_outcome.h"

#include "battle/field/home.h"
#include "data/save_manager.h"

namespace game {

void BattleOutcome::VictorySet() {
  if (_victoryID > 0 || Home::hasFallen()) return;
  _victoryID = 1;
  gameClock().setTimeScale(1);
  SaveManager::gamePause = true;
}

}  // namespace game
