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
  const InvaderFate& fate = state.invaders[std::size_t(invader - plan.invaders.begin())];
  return {*invader, fate.isOnItsWay() ? fate.health : 0};
}

}  // namespace

Invasion& invasionNow(GameService& service) {
  const DateTime now = gameClock().utcNow();
  Account& account = service.account();
  Invasion& invasion = account.invasion;
  const int campaign = campaignAt(now);
  if (invasion.campaign == campaign) return invasion;
  OrderedMap<int, int> left = invasion.left;
  if (!invasion.hits.empty()) {
    const RunningCampaign last = campaignOf(invasion, now);
    left = takeSpoils(invasion, last);
    if (!invasion.isRewarded) {
      const calls::InvasionEnd end = invasionEnd(account, service.player(), last);
      for (const auto& [item, count] : end.given.items) left[item] += count;
    }
  }
  for (const char* const board : {"hunt 1", "hunt 30", "hunt 60"}) account.bestResults.erase(board);
  invasion = {.campaign = campaign,
              .strength = equalEnemyLevel(teamLevelOf(account)),
              .since = now.text(),
              .left = std::move(left),
              .day = invasion.day,
              .boughtTickets = invasion.boughtTickets};
  return invasion;
}

bool isGone(const Account& account, int point) {
  return targetAt(account, point).health == 0;
}

void hitInvader(Account& account, int point, int row, Rewards& won) {
  const auto [invader, health] = targetAt(account, point);
  if (health == 0 || invader.row != row) return;

  const int damage = std::min(hitOn(point, invader.health), health);
  account.invasion.hits.push_back({point, damage, gameClock().utcNow().text()});
  for (const auto& [board, level] :
       {std::pair{"hunt 1", 1}, std::pair{"hunt 30", 30}, std::pair{"hunt 60", 60}}) {
    if (invader.level() >= level) ++account.bestResults[board];
  }
  if (isGreatInvader(point) && damage == health) {
    give(account, {{kDiamonds, kSlayerDiamonds}});
    won.items[kDiamonds] += kSlayerDiamonds;
  }
}

}  // namespace game
