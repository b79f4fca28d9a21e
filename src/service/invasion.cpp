#include "service/invasion.h"

#include <algorithm>

#include "rules/enemy_scaling.h"
#include "rules/item_rows.h"
#include "rules/times.h"
#include "service/attempts.h"
#include "service/belongings.h"

namespace game {

Invasion& invasionNow(Account& account) {
  const DateTime now = gameClock().utcNow();
  Invasion& invasion = account.invasion;
  if (const int campaign = campaignAt(now); invasion.campaign != campaign) {
    invasion = {.campaign = campaign,
                .strength = equalEnemyLevel(teamLevelOf(account)),
                .day = invasion.day,
                .boughtTickets = invasion.boughtTickets};
  }
  if (const std::string& today = attemptsNow(account).day; invasion.day != today) {
    invasion.day = today;
    invasion.boughtTickets = 0;
  }
  return invasion;
}

RunningCampaign campaignNow(Account& account) {
  const Invasion& invasion = invasionNow(account);
  RunningCampaign running{.plan = makeCampaign(invasion.campaign, invasion.strength), .state = {}};
  running.state = campaignState(running.plan, invasion.hits, gameClock().utcNow());
  return running;
}

bool isGone(Account& account, int point) {
  const auto [plan, state] = campaignNow(account);
  const auto invader = std::ranges::find(plan.invaders, point, &Invader::point);
  return invader != plan.invaders.end() &&
         (state.isOver() || !state.invaders[std::size_t(invader - plan.invaders.begin())].isOnItsWay());
}

void hitInvader(Account& account, int point, int row, Rewards& won) {
  const auto [plan, state] = campaignNow(account);
  const auto invader = std::ranges::find(plan.invaders, point, &Invader::point);
  if (invader == plan.invaders.end() || invader->row != row || state.isOver()) return;
  const InvaderFate& fate = state.invaders[std::size_t(invader - plan.invaders.begin())];
  if (!fate.isOnItsWay()) return;

  const int damage = std::min(hitOn(*invader), fate.health);
  account.invasion.hits.push_back({point, damage, state.now.text()});
  for (const auto& [board, level] :
       {std::pair{"hunt 1", 1}, std::pair{"hunt 30", 30}, std::pair{"hunt 60", 60}}) {
    if (invader->level() >= level) ++account.bestResults[board];
  }
  if (isGreatInvader(point) && damage == fate.health) {
    give(account, {{kDiamonds, kSlayerDiamonds}});
    won.items[kDiamonds] += kSlayerDiamonds;
  }
}

}  // namespace game
