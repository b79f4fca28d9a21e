// How the invasion stands, and what it brings.
#include "backend/calls/invasion.h"

#include <algorithm>
#include <nlohmann/json.hpp>
#include <utility>

#include "data/records/enemies.h"
#include "rules/item_rows.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/invasion.h"
#include "service/invasion_rewards.h"
#include "service/other_players.h"
#include "service/tables.h"

namespace game {

namespace {

// Writes a value by its registered kind, for fields that carry JSON as text within the document.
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
    // Each other player's name is asked for once and then kept, since the same number returns with
    // many strikes.
    return known ? *known : names_[number] = others_.name(number);
  }
  // Ranks are keyed by this and not by the name, so two hunters of one name stay apart.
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
    if ((*enemies)[row].isBoss == B_isBigMonster(invader.point)) rows.push_back(row);
  }
  return rows[std::size_t(invader.point * 7 + invader.health / 100) % rows.size()];
}

calls::InvaderRecord recordOf(const Invader& invader, const InvaderFate& fate, Hunters& hunters) {
  OrderedMap<std::string, calls::InvaderHunter> rank;
  for (const InvaderStrike& strike : fate.strikes) {
    // The first strike of a hunter creates the entry; later ones add to its damage.
    calls::InvaderHunter& hunter = rank[hunters.id(strike.by)];
    hunter.username = hunters.name(strike.by);
    hunter.allDamage += strike.damage;
  }
  // Health left and minutes come from the fate, the rest of the numbers from the plan. Without a
  // strike the rank is the text "0", not an empty object.
  return {._point = invader.point,
          ._remainHp = fate.health,
          ._allHp = invader.health,
          ._level = invader.level(),
          ._headID = headOf(invader),
          ._dataLine = invader.row,
          ._remainMinutes = fate.minutesLeft,
          ._damage = invader.damage,
          .rank = rank.empty() ? "0" : jsonText(rank),
          .deadbox = jsonText(spoilsOf(invader.point))};
}

/// Everything that has happened to an invader.
void report(const Invader& invader, const InvaderFate& fate, Hunters& hunters,
            std::vector<calls::InvasionNews>& news) {
  // The order matters: these numbers, 0 to 4, are sent as the type of the news.
  enum Kind { kHit, kDeath, kGreatDeath, kArrival, kGreatArrival };
  const bool isGreat = B_isBigMonster(invader.point);
  for (const InvaderStrike& strike : fate.strikes) {
    news.push_back({kHit, hunters.name(strike.by), invader.point, strike.damage, strike.time.text()});
  }
  // The last strike is the one that killed, so its news becomes the death instead of adding
  // another. This relies on a dead invader having at least one strike.
  if (fate.isDead()) news.back()._typeID = isGreat ? kGreatDeath : kDeath;
  // An arrival is told only of an invader who has come and still lives.
  if (!fate.isDead() && !fate.isOnItsWay()) {
    news.push_back(
        {isGreat ? kGreatArrival : kArrival, "", invader.point, invader.damage, invader.arrival.text()});
  }
}

/// The latest first, and no two at the same second.
void tidy(std::vector<calls::InvasionNews>& news) {
  constexpr std::size_t kKept = 30;
  // Dates are compared as text. News of the same second keep the order in which they were
  // reported.
  std::ranges::stable_sort(news, std::greater(), &calls::InvasionNews::date);
  news.resize(std::min(news.size(), kKept));
  // Each one is measured against its neighbour as already moved. Times ending in :05, :05 and :04
  // become :05, :04 and :03, so the last moves too although it was different at first.
  for (std::size_t i = 1; i < news.size(); ++i) {
    DateTime later, time;
    DateTime::parse(news[i - 1].date, later);
    DateTime::parse(news[i].date, time);
    if (time >= later) news[i].date = later.plusSeconds(-1).text();
  }
}

}  // namespace

SERVICE_FUNCTION(GetJinJiData) {
  const auto [plan, state] = campaignOf(invasionNow(service), gameClock().utcNow());
  Hunters hunters(service);
  calls::InvasionDocument document;
  document.home = {{._remainHp = state.baseHealth,
                    ._allHp = plan.baseHealth,
                    .nextStartDate = campaignBegin(service.account().invasion.campaign + 1).text()}};
  // Plan and state list the invaders in the same order, so one index serves both.
  for (std::size_t i = 0; i < plan.invaders.size(); ++i) {
    document.mowu.push_back(recordOf(plan.invaders[i], state.invaders[i], hunters));
    report(plan.invaders[i], state.invaders[i], hunters, document.rizhi);
  }
  // Only after all invaders have reported, since the order and the limit of 30 apply to their news
  // together.
  tidy(document.rizhi);
  return document;
}

CLOUD_FUNCTION(BuyJinJiCount) {
  Invasion& invasion = account.invasion;
  const DateTime now = gameClock().utcNow();
  // The count is worked out while the day of the last purchase still stands; only then is the day
  // moved on.
  invasion.boughtTickets = huntTicketsBought(invasion, now);
  invasion.day = dayOf(now);
  // The price goes by the tickets bought before this purchase: after two, it is asked for 2 and
  // the count becomes 3.
  pay(account, kDiamonds, huntTicketPrice(invasion.boughtTickets++));
  give(account, {{kHuntTickets, kHuntTicketsAtOnce}});
  return {.items = {{kHuntTickets, kHuntTicketsAtOnce}}};
}

SERVICE_FUNCTION(GetJinJiEndReward) {
  Invasion& invasion = invasionNow(service);
  const RunningCampaign running = campaignOf(invasion, gameClock().utcNow());
  if (!running.state.isOver()) refuse(kNotPossible);
  const bool isLost = running.state.baseHealth < 1;  // then there is nothing but the places
  // A lost campaign gives no items here and isn't marked as rewarded, so its places can be asked
  // for again.
  if (isLost) return invasionEnd(service.account(), service.player(), running);
  if (invasion.hits.empty()) refuse("L_invasion_nohits");
  // Sets the mark and tests its former value in one step, so a second request is refused before
  // anything is given.
  if (std::exchange(invasion.isRewarded, true)) refuse("L_yilingqu");
  const calls::InvasionEnd end = invasionEnd(service.account(), service.player(), running);
  give(service.account(), end.given.items);
  return end;
}

SERVICE_FUNCTION(JinJiGetMonsterDeadBoxReward) {
  Invasion& invasion = invasionNow(service);
  // The spoils are taken out of the invasion here, and nothing found means there is nothing to
  // collect.
  Rewards found{.items = takeSpoils(invasion, campaignOf(invasion, gameClock().utcNow()))};
  if (found.items.empty()) refuse(kNotPossible);
  give(service.account(), found.items);
  return found;
}

}  // namespace game
