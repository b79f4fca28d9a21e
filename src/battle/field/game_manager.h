// The controller of a running battle.
#pragma once

#include <string>

#include "game.h"

namespace game {

class GameManager final : public Behaviour {
 public:
  static Ref<GameManager> gameManager;  ///< absent outside a battle
  static int _victoryID;                ///< 0 undecided, 1 won, 2 lost

  /// Templates by name, kept for the run once they were loaded.
  static OrderedMap<std::string, Ref<Object>> dic_effectPool, dic_bulletPool, dic_enemyPool;

  float _saveTimeScale = 1;  ///< to go back to after a pause
  int _gold = 0;             ///< to spend in this battle

  OrderedMap<int, int> dic_Xh_itemLine_Count;  ///< won so far: item row to count
  void SetGetededItem(int itemLine, int count) { dic_Xh_itemLine_Count[itemLine] += count; }

 protected:
  void created() override;
};

}  // namespace game
