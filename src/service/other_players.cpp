/*
 * Invents the other players, and brings real accounts into the same form of team. Nothing about
 * the invented ones is stored: each choice is drawn from a Random whose seed comes from the
 * account, a purpose and a number, so asking again gives the same answer. team() and hero() choose
 * rows of heroes, and field() equips them with weapons, devices, cores and geniuses according to a
 * TeamStrength. One Random runs through all of that, so an added, dropped or moved draw changes
 * everything drawn after it.
 */
#include "service/other_players.h"

#include <algorithm>
#include <numeric>

#include "data/records/general.h"
#include "data/records/talents.h"
#include "data/records/units.h"
#include "data/records/weapons.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/io/digests.h"
#include "rules/device_levels.h"
#include "rules/general_rows.h"
#include "rules/geniuses.h"
#include "rules/key_lists.h"
#include "rules/talents.h"
#include "rules/weapon_entries.h"
#include "rules/weapon_levels.h"
#include "service/belongings.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

// Part of the seed, so that the draws for one purpose don't repeat those for another. Another
// order of these names would change all the invented players.
enum Purpose { kName, kTeam, kBoard, kGeniuses };

// Goes from the end and swaps each entry with one of those up to it, itself included; the upper
// limit of whole() is exclusive. Four entries take three draws. std::shuffle could give another
// order with another standard library.
template <class Entry>
void shuffle(std::vector<Entry>& entries, Random& luck) {
  for (int i = int(entries.size()); i > 1; --i) {
    std::swap(entries[std::size_t(i - 1)], entries[std::size_t(luck.whole(0, i))]);
  }
}

/// Heroes to collect, in any order, with three who hold the road before all others.
std::vector<int> lineUp(Random& luck) {
  const auto heroes = serviceTable(&Tables::dataTankM);
  std::vector<int> ground, others;
  for (int row = 0; row < heroes->Count(); ++row) {
    if (!(*heroes)[row].iAmSummon) ((*heroes)[row].place == Place::Ground ? ground : others).push_back(row);
  }
  shuffle(ground, luck);
  constexpr std::size_t kHolders = 3;
  // Ground heroes beyond the first three mix with the rest: of 5 on the ground and 9 others, 3
  // stay in front and 11 are shuffled behind them. The table must have at least three.
  others.insert(others.end(), ground.begin() + kHolders, ground.end());
  shuffle(others, luck);
  ground.resize(kHolders);
  ground.insert(ground.end(), others.begin(), others.end());
  return ground;
}

// A team that isn't grown carries each hero's own weapon and uses no draw. Otherwise it is any
// weapon of a type the hero can carry, with a quality above 0, or again the hero's own when there
// is none.
int weaponRow(const TankDataClass& hero, const TeamStrength& strength, Random& luck) {
  if (!strength.isGrown) return hero.weaponLine;
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const std::vector<int> types = KeyLists::StringToIntList(hero.weaTypeID);
  std::vector<int> rows;
  for (int row = 0; row < weapons->Count(); ++row) {
    const WeaponDataClass& weapon = (*weapons)[row];
    if (weapon.qualityID > 0 && std::ranges::count(types, weapon.typeID) > 0) rows.push_back(row);
  }
  return rows.empty() ? hero.weaponLine : rows[std::size_t(luck.whole(0, int(rows.size())))];
}

/// Fits a device into a slot of a weapon. Returns what the slot holds.
std::string fitDevice(int weaponType, int quality, OrderedMap<std::string, OwnedDevice>& devices,
                      Random& luck) {
  const auto table = serviceTable(&Tables::dataDeviceM);
  const int row = luck.whole(0, table->Count());
  const DeviceDataClass& device = (*table)[row];
  const std::string shape = std::to_string(device.shapeID) + '=';
  // A drawn device that doesn't suit the weapon leaves the slot empty, as in "2=null" for shape 2.
  // It isn't drawn again, so a team can have fewer devices than slots.
  if (!fitsSlot(device, device.shapeID, weaponType)) return shape + "null";
  NamedValues attributes = newDevice(device, quality);
  setDeviceLevel(attributes, luck.whole(1, kHighestDeviceLevel + 1));
  // `devices` is shared by all weapons of the team, so its size plus one is a serial number that
  // no other device in it has.
  const std::string key = keyOf(row, quality, int(devices.size()) + 1);
  devices[key] = {.attributes = attributes, .isFitted = true};
  return shape + key;
}

