/*
 * Keeps an account's invasion in step with the clock and enters the player's hits. When another
 * campaign runs, invasionNow() puts the old one aside, collects what is left of it, and begins or
 * resumes the current one. Until that has happened, targetAt() finds no invader, so isGone() is
 * true and hitInvader() does nothing. The hunt boards are counted from the list of hits each time.
 */
#include "service/invasion.h"

#include <algorithm>
#include <utility>

#include "rules/enemy_scaling.h"
#include "rules/invasion.h"
#include "rules/item_rows.h"
#include "service/belongings.h"
#include "service/invasion_rewards.h"

namespace game {

namespace {

/// An invader that can still be hit.
struct Target {
  Invader invader;
  int health = 0;  ///< 0: there is none
};
Target targetAt(const Account& account, int point) {
  const DateTime now = gameClock().utcNow();
  if (account.invasion.campaign != campaignAt(now)) return {};
  const auto [plan, state] = campaignOf(account.invasion, now);
  const auto invader = std::ranges::find(plan.invaders, point, &Invader::point);
  if (invader == plan.invaders.end() || state.isOver()) return {};
  // Fates stand in the same order as the invaders of the plan, so the index of one serves for the
  // other.
  const InvaderFate& fate = state.invaders[std::size_t(invader - plan.invaders.begin())];
  return {*invader, fate.isOnItsWay() ? fate.health : 0};
}

/// Enters the player's victories into the boards of the running invasion.
void countHunts(Account& account, const Invasion& invasion) {
  const std::vector<Invader> invaders = makeCampaign(invasion.campaign, invasion.strength).invaders;
  for (const auto& [board, level] :
       {std::pair{"hunt 1", 1}, std::pair{"hunt 30", 30}, std::pair{"hunt 60", 60}}) {
    // Counted from nothing, so that calling this again adds nothing twice. A board without a
    // victory has no entry at all, which means no place on it. Hits on levels 10, 35 and 70 give
    // 3, 2 and 1.
    account.bestResults.erase(board);
    for (const InvaderHit& hit : invasion.hits) {
      const auto invader = std::ranges::find(invaders, hit.point, &Invader::point);
      if (invader != invaders.end() && invader->level() >= level) ++account.bestResults[board];
    }
  }
}

/// What the player didn't take of an invasion that has ended.
OrderedMap<int, int> takeRest(GameService& service, Invasion& ended) {
  const RunningCampaign last = campaignOf(ended, gameClock().utcNow());
  OrderedMap<int, int> rest = takeSpoils(ended, last);
  if (ended.isRewarded) return rest;
  // Has to come before invasionEnd(), which reads the places from these very results.
  countHunts(service.account(), ended);
  const calls::InvasionEnd end = invasionEnd(service.account(), service.player(), last);
  for (const auto& [item, count] : end.given.items) rest[item] += count;
  // When the places brought no items, it stays open and is tried again with the next change of
  // campaign.
  ended.isRewarded = !end.given.items.empty();
  return rest;
}

}  // namespace

Invasion& invasionNow(GameService& service) {
  constexpr std::size_t kKept = 2;
  const DateTime now = gameClock().utcNow();
  Account& account = service.account();
  Invasion& invasion = account.invasion;
  const int campaign = campaignAt(now);
  if (invasion.campaign == campaign) return invasion;
  // Taken out before the invasion is copied into the past ones. Otherwise takeSpoils() would find
  // it in the copy and it would be given twice.
  OrderedMap<int, int> left = std::exchange(invasion.left, {});
  OrderedMap<int, Invasion>& past = account.pastInvasions;
  if (!invasion.hits.empty()) past[invasion.campaign] = invasion;
  for (auto& [number, ended] : past) {
    if (number >= campaign) continue;  // the clock was set back
    for (const auto& [item, count] : takeRest(service, ended)) left[item] += count;
  }
  // The day and the tickets bought belong to the player, not to a campaign, and are carried over
  // below, even into a resumed one.
  const Invasion before = invasion;
  if (const Invasion* const resumed = past.find(campaign)) {
    invasion = *resumed;
    past.erase(campaign);
  } else {
    invasion = {.campaign = campaign, .strength = equalEnemyLevel(teamLevelOf(account)), .since = now.text()};
  }
  // Each call adds one at most, so dropping one is enough to stay within the limit.
  if (past.size() > kKept) past.erase(past.begin()->first);
  invasion.left = std::move(left);
  invasion.day = before.day;
  invasion.boughtTickets = before.boughtTickets;
  // takeRest() may have left the results of an ended invasion on the boards. This puts those of
  // the current one back.
  countHunts(account, invasion);
  return invasion;
}

bool isGone(const Account& account, int point) {
  return targetAt(account, point).health == 0;
}

void hitInvader(Account& account, int point, int row, Rewards& won) {
  const auto [invader, health] = targetAt(account, point);
  // The row must be that of the invader at this point, or a victory in another level would count.
  if (health == 0 || invader.row != row) return;

  // A hit is measured by full health but takes no more than is left: 300 on an invader with 120
  // counts as 120. Damage equal to the health left therefore means that this hit slew it.
  const int damage = std::min(hitOn(point, invader.health), health);
  account.invasion.hits.push_back({point, damage, gameClock().utcNow().text()});
  countHunts(account, account.invasion);
  if (B_isBigMonster(point) && damage == health) {
    give(account, {{kDiamonds, kSlayerDiamonds}});
    won.items[kDiamonds] += kSlayerDiamonds;
  }
}

}  // namespace game
