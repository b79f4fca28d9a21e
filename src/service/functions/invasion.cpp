// How the invasion stands, and what it brings.
#include "backend/calls/invasion.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/records/enemies.h"
#include "data/records/general.h"
#include "engine/base/text.h"
#include "rules/item_rows.h"
#include "rules/rankings.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/invasion.h"
#include "service/lists.h"
#include "service/other_players.h"
#include "service/tables.h"

namespace game {

namespace {

template <class Value>
std::string jsonText(const Value& value) {
  Json json;
  kindOf<Value>().write(&value, json);
  return json.dump();
}

/// Names of everybody who takes part. The player's own is empty until one was chosen.
class Hunters {
 public:
  explicit Hunters(GameService& service)
      : others_(service.player()), own_(service.account().profile.name), ownID_(publicID(service.player())) {}
  const std::string& name(int number) {
    if (number == kOwnHit) return own_;
    std::string* const known = names_.find(number);
    return known ? *known : names_[number] = others_.name(number);
  }
  std::string id(int number) const { return number == kOwnHit ? ownID_ : kOtherId + std::to_string(number); }

 private:
  OtherPlayers others_;
  std::string own_, ownID_;
  OrderedMap<int, std::string> names_;
};

/// An enemy that looks the part; always the same one for a point.
int headOf(const Invader& invader) {
  const auto enemies = serviceTable(&Tables::dataEnemyM);
  std::vector<int> rows;
  for (int row = 0; row < enemies->Count(); ++row) {
    if ((*enemies)[row].isBoss == isGreatInvader(invader.point)) rows.push_back(row);
  }
  return rows[std::size_t(invader.point * 7 + invader.health / 100) % rows.size()];
}

OrderedMap<int, int> boxOf(int point) {
  const auto boxes = serviceTable(&Tables::dataJinJiMoWu_DeadBoxReward);
  OrderedMap<int, int> items;
  if (point >= boxes->Count()) return items;
  for (const std::string& cell : (*boxes)[point].items) {
    const std::vector<std::string> itemAndCount = split(cell, '|');
    if (itemAndCount.size() == 2) items[numberIn(itemAndCount[0])] += numberIn(itemAndCount[1]);
  }
  return items;
}

calls::InvaderRecord recordOf(const Invader& invader, const InvaderFate& fate, Hunters& hunters) {
  OrderedMap<std::string, calls::InvaderHunter> rank;
  for (const InvaderStrike& strike : fate.strikes) {
    calls::InvaderHunter& hunter = rank[hunters.id(strike.by)];
    hunter.username = hunters.name(strike.by);
    hunter.allDamage += strike.damage;
  }
  return {._point = invader.point,
          ._remainHp = fate.health,
          ._allHp = invader.health,
          ._level = invader.level(),
          ._headID = headOf(invader),
          ._dataLine = invader.row,
          ._remainMinutes = fate.minutesLeft,
          ._damage = invader.damage,
          .rank = rank.empty() ? "0" : jsonText(rank),
          .deadbox = jsonText(boxOf(invader.point))};
}

/// Everything that has happened to an invader.
void report(const Invader& invader, const InvaderFate& fate, Hunters& hunters,
            std::vector<calls::InvasionNews>& news) {
  enum Kind { kHit, kDeath, kGreatDeath, kArrival, kGreatArrival };
  const bool isGreat = isGreatInvader(invader.point);
  for (const InvaderStrike& strike : fate.strikes) {
    news.push_back({kHit, hunters.name(strike.by), invader.point, strike.damage, strike.time.text()});
  }
  if (fate.isDead()) news.back()._typeID = isGreat ? kGreatDeath : kDeath;
  if (!fate.isDead() && !fate.isOnItsWay()) {
    news.push_back(
        {isGreat ? kGreatArrival : kArrival, "", invader.point, invader.damage, invader.arrival.text()});
  }
}

/// The latest first, and no two at the same second.
void tidy(std::vector<calls::InvasionNews>& news) {
  constexpr std::size_t kKept = 30;
  std::ranges::stable_sort(news, std::greater(), &calls::InvasionNews::date);
  news.resize(std::min(news.size(), kKept));
  for (std::size_t i = 1; i < news.size(); ++i) {
    DateTime later, time;
    DateTime::parse(news[i - 1].date, later);
    DateTime::parse(news[i].date, time);
    if (time >= later) news[i].date = later.plusSeconds(-1).text();
  }
}

/// The player's place on a board, counted from 0; -1 for none.
int placeOn(const char* board, GameService& service) {
  const RankBoard& known = *rankBoard(board);
  const int* const own = service.account().bestResults.find(known.result);
  if (!own) return -1;
  return OtherPlayers(service.player()).placeOf(known, *own, 0);
}

/// What a place brings: a share, in percent, of its row's items.
OrderedMap<int, int> rewardOfPlace(const std::string& table, int place, int percent) {
  OrderedMap<int, int> items;
  if (percent <= 0) return items;
  for (const std::string& reward : rewardsOfPlace(*serviceTable<MyDataClass>(table), place)) {
    const std::vector<std::string> itemAndCount = partsOf(reward, 2, '|');
    items[numberIn(itemAndCount[0])] += std::max(1, numberIn(itemAndCount[1]) * percent / 100);
  }
  return items;
}

}  // namespace

SERVICE_FUNCTION(GetJinJiData) {
  const auto [plan, state] = campaignNow(service.account());
  Hunters hunters(service);
  calls::InvasionDocument document;
  document.home = {{._remainHp = state.baseHealth,
                    ._allHp = plan.baseHealth,
                    .nextStartDate = campaignBegin(service.account().invasion.campaign + 1).text()}};
  for (std::size_t i = 0; i < plan.invaders.size(); ++i) {
    document.mowu.push_back(recordOf(plan.invaders[i], state.invaders[i], hunters));
    report(plan.invaders[i], state.invaders[i], hunters, document.rizhi);
  }
  tidy(document.rizhi);
  return document;
}

CLOUD_FUNCTION(BuyJinJiCount) {
  Invasion& invasion = invasionNow(account);
  pay(account, kDiamonds, huntTicketPrice(invasion.boughtTickets++));
  give(account, {{kHuntTickets, kHuntTicketsAtOnce}});
  return {.items = {{kHuntTickets, kHuntTicketsAtOnce}}};
}

SERVICE_FUNCTION(GetJinJiEndReward) {
  Account& account = service.account();
  const auto [plan, state] = campaignNow(account);
  if (!state.isOver()) refuse(kNotPossible);
  if (std::exchange(account.invasion.isRewarded, true)) refuse("L_yilingqu");
  calls::InvasionEnd end{.rank1_position = placeOn("Rank_JinJi_L", service),
                         .rank2_position = placeOn("Rank_JinJi_M", service),
                         .rank3_position = placeOn("Rank_JinJi_H", service),
                         .given = {}};
  const int percent = int(std::int64_t(state.baseHealth) * 100 / plan.baseHealth);
  for (const auto& [table, place] : {std::pair{"DataRankReward_JinJiL", end.rank1_position},
                                     std::pair{"DataRankReward_JinJiM", end.rank2_position},
                                     std::pair{"DataRankReward_JinJiH", end.rank3_position}}) {
    for (const auto& [item, count] : rewardOfPlace(table, place, percent)) end.given.items[item] += count;
  }
  give(account, end.given.items);
  return end;
}

CLOUD_FUNCTION(JinJiGetMonsterDeadBoxReward) {
  const auto [plan, state] = campaignNow(account);
  Invasion& invasion = account.invasion;
  Rewards found;
  for (std::size_t i = 0; i < plan.invaders.size(); ++i) {
    const int point = plan.invaders[i].point;
    const bool wasHit = std::ranges::count(invasion.hits, point, &InvaderHit::point) > 0;
    const bool isClaimed = std::ranges::count(invasion.claimedBoxes, point) > 0;
    if (!state.invaders[i].isDead() || !wasHit || isClaimed) continue;
    invasion.claimedBoxes.push_back(point);
    for (const auto& [item, count] : boxOf(point)) found.items[item] += count;
  }
  if (found.items.empty()) refuse(kNotPossible);
  give(account, found.items);
  return found;
}

}  // namespace game
