// Entering the player's part in the invasion.
#include "backend/client/entered_parts.h"

namespace game {

namespace {

void enterInvasion(SaveManager& player, const Invasion& invasion) {
  constexpr int kClaimed = -1;
  player._buyJinJiTicketCount = invasion.boughtTickets;
  player._jinjiEndRewardStatus = invasion.isRewarded ? kClaimed : 0;
  player.list_jinjiPointDeadBoxGetOver = invasion.claimedBoxes;
}
const EnteredPart invasion(&Account::invasion, enterInvasion);

}  // namespace

}  // namespace game
