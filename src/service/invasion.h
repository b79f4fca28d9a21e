// The player's part in the invasion.
#pragma once

#include "data/account/account.h"
#include "data/account/rewards.h"
#include "rules/invasion.h"

namespace game {

/// Begins anew with each campaign, and counts purchases by the day.
Invasion& invasionNow(Account& account);
/// As it stands now.
struct RunningCampaign {
  Campaign plan;
  CampaignState state;
};
RunningCampaign campaignNow(Account& account);

/// Whether an invader has fallen or got through, or everything is over.
bool isGone(Account& account, int point);
/// Enters a victory over the companions of the invader at a point, in a level of the invasion. Nothing when
/// that invader has fallen or got through meanwhile. Slaying a great one adds to `won`.
void hitInvader(Account& account, int point, int row, Rewards& won);

}  // namespace game
