#include "battle/field/battle_reports.h"

#include "backend/level_result.h"
#include "data/save_manager.h"

namespace game {

void reportVictory(int stars) {
  saveLevelResult(SaveManager::me->_getLevelID, stars);
  // Leaderboards hear of it here.
}

void reportDefeat() {
  // The game service doesn't book defeats yet.
}

void reportLostClash() {
  // Leaderboards hear of it here.
}

void reportNewStart() {
  // The game service doesn't take entries yet.
}

}  // namespace game
