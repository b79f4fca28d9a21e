#include <algorithm>
#include <array>
#include <nlohmann/json.hpp>

#include "data/records/units.h"
#include "data/records/weapons.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/description.h"
#include "service/account.h"
#include "service/tables.h"

namespace game {

namespace {

struct SampleHero {
  int row;
  int quality;
  bool inTeam;
};
constexpr SampleHero kHeroes[] = {
    {26, 2, true}, {12, 2, true}, {13, 1, true},  {16, 2, true},  {9, 1, true},   {10, 1, true},
    {0, 1, true},  {2, 0, true},  {21, 0, false}, {25, 1, false}, {19, 0, false}, {15, 0, false},
};
constexpr int kPositions = 10;
constexpr int kTeams = 6;

std::string keyOf(int row, int quality, int serial) {
  return std::to_string(row) + '|' + std::to_string(quality) + '|' + std::to_string(serial);
}

/// A new weapon of a row: its attributes at one quality.
Json weaponRecord(const WeaponDataClass& weapon, int quality) {
  constexpr std::array kAttributes{"damageWL", "damageYS", "range",    "ratetime", "hitRate",
                                   "hp",       "defenWL",  "defenYS",  "critP",    "critDamageP",
                                   "dodgeP",   "blockP",   "hitRateP", "penetWLP", "penetYSP"};
  Json row;
  writeFields(TypeInfo::get(typeid(WeaponDataClass)), &weapon, row);
  Json record{{"level", 1}, {"location", "bag"}};
  for (const char* attribute : kAttributes) {
    const std::vector<std::string> values = split(row.value(attribute, ""), '|');
    float value = 0;
    if (parseNumber(values[std::min(std::size_t(quality), values.size() - 1)], value)) {
      record[attribute] = value;
    }
  }
  return record;
}

void addHeroes(Account& account) {
  const auto heroes = serviceTable<TankDataClass>("DataTank(RO)(Cloud)");
  const auto weapons = serviceTable<WeaponDataClass>("DataWeapon(Cloud)");
  std::vector<std::string> team;
  int serial = 0;
  for (const SampleHero& hero : kHeroes) {
    const std::string key = keyOf(hero.row, hero.quality, ++serial);
    const int weapon = (*heroes)[hero.row].weaponLine;
    const std::string weaponKey = keyOf(weapon, hero.quality, serial);
    (*account.weapons)[weaponKey] = weaponRecord((*weapons)[weapon], hero.quality);
    (*account.weapons)[weaponKey]["location"] = key;
    (*account.heroes)[key] = {{"tankLine", hero.row}, {"weaponKey", weaponKey}, {"runeID", 1}};
    if (hero.inTeam) team.push_back(key);
  }
  for (const int row : {14, 17, 18}) {
    (*account.weapons)[keyOf(row, 2, ++serial)] = weaponRecord((*weapons)[row], 2);
  }
  team.resize(kPositions);
  for (int position = 0; position < kPositions; ++position) {
    Json& record = (*account.profile)["chPoint"][std::to_string(position)];
    record = {{"price", 0}, {"chLevel", 8 - position / 2}};
    for (int i = 1; i <= kTeams; ++i) {
      record["team" + std::to_string(i)] = {{"chKey", i == 1 ? team[std::size_t(position)] : ""}};
    }
  }
}

}  // namespace

Account Account::sample() {
  Account account;
  account.items = {{1, 48200}, {2, 36500}, {3, 240}, {4, 85},  {5, 130},   {7, 60}, {8, 42}, {9, 18}, {10, 7},
                   {13, 6},    {16, 3},    {18, 5},  {19, 7},  {20, 1260}, {21, 4}, {22, 2}, {23, 1}, {24, 3},
                   {26, 2},    {36, 1},    {43, 12}, {46, 25}, {47, 150},  {50, 9}, {51, 2}, {54, 4}};
  account.profile = Json{{"userName", "Marrow"}, {"userSkill", "0|2"}, {"lordHead", "0"}};
  account.devices = Json{
      {"0|1|1", {{"_float1", 0.12}, {"_float2", 0.048}, {"level", 1}, {"location", "bag"}}},
      {"3|2|2", {{"_float1", 0.15}, {"_float2", 0.12}, {"level", 1}, {"location", "bag"}}},
  };
  account.gems = Json{{"0|2=1_7_11", {{"exp", 40}, {"position", "bag"}}},
                      {"3|31=2_10_11", {{"exp", 0}, {"position", "bag"}}}};
  account.talentBooks = Json{{{"talentKey", "0|2"}, {"count", 1}}, {{"talentKey", "2|1"}, {"count", 2}}};
  account.levelStars = {{"1|0", 3}, {"1|1", 3}, {"1|2", 3}, {"1|3", 2}, {"1|4", 3}, {"1|5", 1}};
  account.taskSteps = {{"main|0", 1}, {"main|1", 1}, {"main|2", 1}, {"daily|0", 1}};
  addHeroes(account);
  return account;
}

}  // namespace game
