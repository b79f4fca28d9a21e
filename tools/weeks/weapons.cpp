// Weapons: forged, carried by those who need them, and fed with the rest.
#include "data/records/weapons.h"

#include <algorithm>

#include "backend/calls/equipment.h"
#include "backend/calls/forge.h"
#include "backend/calls/workshop.h"
#include "data/records/items.h"
#include "data/records/units.h"
#include "engine/base/value_in.h"
#include "habits.h"
#include "rules/forge.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/unit_assembly.h"
#include "rules/weapon_entries.h"
#include "rules/weapon_levels.h"
#include "service/tables.h"

namespace game::weeks {

namespace {

// Runs one round of weapon upkeep on a player's account: builds are collected and started, the
// team gets better weapons, and spare ones are used up to refine and level those in use. The steps
// share no state but the Player, reading its account and acting on it through ask(). The link
// between hero and weapon is read from both ends: a hero's weapon key, and a weapon's hero, which
// is empty for a spare. Table rows and quality both come from the weapon's key.
constexpr int kBlueprint = 13, kMasterBlueprint = 14, kCases[] = {29, 28, 27};

/// Damage a second, or protection for shields. What it has been fed counts little: it can be fed again.
float worthOf(const OwnedWeapon& weapon, const std::string& key, bool isShield) {
  const auto table = serviceTable(&Tables::dataWeaponM);
  const WeaponDataClass& row = (*table)[rowOf(key)];
  const auto at = [&key](const std::string& list) {
    const std::vector<float> values = KeyLists::StringToFloatList(list);
    // Quality is the index into the list, held to the last entry: with three values, quality 5
    // reads the third. An empty list counts as 0.
    return values.empty() ? 0 : values[std::min(std::size_t(qualityOf(key)), values.size() - 1)];
  };
  // Each level adds one percent, so level 50 multiplies the worth by 1.5.
  const float fed = 1 + 0.01f * weapon.attributes.at("level");
  if (isShield) return fed * (at(row.hp) + 5 * at(row.defenWL));
  // The floor of 0.1 keeps a missing or zero rate from dividing by zero.
  return fed * (at(row.damageWL) + at(row.damageYS)) /
         std::max(GetRateTime(row.typeID, at(row.ratetime), 0), 0.1f);
}

bool canHold(const std::string& hero, const std::string& weapon) {
  const std::vector<int> types =
      KeyLists::StringToIntList((*serviceTable(&Tables::dataTankM))[rowOf(hero)].weaTypeID);
  return std::ranges::count(types, (*serviceTable(&Tables::dataWeaponM))[rowOf(weapon)].typeID) > 0;
}

/// The best for each hero of the team; who waits in the bag gets his old one for it.
void arm(Player& player) {
  constexpr float kClearlyBetter = 1.05f;
  const auto heroes = serviceTable(&Tables::dataTankM);
  const std::vector<std::string> team = player.team();
  for (const std::string& hero : team) {
    const bool isShield = (*heroes)[rowOf(hero)].job == Job::zhanDun;
    const std::string now = player.account().heroes.at(hero).weapon;
    std::string best = now;
    // The margin stops swaps for tiny gains: a weapon worth 100 is replaced only by one above 105.
    // Empty hands start at 0, so anything of positive worth will do.
    float value = now.empty() ? 0 : kClearlyBetter * worthOf(player.account().weapons.at(now), now, isShield);
    for (const auto& [key, weapon] : player.account().weapons) {
      // A teammate's weapon is never taken, which also rules out the hero's own. One held outside
      // the team can go only if there is an old weapon to give back and its holder can use it.
      const bool isTaken = !weapon.hero.empty() && (std::ranges::count(team, weapon.hero) > 0 ||
                                                    now.empty() || !canHold(weapon.hero, now));
      if (isTaken || !canHold(hero, key)) continue;
      if (const float worth = worthOf(weapon, key, isShield); worth > value) value = worth, best = key;
    }
    if (best == now) continue;
    CloudList change;
    const std::string owner = player.account().weapons.at(best).hero;
    change.add(best, hero);
    // An owner here means that now is not empty, as isTaken has ruled out the other case. Both
    // moves go in one request.
    if (!owner.empty()) change.add(now, owner);
    player.ask(calls::ChangeWeaponLvAndLocation{.rc_locationArray = change, .rc_levelArray = {}});
  }
}

/// Others of its quality give a fine weapon another entry.
void refine(Player& player) {
  for (const std::string& hero : player.team()) {
    const std::string key = player.account().heroes.at(hero).weapon;
    if (key.empty()) continue;
    const NamedValues& attributes = player.account().weapons.at(key).attributes;
    const int quality = qualityOf(key), refined = int(valueIn(attributes, std::string("jinglian")));
    if (!canBeRefined(quality, int(attributes.at("level")), refined)) continue;
    CloudList food;
    for (const auto& [other, weapon] : player.account().weapons) {
      // Worn weapons are left out, so nobody is disarmed to supply the food.
      if (weapon.hero.empty() && qualityOf(other) == quality) food.push_back(other);
    }
    const auto need = std::size_t(CheckItemNeed(quality, refined)._needSameQ);
    if (food.size() < need) continue;
    // Exactly the needed number is sent: with five matches and a need of two, the first two go.
    food.resize(need);
    player.ask(calls::WeaponJingLian{key, food});
  }
}

/// Spare weapons, the plainest first, and what is only there to be fed.
CloudList spareFood(const Player& player) {
  constexpr std::size_t kMost = 10, kKept = 5;
  constexpr int kFirstFood = 37, kLastFood = 42;
  std::vector<std::pair<int, std::string>> spare;
  for (const auto& [key, weapon] : player.account().weapons) {
    if (weapon.hero.empty() && !weapon.isLocked) spare.emplace_back(qualityOf(key), key);
  }
  std::ranges::sort(spare);
  // After the ascending sort the five best stand last and are cut off, and at most ten of the rest
  // stay: 12 spares give 7, 20 give 10. The inner min keeps the unsigned subtraction from wrapping
  // when there are fewer than five.
  spare.resize(std::min(spare.size() - std::min(spare.size(), kKept), kMost));
  CloudList food;
  for (const auto& [quality, key] : spare) food.push_back(key);
  const auto items = serviceTable(&Tables::dataItemM);
  for (int row = kFirstFood; row <= kLastFood; ++row) {
    // Items only fill the places left up to ten, one entry for each piece owned; after 7 weapons
    // there is room for 3.
    for (int i = 0; i < player.has(row) && food.size() < kMost; ++i)
      food.push_back("item=" + std::to_string(row) + '|' + std::to_string(int((*items)[row].quality)));
  }
  return food;
}

/// The team's lowest weapon that is worth it. Empty when there is none.
std::string hungriest(const Player& player) {
  constexpr float kLater = 0.3f;  // levels that the next hero's weapon may be behind
  std::string found;
  float lowest = kHighestWeaponLevel, place = 0;
  for (const std::string& hero : player.team()) {
    const std::string& key = player.account().heroes.at(hero).weapon;
    // The place grows even for heroes who are skipped below, so the handicap follows the team
    // order.
    place += kLater;
    if (key.empty() || qualityOf(key) == 0) continue;
    const float level = player.account().weapons.at(key).attributes.at("level");
    // Earlier heroes are favoured. If the first has level 10, lowest becomes 10.3; the second then
    // takes over below 10, the third only below about 9.7. Weapons at the highest level never
    // qualify.
    if (level < kHighestWeaponLevel && level + place < lowest + kLater) lowest = level + place, found = key;
  }
  return found;
}

void feed(Player& player) {
  constexpr int kTimes = 60;
  // Food and target are chosen anew each time, since the last feeding may have changed both. A
  // refused request ends the loop early.
  for (int i = 0; i < kTimes; ++i) {
    const CloudList food = spareFood(player);
    const std::string weapon = hungriest(player);
    if (food.empty() || weapon.empty() || !player.ask(calls::WeaponLevelUp{weapon, food})) return;
  }
}

/// The best that is there to be made on a line; 0 for nothing.
int nextJob(const Player& player, bool isWeapon) {
  if (isWeapon)
    return player.has(kMasterBlueprint) ? kMasterBlueprint : player.has(kBlueprint) ? kBlueprint : 0;
  // The search follows the order of kCases, so 29 is used before 28, and 28 before 27.
  const auto found = std::ranges::find_if(kCases, [&player](int row) { return player.has(row) > 0; });
  return found == std::end(kCases) ? 0 : *found;
}

void forge(Player& player) {
  constexpr int kManyReels = 130, kReelsForJob = 120, kRichInDiamonds = 700;
  if (player.has(kDiamonds) > kRichInDiamonds) player.ask(calls::UnlockBuildLine{"device", "1"});
  for (const std::string kind : {"weapon", "device"}) {
    for (int line = 0; line < kForgeLines; ++line) {
      const std::string number = std::to_string(line);
      bool isSoonOver = true;
      // Each pass collects, starts a build and speeds it up; only if all of that succeeds does
      // another pass come to collect the result. Otherwise the loop ends, and a build that was
      // started but not sped up is left on the line.
      while (isSoonOver) {
        player.ask(calls::TakeBuildItem{kind, number});
        const int item = nextJob(player, kind == "weapon");
        const std::string job = item == kMasterBlueprint ? "null|14" : std::to_string(item) + "|null";
        const int alloy = kind == "weapon" ? std::min(_needYunTCHJ_max, player.has(kAlloy)) : 0;
        isSoonOver = item != 0 &&
                     player.ask(calls::Build{kind, number + "|0|0|" + job, std::to_string(alloy)}) &&
                     player.has(kTimeReels) > kManyReels &&
                     player.ask(calls::BuildTimeUp{std::to_string(kReelsForJob), kind, number});
      }
    }
  }
}

}  // namespace

// The order matters: forging comes first so that collected weapons can be handed out, and arming
// precedes refining and feeding so that these go to the weapons the team now carries. Refining
// picks its same-quality spares before feeding can use them up.
void keepWeapons(Player& player) {
  forge(player);
  arm(player);
  refine(player);
  feed(player);
}

}  // namespace game::weeks