std::vector<std::string> cores(int hero, const TeamStrength& strength, Random& luck) {
  const auto talents = serviceTable(&Tables::dataTalent);
  std::vector<int> rows;
  // Shuffling all rows and keeping the first ones gives different talents, where separate draws
  // could repeat one.
  for (int row = 0; row < talents->Count(); ++row) rows.push_back(row);
  shuffle(rows, luck);
  rows.resize(std::size_t(talentSlots(strength.quality, hero)));
  std::vector<std::string> keys;
  for (const int row : rows) {
    // The quality is that of the team or one better, up to 4. At level 45 the cores have levels 8
    // to 15, at level 15 they have 1 to 5.
    keys.push_back(keyOf(row, std::min(4, strength.quality + luck.whole(0, 2)),
                         std::max(1, strength.level / 3 - luck.whole(0, 8))));
  }
  return keys;
}

/// Paths have three steps, at higher and higher levels.
std::string classChange(int level, Random& luck) {
  // Level 45 gives "At2" or "Bt2". Below 30 there is no change and no draw.
  const int step = level < 30 ? 0 : level < 42 ? 1 : level < 54 ? 2 : 3;
  return step == 0 ? "" : (luck.whole(0, 2) == 0 ? "At" : "Bt") + std::to_string(step);
}

/// What somebody of that level has learnt in the tree of leadership, in whatever order.
std::vector<int> geniusesOf(int level, Random luck) {
  const auto table = serviceTable(&Tables::dataGeniusM);
  GeniusTree tree{.points = GetAllPoint(level)};
  // Takes one available row at a time and looks again, since each one taken can change the state
  // of the others. It ends when geniusState() finds none available. The Random is a copy with a
  // seed of its own, so the number of draws here doesn't move those for the heroes.
  while (true) {
    std::vector<int> open;
    for (int row = 0; row < table->Count(); ++row) {
      if (geniusState(tree, row, *table) == GeniusState::Available) open.push_back(row);
    }
    if (open.empty()) return tree.taken;
    tree.taken.push_back(open[std::size_t(luck.whole(0, int(open.size())))]);
  }
}

}  // namespace

std::string publicID(std::int64_t player) {
  return sha256("player " + std::to_string(player)).substr(0, 16);
}

OtherPlayers::OtherPlayers(std::int64_t player) : account_(std::uint64_t(player)) {}

// Purposes stay below 8191 and numbers below 65537, so they don't run into each other. Account 1,
// kTeam and number 2 give (8191 + 1) * 65537 + 2 = 536879106. A large account wraps around, which
// is defined for unsigned numbers.
std::uint64_t OtherPlayers::seed(int number, int purpose) const {
  return (account_ * 8191 + std::uint64_t(purpose)) * 65537 + std::uint64_t(number);
}

// The seed doesn't contain the number, so everybody looks into the same shuffled order and the
// first kOtherNames players have different names. After them the order starts again with "|2"
// behind the name, then "|3".
std::string OtherPlayers::name(int number) const {
  std::vector<int> order(kOtherNames);
  std::iota(order.begin(), order.end(), 0);
  Random luck(seed(0, kName));
  shuffle(order, luck);
  const std::string name = kOtherName + std::to_string(order[std::size_t(number % kOtherNames)]);
  const int sameBefore = number / kOtherNames;
  return sameBefore == 0 ? name : name + '|' + std::to_string(sameBefore + 1);
}

