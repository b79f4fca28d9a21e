// What comes by itself: gifts of a day, rewards that wait, and boxes.
#include <algorithm>

#include "backend/calls/days.h"
#include "backend/calls/invasion.h"
#include "backend/calls/items.h"
#include "backend/calls/load.h"
#include "backend/calls/season.h"
#include "backend/calls/store.h"
#include "data/records/items.h"
#include "habits.h"
#include "rules/item_rows.h"
#include "rules/reward_tracks.h"
#include "service/tables.h"

namespace game::weeks {

namespace {

/// Packs in which spare things are swapped, by their rows, once more is there than is kept.
struct Swap {
  // With item 0 no stock is looked at, and only a refusal or the limit of tries ends the buying.
  int pack, item, kept;
};
constexpr int kFirstEmblem = 55, kEmblems = 8, kIron = 8, kWhetstones = 9, kGoldMedals = 65, kGlass = 66;
constexpr Swap kSwaps[] = {
    {2, kScrap, 60},  {3, kIron, 80},   {4, kWhetstones, 30},     {7, 0, 0},
    {8, 0, 0},        {6, 0, 0},        {12, kGlass, 60},         {9, kGlass, 50},
    {10, kGlass, 50}, {11, kGlass, 50}, {52, kRuneEssence, 3000}, {16, kGoldMedals, 40}};
constexpr int kEmblemPack = 44, kKeptEmblems = 60;  // a hero's whole class change

bool buyPack(Player& player, int pack) {
  return player.ask(calls::MoneyBuyPack{{.rc_storeItemLine = std::to_string(pack), .rc_buyCount = "1"}});
}

// Buys each pack again and again until the spare item is down to what is kept, the service
// refuses, or 20 are bought: {3, kIron, 80} goes on only while there is more than 80 of iron.
void swapSpareThings(Player& player) {
  constexpr int kFirst = 12;  // level of the story: before it everything is needed
  constexpr int kMost = 20;
  if (!player.hasWon(kFirst)) return;
  for (const Swap& swap : kSwaps) {
    for (int i = 0; i < kMost && (swap.item == 0 || player.has(swap.item) > swap.kept); ++i) {
      if (!buyPack(player, swap.pack)) break;
    }
  }
  // Item and pack run side by side: kind 3 is item 58 and pack 47. One pack of a kind at each
  // call, and only above 60 emblems.
  for (int kind = 0; kind < kEmblems; ++kind) {
    if (player.has(kFirstEmblem + kind) > kKeptEmblems) buyPack(player, kEmblemPack + kind);
  }
}

void takeTasks(Player& player) {
  // A copy, since the requests in the loop may change the account's own tasks.
  const auto tasks = player.account().tasks;
  // The key holds both arguments: "main|3" asks for task 3 of type "main".
  for (const auto& [task, steps] : tasks) {  // "main|3"
    const std::size_t bar = task.find('|');
    if (steps.isDone && !steps.isRewarded)
      player.ask(calls::OverTaskMain{.rc_taskID = task.substr(bar + 1), .rc_type = task.substr(0, bar)});
  }
}

bool isTaken(const Player& player, const std::string& track, int row) {
  // Null when nothing was claimed on this track yet, which counts as not taken.
  const std::vector<int>* const taken = player.account().claimed.find(track);
  return taken && std::ranges::count(*taken, row) > 0;
}

void takeTracks(Player& player) {
  const Account& account = player.account();
  for (int number = 0; number < kRewardTracks; ++number) {
    const RewardTrack& track = rewardTrack(number);
    const TrackCounts counts{starsIn(account.levelStars, kCampaign), account.attempts.clashesOfWeek,
                             account.uses};
    if (!counts.isOpen(track)) continue;
    const std::string name = std::to_string(number);
    const auto rows = serviceTable<LevelStageRewardDataClass>(track.table);
    // Stops at the first row that needs more than there is, so it relies on needs that rise from
    // row to row.
    for (int row = 0; row < rows->Count() && counts.of(track) >= (*rows)[row]._needStar; ++row) {
      if (!isTaken(player, name, row))
        player.ask(calls::GetLevelStarReward{.rc_dataLine = std::to_string(row), .rc_type = name});
    }
  }
}

// Doesn't look whether a chapter is finished: every box not yet claimed is asked for, and the
// service decides. Those refusals are expected and turn up in refusals().
void takeChapters(Player& player) {
  const auto boxes = serviceTable(&Tables::dataLevelStageRewardM);
  for (int row = 0; row < boxes->Count(); ++row) {
    if (!isTaken(player, "stage", row))
      player.ask(calls::GetLevelStageReward{.rc_dataLine = std::to_string(row)});
  }
}

}  // namespace

// Asks for each gift without looking whether it is due; a refusal is only counted. Gifts and
// letters come before the swapping, so that what they bring can already be spare.
void beginDay(Player& player) {
  constexpr int kDiamondOffers = 6, kFreePacks[] = {0, 1, 41};
  player.ask(calls::SeasonOverSetData{});
  player.ask(calls::SeasonOverGetAndReturnItem{});
  player.ask(calls::GetDailyPackage{});
  player.ask(calls::GetTitleNews{});
  // Copied, because taking a letter may change the list that is being walked.
  const auto letters = player.account().mails;
  for (const auto& [id, letter] : letters) player.ask(calls::MailItemTake{.rc_newsID = id});
  for (int row = 0; row < kDiamondOffers; ++row)
    player.ask(calls::MoneyBuyDiamond{{.rc_storeItemLine = std::to_string(row), .rc_buyCount = "1"}});
  for (const int pack : kFreePacks) buyPack(player, pack);
  swapSpareThings(player);
  player.ask(calls::GetVIPCardItems{});
  player.ask(calls::JinJiGetMonsterDeadBoxReward{});
  player.ask(calls::GetJinJiEndReward{});
}

// Goes once through the rows of all items. A box that comes out of another one and has a lower row
// stays shut until the next call.
void openBoxes(Player& player) {
  constexpr int kFirstMeal = 67, kLastMeal = 69, kHungry = 30;  // stamina that is left
  const auto items = serviceTable(&Tables::dataItemM);
  for (int row = 0; row < items->Count(); ++row) {
    const ItemType type = (*items)[row].type;
    const bool isBox = type == ItemType::randomBox || type == ItemType::moreBox;
    // Meals are boxes too, but wait while stamina is above 30: at 31 they stay shut, at 30 they
    // are opened.
    const bool waits = row >= kFirstMeal && row <= kLastMeal && player.has(kStamina) > kHungry;
    if (isBox && !waits && player.has(row) > 0) player.ask(calls::OpenBox{.rc_boxLine = std::to_string(row)});
  }
}

void takeRewards(Player& player) {
  takeTasks(player);
  takeTracks(player);
  takeChapters(player);
  openBoxes(player);
}

// Rewards come first, as they pay for the rest, and once more at the end, for tasks that the
// upkeep itself has finished. The team is chosen before weapons, cores, devices and gems are seen
// to.
void lookAfterEverything(Player& player) {
  takeRewards(player);
  recruit(player);
  keepTeam(player);
  keepWeapons(player);
  keepCores(player);
  keepDevices(player);
  keepGems(player);
  takeRewards(player);
}

}  // namespace game::weeks
