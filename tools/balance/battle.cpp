/*
 * Averages battles into one outcome, with health scaled to 10: 50 of 200 counts as 2.5.
 */
#include "battle.h"

namespace game::balance {

Outcome outcomeOf(const std::vector<const Battle*>& battles) {
  Outcome mean;
  int won = 0;
  const auto count = float(battles.size());
  for (const Battle* battle : battles) {
    mean.health += 10 * battle->health / battle->wholeHealth / count;
    mean.stars += float(battle->stars) / count;
    mean.seconds += battle->seconds / count;
    mean.gold += float(battle->gold) / count;
    mean.wave += float(battle->wave) / count;
    mean.firstLoss += float(battle->firstLoss) / count;
    won += battle->stars > 0;
  }
  // One win in three gives 2 < 3 and is lost; two in four give 4 < 4 and are not.
  mean.isLost = 2 * won < int(battles.size());
  return mean;
}

}  // namespace game::balance
