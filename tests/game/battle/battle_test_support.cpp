#include "battle/units/tank_ai.h"
#include "support/battle_test.h"

namespace game {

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
