// Heroes: who comes, who stands on the team, and how they rise.
#include <algorithm>
#include <functional>
#include <set>

#include "backend/calls/hero_store.h"
#include "backend/calls/heroes.h"
#include "backend/calls/load.h"
#include "backend/calls/roster.h"
#include "backend/calls/talents.h"
#include "data/records/units.h"
#include "engine/base/value_in.h"
#include "habits.h"
#include "rules/geniuses.h"
#include "rules/hero_store.h"
#include "rules/item_rows.h"
#include "rules/positions.h"
#include "service/tables.h"

namespace game::weeks {

namespace {

/// Rows of the unit table, the most liked first. Whoever isn't named comes last.
constexpr int kLiked[] = {16, 26, 13, 0,  25, 9,  10, 27, 29, 5,  14, 28, 34, 31,
                          43, 40, 20, 12, 6,  45, 19, 8,  42, 33, 17, 30, 41, 4};
/// Classes that a team wants first, as often as they stand here.
constexpr int kWantedClasses[] = {0, 0, 1, 2, 2, 3, 3, 4, 5, 6};

// Adds up liking, quality and a bonus for standing on the team already. The first of the 28 liked
// rows gets 1, each later one 1/28 less, an unnamed one 0. Qualities up to 2 add nothing, each
// above that 0.35. Row 16 in quality 3 on the team comes to 1 + 0.35 + 0.3 = 1.65.
float valueOf(const Player& player, const std::string& hero) {
  const auto liked = std::ranges::find(kLiked, rowOf(hero));
  const float rank = float(std::end(kLiked) - liked) / float(std::size(kLiked));
  const float quality = float(std::max(qualityOf(hero), 2) - 2) * 0.35f;
  // The bonus keeps the team from changing for little: a newcomer of the same quality must stand
  // nine places higher among the liked to win.
  return rank + quality + (std::ranges::count(player.team(), hero) > 0 ? 0.3f : 0);
}

void buyPositions(Player& player) {
  for (int id = 0; id < kPositions; ++id) {
    const PositionOffer offer = positionOffer(id);
    // Story and gold are checked here before asking; gold is read again for each position, as the
    // one before may have cost some.
    if (!player.account().positions.at(id).isOpen && player.hasWon(offer.storyLevel) &&
        player.has(kGold) >= offer.gold)
      player.ask(calls::BuyPosition{id});
  }
}

/// The best for so many positions. None comes twice.
std::vector<std::string> bestTeam(const Player& player, std::size_t positions) {
  std::vector<std::pair<float, std::string>> all;
  for (const auto& [key, hero] : player.account().heroes) all.emplace_back(valueOf(player, key), key);
  // By value, highest first; equal values are ordered by key, so the choice doesn't hang on the
  // order in the account.
  std::ranges::sort(all, std::greater());
  const auto table = serviceTable(&Tables::dataTankM);
  std::vector<int> classes(std::begin(kWantedClasses), std::end(kWantedClasses));
  std::vector<std::string> chosen;
  std::set<int> rows;
  // The first round takes only heroes whose class is still wanted, the second fills what is left
  // with the best of any class. Without the second, places could stay empty when the bag lacks a
  // class.
  for (const bool byClass : {true, false}) {
    for (const auto& [value, key] : all) {
      const auto wanted = std::ranges::find(classes, int((*table)[rowOf(key)].job));
      if (chosen.size() == positions || rows.contains(rowOf(key)) || (byClass && wanted == classes.end()))
        continue;
      // Each hero uses up one entry: class 0 stands there twice, so a third hero of it has to wait
      // for the second round.
      if (byClass) classes.erase(wanted);
      rows.insert(rowOf(key));
      chosen.push_back(key);
    }
  }
  return chosen;
}

void chooseTeam(Player& player) {
  buyPositions(player);
  std::vector<int> open;
  for (const auto& [id, position] : player.account().positions) {
    if (position.isOpen) open.push_back(id);
  }
  const std::vector<std::string> old = player.team(), chosen = bestTeam(player, open.size());
  // Compared as sets, so the same heroes in another order cause no request.
  if (std::set(chosen.begin(), chosen.end()) == std::set(old.begin(), old.end())) return;
  // Done while the old team still stands: whoever leaves with a class change is reset first.
  for (const std::string& hero : old) {
    if (std::ranges::count(chosen, hero) == 0 && !player.account().heroes.at(hero).classChange.empty())
      player.ask(calls::TansferReset{hero});
  }
  CloudList places;
  // Every open position is sent, with an empty key where there are fewer heroes than positions.
  for (std::size_t i = 0; i < open.size(); ++i) places.add(open[i], i < chosen.size() ? chosen[i] : "", 1);
  player.ask(calls::ChangeRoleLocation{.rc_inTeamArray = places, .rc_selectTeamID = "1"});
}

/// The lowest first, as long as there is experience.
void raisePositions(Player& player) {
  constexpr int kHighest = 50;
  if (!player.account().levelStars.contains(kClearedToRaise)) return;
  // Only positions with a hero are raised, but the price is reckoned from the levels of all of
  // them.
  PositionLevels from;
  for (const auto& [id, position] : player.account().positions) {
    if (!position.heroes[0].empty()) from[id] = position.level;
  }
  PositionLevels all;
  for (const auto& [id, position] : player.account().positions) all[id] = position.level;
  PositionLevels to = all;
  // Plans one level at a time for the lowest position, and asks the service only once, at the end.
  // Levels 3 and 5 go to 4 and 5, then 5 and 5, and after that they rise in turns. The map from
  // never shrinks; it is tested only for a team with nobody on it.
  while (!from.empty()) {
    int lowest = -1;
    for (const auto& [id, level] : from) {
      if (lowest < 0 || to.at(id) < to.at(lowest)) lowest = id;
    }
    // When even the lowest has reached 50, all have.
    if (to.at(lowest) >= kHighest) break;
    ++to[lowest];
    // The price of the whole plan from the present levels, not of the last step; so it is compared
    // with all the experience there is.
    const auto price = experienceToRaise(all, to, kHighest);
    if (price && *price <= player.has(kExperience)) continue;
    // The step that was too dear, or had no price, is taken back before the plan is sent.
    --to[lowest];
    break;
  }
  CloudList levels;
  for (const auto& [id, level] : to) {
    if (level > all.at(id)) levels.add(id, level);
  }
  if (!levels.empty()) player.ask(calls::ChangeRoleLevels{levels});
}

void changeClasses(Player& player) {
  // Step by step for the whole team, so that everybody gets the first change before anybody's
  // second uses up material. Refused steps are simply passed over.
  for (const char* const step : {"At1", "At2", "At3"}) {
    for (const std::string& hero : player.team()) player.ask(calls::Tansfer{hero, step});
  }
}

/// Heroes in the bag change class and back when there is plenty: the handbook keeps it.
void lendChanges(Player& player) {
  constexpr int kPlentyOfGold = 60'000;
  // A copy, as the changes below are made to the account's own heroes.
  const auto heroes = player.account().heroes;
  for (const auto& [key, hero] : heroes) {
    // Looked at before each hero, so lending stops as soon as the gold falls below 60,000.
    if (player.has(kGold) < kPlentyOfGold) return;
    const HandbookRows* const known = player.account().handbook.find("role");
    const bool isKnown = known && handbookStatus(*known, hero.row, 2) != HandbookStatus::Unreached;
    // Skips whoever the handbook already knows as changed, has a change now or stands on the team:
    // the reset below would undo a change that is in use.
    if (isKnown || !hero.classChange.empty() || std::ranges::count(player.team(), key) > 0) continue;
    for (const char* const step : {"At1", "At2", "At3"}) {
      if (!player.ask(calls::Tansfer{key, step})) break;
    }
    // Reads the account anew, because the copied hero still shows the state before the changes. If
    // the very first step was refused there is nothing to reset.
    if (!player.account().heroes.at(key).classChange.empty()) player.ask(calls::TansferReset{key});
  }
}

void awakenHandbook(Player& player) {
  CloudList places;
  for (const std::string kind : {"role", "weapon", "talent"}) {
    const HandbookRows* const rows = player.account().handbook.find(kind);
    if (!rows) continue;
    for (const auto& [row, known] : *rows) {
      for (int place = 0; place < kHandbookPlaces; ++place) {
        // Only places reached but not yet awakened, written like "role|16|2"; all of them go into
        // one request.
        if (handbookStatus(*rows, row, place) == HandbookStatus::Reached)
          places.push_back(kind + '|' + std::to_string(row) + '|' + std::to_string(place));
      }
    }
  }
  if (!places.empty()) player.ask(calls::HandBookQualityAwake{places});
}

/// The first branch of leadership, then whatever can be learnt.
void learn(Player& player) {
  const auto table = serviceTable(&Tables::dataGeniusM);
  // The preferred rows stand in front, then all rows of the table. Those that come twice do no
  // harm, as rows already learnt are skipped.
  std::vector<int> order{0, 2, 3, 5, 8, 10, 12, 15, 17}, rows = player.account().geniuses;
  for (int row = 0; row < table->Count(); ++row) order.push_back(row);
  const int points = geniusPoints(player.account().levelStars);
  // Adds the first row in order that makes an allowed set, trying it out at the end of rows and
  // taking it off again if it doesn't fit. Each call starts at the front, since the last row
  // learnt may have opened an earlier one.
  const auto takeOne = [&] {
    return std::ranges::any_of(order, [&](int row) {
      if (std::ranges::count(rows, row) > 0) return false;
      rows.push_back(row);
      const bool isRight = canHaveGeniuses(rows, points, *table);
      if (!isRight) rows.pop_back();
      return isRight;
    });
  };
  while (int(rows.size()) < points && takeOne()) {
  }
  // Rows are only ever added, so an equal size means nothing new. Otherwise the full list is sent,
  // with the old ones in it.
  if (rows.size() == player.account().geniuses.size()) return;
  CloudList all;
  for (const int row : rows) all.add(row);
  player.ask(calls::SaveGenius{all});
}

/// Lets those go who are there twice.
void clearBag(Player& player) {
  constexpr std::size_t kMany = 50;
  // A copy to walk through while heroes leave the account.
  const auto known = player.account().heroes;
  if (known.size() <= kMany) return;
  for (const auto& [key, hero] : known) {
    // Two of equal quality beat each other, so the other one must also still be in the account:
    // once "16|3|1" has gone, "16|3|2" is no longer beaten by it and stays.
    const bool isBeaten = std::ranges::any_of(known, [&](const auto& other) {
      return other.second.row == hero.row && other.first != key && qualityOf(other.first) >= qualityOf(key) &&
             player.account().heroes.contains(other.first);
    });
    if (isBeaten && std::ranges::count(player.team(), key) == 0)
      player.ask(calls::TalentDeportation{key, ""});
  }
}

void raiseTavern(Player& player) {
  constexpr int kKept = 3000;
  while (player.account().heroStore.level < kHighestStoreLevel) {
    // The price of the next level; 3000 gold must be left after paying it.
    const HeroStorePrice price = SetNewLevelAndGold(player.account().heroStore.level + 1);
    if (player.has(kGold) < price._needGold + kKept || !player.ask(calls::HeroStoreLevelUp{})) return;
  }
}

}  // namespace

void recruit(Player& player) {
  constexpr int kManyLetters = 12, kLists = 6;
  const auto heroes = serviceTable(&Tables::dataTankM);
  for (int list = 0; list < kLists; ++list) {
    player.ask(calls::RefeshHeroStoreList{});
    const auto offers = player.account().heroStore.offers;
    for (const HeroOffer& offer : offers) {
      // Stays -1 when nobody of this row is there, so any quality is welcome. Otherwise it is at
      // least 2, and an offer must be better than that, unless there are more than 12 letters to
      // spend.
      int best = -1;  // of those who are there already; below the third quality all are alike
      for (const auto& [key, hero] : player.account().heroes) {
        if (hero.row == offer.row) best = std::max({best, 2, qualityOf(key)});
      }
      const int letters = player.has(offer.item);
      if (letters == 0 || (std::max(2, offer.quality) <= best && letters <= kManyLetters)) continue;
      const std::string hero = std::to_string(offer.row) + '|' + std::to_string(offer.quality) + '|' +
                               std::to_string(offer.disposition) + '|';
      const std::string weapon = std::to_string((*heroes)[offer.row].weaponLine) + "|0|";
      const Account& account = player.account();
      // The lowest number that is free for both hero and weapon, as the two are made together and
      // share it. If hero 1 is gone but weapon 1 is still there, it is 2.
      int serial = 1;
      while (account.heroes.contains(hero + std::to_string(serial)) ||
             account.weapons.contains(weapon + std::to_string(serial)))
        ++serial;
      player.ask(calls::BuyRole{hero + std::to_string(serial), weapon + std::to_string(serial)});
    }
    // Another list is asked for only with something left to recruit with: one of the last two
    // kinds, or more than three of the first.
    const bool hasLetters =
        player.has(kRecruitItems[4]) + player.has(kRecruitItems[3]) > 0 || player.has(kRecruitItems[0]) > 3;
    if (!hasLetters || !player.ask(calls::RefeshHeroStoreList{"true"})) break;
  }
  clearBag(player);
  raiseTavern(player);
}

// The team is chosen first, as class changes and levels go to those who stand on it. Heroes of the
// bag come after them, so that they don't take material from the team, and the handbook last, to
// awaken what all this has reached.
void keepTeam(Player& player) {
  chooseTeam(player);
  changeClasses(player);
  raisePositions(player);
  learn(player);
  lendChanges(player);
  awakenHandbook(player);
}

}  // namespace game::weeks