int OtherPlayers::avatar(int number) const {
  return number % kAvatars;
}

int usualWeaponLevel(int level) {
  return std::min(kHighestWeaponLevel, 1 + level / 2);
}

// Level 26 gives 9 heroes of quality 2, and weapon level 14 unless kHighestWeaponLevel is lower.
// The tenth hero comes at 32, quality 4 at 52.
TeamStrength usualStrength(int level) {
  return {.heroes = std::min(10, 6 + level / 8),
          .level = level,
          .quality = std::min(4, level / 13),
          .weaponLevel = usualWeaponLevel(level),
          .deviceSlots = weaponSlots(usualWeaponLevel(level)),
          .isGrown = level >= 15};
}

// The square makes levels fall quickly at the top and slowly below: number 0 has level 62, number
// 750 has 21, and the last has 8.
TeamStrength OtherPlayers::strength(int number) const {
  const float share = 1 - float(number) / kOtherPlayers;
  return usualStrength(8 + truncated(54 * share * share));
}

// The whole order is drawn before it is cut, so a smaller strength keeps the first heroes of the
// same line-up.
calls::PlayerTeam OtherPlayers::team(int number, const TeamStrength& strength) const {
  Random luck(seed(number, kTeam));
  std::vector<int> rows = lineUp(luck);
  rows.resize(std::min(rows.size(), std::size_t(strength.heroes)));
  return field(number, rows, strength, luck);
}

// Starts from the seed of team() but skips the draws of lineUp(), so the hero's weapon and devices
// can differ from those in the team.
calls::PlayerTeam OtherPlayers::hero(int number, int row) const {
  Random luck(seed(number, kTeam));
  return field(number, {row}, strength(number), luck);
}

calls::PlayerTeam OtherPlayers::field(int number, const std::vector<int>& rows, const TeamStrength& strength,
                                      Random& luck) const {
  const auto heroes = serviceTable(&Tables::dataTankM);
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const auto entries = serviceTable<WeaponEntryDataClass>("DataEntry");
  calls::PlayerTeam team{.lordData = {.genius = geniusesOf(strength.level, Random(seed(number, kGeniuses)))},
                         .lordHead = avatar(number)};
  const int highestLevel = truncated((*serviceTable(&Tables::dataMyM))[kHighestHeroLevel]._count);
  int serial = 0;
  for (const int row : rows) {
    const TankDataClass& hero = (*heroes)[row];
    const int weaponLine = weaponRow(hero, strength, luck);
    // The serial number keeps the keys apart when two heroes have the same weapon row.
    const std::string weapon = keyOf(weaponLine, strength.quality, ++serial);
    NamedValues attributes = attributesOfNewWeapon((*weapons)[weaponLine], strength.quality, *entries, luck);
    LevelUpAndToAttData(attributes, strength.weaponLevel);
    OwnedWeapon& carried = team.weaData[weapon] = {.attributes = attributes};
    for (int slot = 0; slot < strength.deviceSlots; ++slot) {
      carried.deviceSlots.at(std::size_t(slot)) =
          fitDevice((*weapons)[weaponLine].typeID, strength.quality, team.devData, luck);
    }
    calls::FieldedHero& fielded = team.teamData[keyOf(row, strength.quality, luck.whole(0, 6))];
    // Heroes further back are a little weaker: at strength 40 the first has level 39 and the tenth
    // 30. The division comes last, so that small levels aren't rounded away early.
    fielded = {.weaponKey = weapon,
               .level = std::clamp(strength.level - serial * strength.level / 40, 1, highestLevel)};
    if (strength.isGrown) {
      fielded.tansferID = classChange(fielded.level, luck);
      fielded.talent = cores(row, strength, luck);
    }
  }
  return team;
}

