// What the harbour earns, also while the game is closed. Its clock is the service's, in UTC.
#include "rules/harbour.h"

#include <algorithm>

#include "backend/calls/items.h"
#include "data/records/harbour.h"
#include "engine/base/value_in.h"
#include "rules/drops.h"
#include "rules/levels.h"
#include "rules/rewards.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/tables.h"

namespace game {

namespace {

/// Minutes since the last collection. One that is still to come was told by a wrong clock: then time begins
/// now.
int minutesAtSea(Account& account) {
  const DateTime now = gameClock().utcNow();
  if (account.savedTime.empty() || now < timeOf(account.savedTime)) account.savedTime = now.text();
  return wholeMinutes(timeOf(account.savedTime), now);
}

/// Of three minutes: what the harbour has by itself, and what won challenges add by the hour.
OrderedMap<int, float> incomeRates(const Account& account) {
  OrderedMap<int, float> rates;
  const auto table = serviceTable<HarbourIncomeDataClass>("DataAutoIncome(Cloud)");
  for (int row = 0; row < table->Count(); ++row) rates[(*table)[row].item] += (*table)[row]._upPer;

  const auto challenges = serviceTable(&Tables::dataLevelChallengeM);
  for (const auto& [id, stars] : account.levelStars) {
    const int level = levelNumber(id);
    if (!kChallenge.has(level)) continue;
    for (const Reward& reward : rewardsIn((*challenges)[level - kChallenge.first].items)) {
      if (reward.mark == kHourlyIncome) rates[reward.row] += float(reward.number) * kShortestIncome / 60;
    }
  }
  return rates;
}

OrderedMap<int, HarbourStock> stockAfter(const Account& account, int minutes) {
  const int stars = starsIn(account.levelStars, kCampaign);
  OrderedMap<int, HarbourStock> stock;
  for (const auto& [item, rate] : incomeRates(account)) {
    stock[item] = harbourIncome(item, rate, minutes, stars, valueIn(account.harbourRests, item));
  }
  return stock;
}

}  // namespace

CLOUD_FUNCTION(GetSetTime) {
  if (call.rc_getSetTimeData == "saveNow") {
    account.savedTime = gameClock().utcNow().text();
    return {};
  }
  const int minutes = minutesAtSea(account);
  calls::HarbourCargo cargo{
      ._differMinutes = minutes, .getData = incomeRates(account), .rests = account.harbourRests};
  for (const auto& [item, stock] : stockAfter(account, minutes)) {
    if (stock.whole > 0) cargo.canGetItem[item] = stock.whole;
  }
  return cargo;
}

CLOUD_FUNCTION(GetAllAutoItem) {
  const int minutes = minutesAtSea(account);
  Rewards unloaded;
  for (const auto& [item, stock] : stockAfter(account, minutes)) {
    const int kept = std::min(stock.whole, harbourRoom(item, account.items[item]));
    if (kept > 0) unloaded.items[item] = kept;
    account.harbourRests[item] = stock.rest + float(stock.whole - kept);
  }
  give(account, unloaded.items);
  // What is left of three minutes counts for the next collection
  const DateTime since = minutes < kLongestIncome
                             ? timeOf(account.savedTime).plusSeconds(60. * countedMinutes(minutes))
                             : gameClock().utcNow();
  account.savedTime = since.text();
  return unloaded;
}

}  // namespace game
