// Seasons: each ends with rewards, and the climb begins anew.
#include "rules/season.h"

#include <algorithm>
#include <utility>

#include "backend/calls/load.h"
#include "backend/calls/season.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/levels.h"
#include "rules/times.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/letters.h"
#include "service/other_players.h"
#include "service/tables.h"

namespace game {

namespace {

constexpr int kLegendary = 4;

int legendaryDevices(const Account& account) {
  return int(std::ranges::count_if(account.devices, [](const auto& device) {
    return KeyLists::StringToIntList(device.first).at(1) == kLegendary;
  }));
}

/// Among the other players, as the season's board would show it.
int placeFor(int floors, std::int64_t player) {
  const auto results = OtherPlayers(player).results(*rankBoard("Rank_Season"), floors);
  const auto better =
      std::ranges::count_if(results, [floors](const auto& other) { return other.value > floors; });
  return better < kPlacesCounted ? int(better) : -1;
}

/// What nobody took from the season before comes on top.
void addRewards(SeasonEnd& end) {
  const auto bands = serviceTable<MyDataClass>("DataRankReward_Season");
  const std::string reward = rewardOfPlace(*bands, end.place);
  if (!reward.empty()) end.diamonds += KeyLists::StringToIntList(reward).at(1);
  end.newDevices += devicesForFloors(end.floors);
}

void forgetClimb(Account& account) {
  const ClearedLevels won = account.levelStars;
  for (const auto& [level, stars] : won) {
    if (kSeasonClimb.has(levelNumber(level))) account.levelStars.erase(level);
  }
  account.bestResults.erase("season");
}

void endSeason(Account& account, std::int64_t player) {
  Season& season = account.season;
  const int floors = highestLayer(account.levelStars, kSeasonClimb) + 1;
  if (floors > 0) {
    season.last.floors = floors;
    season.last.place = placeFor(floors, player);
    season.last.ownDevices = legendaryDevices(account);
    addRewards(season.last);
  }
  forgetClimb(account);
  season.isPrepared = false;
}

/// One about the old season, one about the new.
void writeLetters(Account& account, int ended) {
  constexpr int kLetters = 4;
  const std::string number = std::to_string(ended), text = std::to_string(ended % kLetters);
  deliverLetter(account, "mail_season_end_" + text, "season end " + number);
  deliverLetter(account, "mail_season_start_" + text, "season start " + number);
}

void renewAttempts(Account& account) {
  Season& season = account.season;
  const std::string& today = attemptsNow(account).day;
  if (season.day == today) return;
  season.day = today;
  season.attempts = kSeasonAttempts;
}

}  // namespace

SERVICE_FUNCTION(SeasonOverSetData) {
  Account& account = service.account();
  const int now = seasonOf(gameClock().utcNow()), before = std::exchange(account.season.number, now);
  const bool hasEnded = before != 0 && before != now;
  if (hasEnded) {
    endSeason(account, service.player());
    writeLetters(account, before);
  }
  renewAttempts(account);
  return hasEnded;
}

CLOUD_FUNCTION(MinusSeasonCount) {
  Season& season = account.season;
  if (season.number != seasonOf(gameClock().utcNow())) refuse("L_season_over");
  renewAttempts(account);
  if (season.attempts < 1) refuse("L_tip_nocount");
  --season.attempts;
  season.isPrepared = true;
}

CLOUD_FUNCTION(SeasonOverGetAndReturnItem) {
  const SeasonEnd end = std::exchange(account.season.last, {});
  if (end.floors == 0) refuse(kNotPossible);
  Rewards rewards;
  if (end.diamonds > 0) rewards.items[kDiamonds] = end.diamonds;
  give(account, rewards.items);
  for (int i = 0; i < end.newDevices; ++i) rewards.devices.push_back(addDevice(account, kLegendary));
  return rewards;
}

}  // namespace game