std::vector<OtherPlayers::Result> OtherPlayers::results(const RankBoard& board, int own, int days) const {
  // Who is strong is high on all boards, but not everywhere as high
  constexpr float kDifference = 0.12f * kOtherPlayers;
  Random luck(seed(board.type, kBoard));
  // Each number is moved back by a random part of 180 and then sorted. Number 100 with a draw of
  // 0.1 stands at 118, before number 0 with 0.9 at 162.
  std::vector<std::pair<float, int>> order;
  for (int number = 0; number < kOtherPlayers; ++number) {
    order.emplace_back(float(number) + luck.unit() * kDifference, number);
  }
  std::ranges::sort(order);
  std::vector<Result> results;
  for (const auto& [standing, number] : order) {
    // The value follows from the place, which is the count of those already entered, and not from
    // the player's number.
    results.push_back({number, othersResult(board, float(results.size()) / kOtherPlayers, own, days)});
  }
  return results;
}

// Needs no shuffled order, because the values depend on the place alone. It relies on them not
// rising from place to place. An equal value doesn't end the search, and whoever is below all of
// them gets kOtherPlayers.
int OtherPlayers::placeOf(const RankBoard& board, int own, int days) const {
  int place = 0;
  for (; place < kOtherPlayers; ++place) {
    if (othersResult(board, float(place) / kOtherPlayers, own, days) < own) break;
  }
  return place;
}

namespace {

/// Enters a hero of the account, with all that it carries. Returns whether it can fight.
bool fieldHero(const Account& account, const std::string& key, int level, calls::PlayerTeam& team) {
  // A missing hero, as in an empty position, or one without a weapon leaves the team untouched.
  const OwnedHero* const hero = account.heroes.find(key);
  const OwnedWeapon* const weapon = hero ? account.weapons.find(hero->weapon) : nullptr;
  if (!weapon) return false;
  calls::FieldedHero& fielded =
      team.teamData[key] = {.weaponKey = hero->weapon, .level = level, .tansferID = hero->classChange};
  for (const auto& [talent, quality] : hero->talents) {
    // The row stands before the '='. The level of a talent belongs to the account and not to the
    // single core, and is 1 where nothing has grown.
    const int row = numberIn(talent.substr(0, talent.find('=')));
    const TalentGrowth* const growth = account.talents.find(row);
    fielded.talent.push_back(keyOf(row, quality, growth ? growth->level : 1));
  }
  team.weaData[hero->weapon] = *weapon;
  for (const std::string& held : weapon->deviceSlots) {
    // Slots hold "shape=key", as fitDevice() writes them. An empty one finds no device and is
    // passed over.
    const std::string fitted = held.substr(held.find('=') + 1);
    if (const OwnedDevice* const device = account.devices.find(fitted)) team.devData[fitted] = *device;
  }
  return true;
}

}  // namespace

calls::PlayerTeam teamOf(const Account& account) {
  calls::PlayerTeam team{.lordData = {.genius = account.geniuses}, .lordHead = account.profile.avatar};
  for (const auto& [id, position] : account.positions)
    fieldHero(account, position.heroes[0], position.level, team);
  return team;
}

calls::PlayerTeam placedTeamOf(const Account& account, const std::vector<std::string>& places) {
  calls::PlayerTeam team{.lordData = {.genius = account.geniuses}, .lordHead = account.profile.avatar};
  for (const std::string& place : places) {
    const std::string hero = place.substr(place.find('=') + 1);
    int level = 1;
    // Levels belong to positions, not to heroes. A hero who stands in several gets the highest,
    // one who stands in none gets 1.
    for (const auto& [id, position] : account.positions) {
      if (std::ranges::count(position.heroes, hero)) level = std::max(level, position.level);
    }
    // A place is kept only with its hero, so chongtu_place names nobody who is missing from
    // teamData.
    if (fieldHero(account, hero, level, team)) team.chongtu_place.push_back(place);
  }
  return team;
}

}  // namespace game
