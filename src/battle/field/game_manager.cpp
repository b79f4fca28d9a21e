#include "battle/field/game_manager.h"

namespace game {

Ref<GameManager> GameManager::gameManager;
int GameManager::_victoryID = 0;
OrderedMap<std::string, Ref<Object>> GameManager::dic_effectPool, GameManager::dic_bulletPool,
    GameManager::dic_enemyPool;

BEHAVIOUR(GameManager) {}

void GameManager::created() {
  gameManager = *this;
  _victoryID = 0;
}

}  // namespace game
