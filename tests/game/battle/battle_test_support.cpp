/*
 * Begins levels and puts heroes on cells for the battle tests, by calling the game's own functions
 * instead of moving the pointer. A battle has to be begun before anybody is placed, because heroes
 * are taken from the selection panel of the running battle.
 */
#include "battle/units/tank_ai.h"
#include "data/account/account.h"
#include "support/battle_test.h"

namespace game {

void BattleTest::begin(const std::string& level) {
  chooseStoryLevel(level);
  BattleLog& battles = account().battleLog;
  battles.open[++battles.last] = level;  // paid for
  backend.battleID = battles.last;
  constexpr int kKnownMap = 1, kLastOfTutorial = 4;
  // A level numbered 5 or more is played on map 1 unless the test asks for its own map.
  const bool isThere = isOnOwnMap || levelNumber(level) <= kLastOfTutorial;
  enter(isThere ? SaveManager::me->_sceneID : kKnownMap);
}

TankAI& BattleTest::place(const std::string& hero, const std::string& cellName) {
  GameManager& battle = *GameManager::gameManager;
  for (const Ref<TankStatus>& head : battle.selectTankPanel->allBelow<TankStatus>()) {
    if (head->chKey != hero) continue;
    battle.CheckIAmBackTank(*head, cell(cellName));
    head->saveMapcube->BuildTank(head->dataTank, true, head->_tankLine, head);
  }
  return *cell(cellName).tankAI;
}

}  // namespace game
