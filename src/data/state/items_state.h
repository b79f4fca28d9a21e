// What the player holds and has used: items, reward tracks and small ledgers.
#pragma once

#include <string>
#include <vector>

#include "data/state/players_part.h"
#include "engine/base/event.h"
#include "engine/base/value_in.h"
#include "game.h"

namespace game {

struct ItemChange {
  int line = 0;           ///< row of the item
  int difference = 0;     ///< how many more there are
  bool isNews = false;    ///< the player should hear of it
  bool redPoint = false;  ///< it is marked as new
};

struct ItemsState {
  inline static constexpr PlayersPart<ItemsState> me{};

  inline static Event<const ItemChange&> itemsChanged;

  OrderedMap<int, int> dic_HaveItems;  ///< item row to count; every row has an entry after the load
  OrderedMap<std::string, int> dic_SaveUse_Count;  ///< uses by kind, which drive the reward tracks

  // Rows that were claimed: of the reward tracks, and of the boxes of chapters
  std::vector<int> overStarRewardList, overChongTuCountRewardList, overJiJinRewardList,
      overBuildCountRewardList, overOpenBoxRewardList, overUseMoneyRewardList, overTalentUpRewardList,
      overTalentWashRewardList, overRuneUpRewardList, overUseDiamondRewardList;
  std::vector<int> overStageRewardList;
  /// That of a reward track, see rules/reward_tracks.h.
  std::vector<int>& overRewardList(int track);

  OrderedMap<std::string, int> dic_baodiType_count;  ///< "weapon": towards one that is legendary for sure
  std::vector<int> newGameInfoOver;                  ///< tutorial pages seen, 1 to 9
  std::vector<std::string> list_tipInUpBillboards;   ///< notices waiting for the top notice bar
  OrderedMap<std::string, int> dic_tipBillboards_guideID;  ///< notice to the guide that follows it; 0 none
  OrderedMap<std::string, std::vector<int>> dicFollow_Type_Lines;  ///< handbook type to the rows followed

  /// Changes a count in memory; `NoTip`: it is no news. A removal never goes below 0; removing what was never
  /// held is logged and changes nothing.
  void SetItemToLocal(int itemLine, int count, bool add, bool redPoint);
  void SetItemToLocalNoTip(int itemLine, int count, bool add, bool redPoint);
  void SetItemType(int itemLine, int count, bool add, bool redPoint, bool b_needShowTip);
  /// Gives every item row without an entry the count 0, once the tables are there.
  void FixItemZero();
  /// Whether the code of a level's drop marks it as given only once, or by the hour.
  static bool B_ItemIsFirstItem(const std::vector<int>& code);

  // Kept on this computer
  void SaveNewGameInfoOver(int pageID);
  void LoadNewGameInfoOver();
  void SaveFollowData(const std::string& type, int line, bool add);
  void LoadFollowData();
  bool FollowDataHaveMe(const std::string& type, int line) const;

 private:
  Routine FixItemZeroIE();
};

/// How many of an item the player has.
inline int owned(int item) {
  return valueIn(ItemsState::me->dic_HaveItems, item);
}

}  // namespace game
