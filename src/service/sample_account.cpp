/*
 * Puts together a player in mid-game, partly by writing into the account and partly through the
 * functions that grant and place things. The order matters: lists that are assigned whole come
 * before the calls that add to them, and positions are opened before heroes are placed.
 */
#include "data/records/units.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/grants.h"
#include "service/new_players.h"
#include "service/tables.h"

namespace game {

namespace {

struct SampleHero {
  int row;
  int quality;
  bool inTeam;
};
// The order counts: it gives the serial numbers, and those in the team take the positions one
// after another, here the first eight.
constexpr SampleHero kHeroes[] = {
    {26, 2, true}, {12, 2, true}, {13, 1, true},  {16, 2, true},  {9, 1, true},   {10, 1, true},
    {0, 1, true},  {2, 0, true},  {21, 0, false}, {25, 1, false}, {19, 0, false}, {15, 0, false},
};

void addHeroes(Account& account) {
  const auto table = serviceTable(&Tables::dataTankM);
  // The levels fall by one with every second position: 8, 8, 7, 7 and so on.
  for (int i = 0; i < kPositions; ++i) account.positions[i] = {.isOpen = true, .level = 8 - i / 2};
  int serial = 0, position = 0;
  for (const SampleHero& hero : kHeroes) {
    const std::string key = keyOf(hero.row, hero.quality, ++serial);
    // A hero and the weapon that comes along share a serial number. The spare weapons below go on
    // from 13, so no two weapons have the same one.
    addHero(account, key, keyOf((*table)[hero.row].weaponLine, hero.quality, serial));
    if (hero.inTeam) placeHero(account, key, position++, 1);
  }
  for (const int row : {14, 17, 18}) addWeapon(account, keyOf(row, 2, ++serial));
}

}  // namespace

Account sampleAccount() {
  Account account;
  attemptsNow(account);
  account.items = {{1, 48200}, {2, 36500}, {3, 240},  {4, 85},   {5, 130}, {6, 64}, {7, 60},
                   {8, 42},    {9, 18},    {10, 7},   {13, 6},   {16, 3},  {18, 5}, {19, 7},
                   {20, 1260}, {21, 4},    {22, 2},   {23, 1},   {24, 3},  {26, 2}, {36, 12},
                   {43, 12},   {46, 25},   {47, 150}, {49, 240}, {50, 9},  {51, 2}, {54, 4}};
  account.profile = {.name = "Marrow", .skills = {0, 2}};
  account.devices = {
      {"0|1|1",
       {.attributes = {{"_float1", 0.12f}, {"_float2", 0.048f}, {"_oneFloat1Att", 0.006f}, {"level", 1}}}},
      {"3|2|2",
       {.attributes = {{"_float1", 0.15f}, {"_float2", 0.12f}, {"_oneFloat1Att", 0.0075f}, {"level", 1}}}}};
  account.gems = {{"0|2=1_7_11", {.experience = 3}}, {"3|31=2_10_11", {}}};
  for (const int kind : {6, 9, 12, 15, 1, 4, 7, 10, 2, 5, 8, 18, 18}) addGem(account, kind, 1);
  for (const char* core : {"0|2", "0|2", "2|1", "2|1", "9|2", "9|2", "20|3"}) addCore(account, core);
  // With "1|5" won, isReached() opens the story up to "1|6".
  account.levelStars = {{"1|0", 3}, {"1|1", 3}, {"1|2", 3}, {"1|3", 2}, {"1|4", 3}, {"1|5", 1}};
  // Shows a task in each state: rewarded, done with the reward still to fetch, and begun.
  account.tasks = {{"main|0", {.count = 1, .isDone = true, .isRewarded = true}},
                   {"main|1", {.count = 1, .isDone = true}},
                   {"main|2", {.count = 1, .isDone = true}},
                   {"daily|0", {.count = 1}}};
  addHeroes(account);
  return account;
}

}  // namespace game
