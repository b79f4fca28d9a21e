// For tests of what behaves differently in a battle.
#pragma once

#include "battle/field/game_manager.h"

namespace game {

/// A battle's controller that sets up nothing and never runs. It only hears of items.
inline GameManager& makeIdleBattle() {
  const Ref<Object> controller = world().create("GameManager");
  controller->setActive(false);
  GameManager::_victoryID = 0;
  GameManager::isVictoryTold = false;
  GameManager::gameManager = controller->add<GameManager>();
  GameManager::gameManager->HearOfItems();
  return *GameManager::gameManager;
}

}  // namespace game
