// Seasons: each ends with rewards, and the climb begins anew.
#include "rules/season.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "backend/calls/load.h"
#include "backend/calls/season.h"
#include "data/records/qualities.h"
#include "rules/avatars.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/levels.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/letters.h"
#include "service/other_players.h"
#include "service/tables.h"

namespace game {

namespace {

// Closes a season once the clock shows another one, and hands out its reward when the player asks.
// SeasonOverSetData lets endSeason turn the climb into a SeasonEnd, which waits in season.last and
// adds up until SeasonOverGetAndReturnItem takes it. The floors of unclaimed seasons are kept in
// season.climbs, so that resumeSeason can undo an ending if the clock goes back. MinusSeasonCount
// spends the attempts, which are renewed by the day.
int legendaryDevices(const Account& account) {
  return int(std::ranges::count_if(
      account.devices, [](const auto& device) { return KeyLists::qualityOf(device.first) == kLegendary; }));
}

/// On the season's board, as it ended.
int placeFor(int floors, std::int64_t player) {
  // The board is asked with all its days, so the others have their final results even if the
  // player returns much later.
  const RankBoard& board = *rankBoard(kSeasonBoard);
  const int place = OtherPlayers(player).placeOf(board, floors, allDaysOf(board));
  // Places from kPlacesCounted on are all reported as -1.
  return place < kPlacesCounted ? place : -1;
}

/// What a climb of so many floors brings.
SeasonEnd rewardFor(int floors, std::int64_t player) {
  SeasonEnd end{.floors = floors, .place = placeFor(floors, player), .newDevices = devicesForFloors(floors)};
  const auto bands = serviceTable<MyDataClass>("DataRankReward_Season");
  for (const Reward& reward : rewardsOfPlace(*bands, end.place)) {
    // Of the rewards for a place, the diamonds alone are counted here; the avatar follows from the
    // band when the reward is taken.
    if (reward.row == kDiamonds) end.diamonds += reward.number;
  }
  return end;
}

void forgetClimb(Account& account) {
  // The loop runs over a copy because it erases from the original.
  const ClearedLevels won = account.levelStars;
  for (const auto& [level, stars] : won) {
    if (kSeasonClimb.has(levelNumber(level))) account.levelStars.erase(level);
  }
  account.bestResults.erase("season");
}

/// What nobody took from the season before comes on top.
void endSeason(Account& account, int ended, std::int64_t player) {
  Season& season = account.season;
  const int floors = highestLayer(account.levelStars, kSeasonClimb) + 1;
  if (floors > 0) {
    const SeasonEnd before = season.last;
    // A reward can be waiting without a climb on record. Its floors are then filed under the
    // season before, so that resumeSeason finds them.
    if (before.floors > 0 && season.climbs.empty()) season.climbs[ended - 1] = before.floors;
    season.climbs[ended] = floors;
    // Floors and place are those of the season that just ended, while diamonds and devices are
    // added up: 100 waiting and 50 new make 150.
    season.last = rewardFor(floors, player);
    season.last.diamonds += before.diamonds;
    season.last.newDevices += before.newDevices;
    season.last.ownDevices = legendaryDevices(account);
  }
  forgetClimb(account);
  season.isPrepared = false;
}

/// The clock tells this season again, so it had not ended: its floors come back, and its reward waits for its
/// end.
void resumeSeason(Account& account, std::int64_t player) {
  Season& season = account.season;
  const int* const climb = season.climbs.find(season.number);
  // In the usual course the season that begins has no climb on record, and nothing is brought
  // back.
  if (!climb) return;
  // The number is copied first, since the pointer leads into the map from which the entry is
  // erased next.
  const int floors = *climb;
  season.climbs.erase(season.number);
  const SeasonEnd early = rewardFor(floors, player), all = season.last;
  season.last = {};
  if (!season.climbs.empty()) {
    season.last = rewardFor(std::prev(season.climbs.end())->second, player);
    // The share of the resumed season is worked out again and taken off the sum: of 150 diamonds,
    // 50 belonged to it, and 100 keep waiting for the seasons before.
    season.last.diamonds = all.diamonds - early.diamonds;
    season.last.newDevices = all.newDevices - early.newDevices;
    season.last.ownDevices = all.ownDevices;
  }
  // Three floors bring back the first three levels of the climb, with 0 stars.
  for (int floor = 0; floor < floors; ++floor)
    account.levelStars["1|" + std::to_string(kSeasonClimb.first + floor)] = 0;
  account.bestResults["season"] = floors;
}

/// One about the old season, one about the new, for who can enter the Deep.
void writeLetters(Account& account, int ended) {
  if (!account.levelStars.contains(kSeasonOpens)) return;
  constexpr int kLetters = 4;
  // There are four pairs of texts, used in turn: season 6 gets text 6 % 4 = 2. The letter's own
  // name carries the full number, so seasons that share a text still differ.
  const std::string number = std::to_string(ended), text = std::to_string(ended % kLetters);
  deliverLetter(account, "mail_season_end_" + text, "season end " + number);
  deliverLetter(account, "mail_season_start_" + text, "season start " + number);
}

void renewAttempts(Account& account) {
  Season& season = account.season;
  const std::string& today = attemptsNow(account).day;
  // Attempts are set once a day to the full number, so those left over from the day before are not
  // added.
  if (season.day == today) return;
  season.day = today;
  season.attempts = kSeasonAttempts;
}

}  // namespace

SERVICE_FUNCTION(SeasonOverSetData) {
  Account& account = service.account();
  renewAttempts(account);
  const DateTime now = gameClock().utcNow();
  if (!seasonHasBegun(account.season.number, now)) return false;
  const int before = std::exchange(account.season.number, seasonOf(now));
  // The number has been set by now, so the next call treats the account like any other.
  if (before == 0) return false;  // a new account
  endSeason(account, before, service.player());
  // This has to follow endSeason, which forgets the climb on the account and would erase the
  // floors brought back here.
  resumeSeason(account, service.player());
  // No letters are written when the clock has gone back to an earlier season.
  if (before < account.season.number) writeLetters(account, before);
  return true;
}

CLOUD_FUNCTION(MinusSeasonCount) {
  Season& season = account.season;
  // A climb can't start in a season that is over; SeasonOverSetData has to move the account on
  // first.
  if (seasonHasBegun(season.number, gameClock().utcNow())) refuse("L_season_over");
  renewAttempts(account);
  if (season.attempts < 1) refuse("L_tip_nocount");
  --season.attempts;
  season.isPrepared = true;
}

CLOUD_FUNCTION(SeasonOverGetAndReturnItem) {
  // Reading the reward also clears it, so a second call finds 0 floors and is refused.
  const SeasonEnd end = std::exchange(account.season.last, {});
  if (end.floors == 0) refuse(kNotPossible);
  // With the reward taken, the climbs behind it are no longer needed, and a clock set back can't
  // revive them.
  account.season.climbs.clear();
  const auto bands = serviceTable<MyDataClass>("DataRankReward_Season");
  std::vector<int>& avatars = account.profile.avatars;
  const int avatar = LordHead(bandOfPlace(*bands, end.place));
  // The same band can be reached in several seasons, but its avatar is listed once.
  if (std::ranges::count(avatars, avatar) == 0) avatars.push_back(avatar);
  Rewards rewards;
  if (end.diamonds > 0) rewards.items[kDiamonds] = end.diamonds;
  give(account, rewards.items);
  for (int i = 0; i < end.newDevices; ++i) rewards.devices.push_back(addDevice(account, kLegendary));
  return rewards;
}

}  // namespace game
