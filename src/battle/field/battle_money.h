// What the player earns and spends in one battle.
#pragma once

#include "game.h"

namespace game {

struct BattleMoney {
  /// Share of an enemy's gold that its death pays.
  inline static float _upGoldGet = 1;

  int _gold = 0;
  int _allGoldSave = 0;          ///< all that was gained
  int _oreMy = 0;                ///< for monsters sent to an opposing base
  int _popNow = 0, _popMax = 0;  ///< population taken by units, and its limit

  OrderedMap<int, int> dic_Xh_itemLine_Count;  ///< won so far: item row to count
  void SetGetededItem(int itemLine, int count) { dic_Xh_itemLine_Count[itemLine] += count; }
};

}  // namespace game
