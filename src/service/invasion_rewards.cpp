/*
 * Works out what an invasion brings: boxes of dead invaders, and rewards for places on three
 * boards. takeSpoils() notes boxes as claimed in the invasion it is given, while invasionEnd()
 * changes nothing and leaves it to its caller to remember that the rewards were given. Both only
 * return items, which the caller has to add to the account.
 */
#include "service/invasion_rewards.h"

#include <algorithm>
#include <utility>

#include "data/records/general.h"
#include "rules/rankings.h"
#include "service/other_players.h"
#include "service/tables.h"

namespace game {

namespace {

void add(OrderedMap<int, int>& items, const OrderedMap<int, int>& more) {
  for (const auto& [item, count] : more) items[item] += count;
}

/// The player's place on a board by then, counted from 0; -1 for none.
int placeOn(const char* board, const Account& account, std::int64_t player, DateTime then) {
  const RankBoard& known = *rankBoard(board);
  const int* const own = account.bestResults.find(known.result);
  // Without a result of their own, players have no place, whatever the others did.
  if (!own) return -1;
  return OtherPlayers(player).placeOf(known, *own, daysOf(known, then));
}

/// What a place brings: a share, in percent, of its row's items.
OrderedMap<int, int> rewardOfPlace(const std::string& table, int place, int percent) {
  OrderedMap<int, int> items;
  // Has to be asked first, since the minimum of 1 below would give something even for a lost base.
  if (percent <= 0) return items;
  for (const Reward& reward : rewardsOfPlace(*serviceTable<MyDataClass>(table), place)) {
    // Rounded down, but at least 1: 30 percent of 5 is 1, and so is 10 percent.
    items[reward.row] += std::max(1, reward.number * percent / 100);
  }
  return items;
}

}  // namespace

OrderedMap<int, int> spoilsOf(int point) {
  const auto boxes = serviceTable(&Tables::dataJinJiMoWu_DeadBoxReward);
  OrderedMap<int, int> items;
  // Points behind the end of the table have no box.
  if (point >= boxes->Count()) return items;
  for (const std::string& cell : (*boxes)[point].items) add(items, itemsIn(cell));
  return items;
}

OrderedMap<int, int> takeSpoils(Invasion& invasion, const RunningCampaign& running) {
  // Leaves the invasion with nothing left over, so a second call can't return the same items
  // again.
  OrderedMap<int, int> items = std::exchange(invasion.left, {});
  for (const int point : waitingSpoils(invasion, running)) {
    invasion.claimedBoxes.push_back(point);
    add(items, spoilsOf(point));
  }
  return items;
}

calls::InvasionEnd invasionEnd(const Account& account, std::int64_t player, const RunningCampaign& running) {
  calls::InvasionEnd end{.rank1_position = placeOn("Rank_JinJi_L", account, player, running.state.now),
                         .rank2_position = placeOn("Rank_JinJi_M", account, player, running.state.now),
                         .rank3_position = placeOn("Rank_JinJi_H", account, player, running.state.now),
                         .given = {}};
  // Multiplied in 64 bits, because health times 100 may not fit into an int. 450 left of 1000 give
  // 45 percent.
  const int percent = int(std::int64_t(running.state.baseHealth) * 100 / running.plan.baseHealth);
  for (const auto& [table, place] : {std::pair{"DataRankReward_JinJiL", end.rank1_position},
                                     std::pair{"DataRankReward_JinJiM", end.rank2_position},
                                     std::pair{"DataRankReward_JinJiH", end.rank3_position}}) {
    add(end.given.items, rewardOfPlace(table, place, percent));
  }
  return end;
}

}  // namespace game
