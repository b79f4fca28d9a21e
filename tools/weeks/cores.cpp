// Talent cores of the team, and their library.
#include <algorithm>
#include <set>

#include "backend/calls/forge.h"
#include "backend/calls/talent_boxes.h"
#include "backend/calls/talents.h"
#include "data/records/talents.h"
#include "data/records/units.h"
#include "habits.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/talents.h"
#include "service/tables.h"

namespace game::weeks {

namespace {

/// Qualities; what suits the hero is worth more.
float worthOf(const std::string& hero, int core, int quality) {
  // A suiting core of quality 2 is worth 3.6 and beats another of 3, but not one of 4.
  constexpr float kSuits = 1.6f;
  const auto heroes = serviceTable(&Tables::dataTankM);
  const std::vector<int> good = KeyLists::StringToIntList((*heroes)[rowOf(hero)].recomLines);
  return float(quality) + (std::ranges::count(good, core) > 0 ? kSuits : 0);
}

/// Puts the best spare core in, for the worst one when all slots are full. False when there is none better.
bool fitOne(Player& player, const std::string& key) {
  // Added to what the hero wears, so that a core isn't swapped for a small gain. A worn 3 that
  // doesn't suit counts 3.9: a suiting 2 at 3.6 stays out, a suiting 3 at 4.6 goes in.
  constexpr float kClearlyBetter = 0.9f;
  const OwnedHero hero = player.account().heroes.at(key);
  std::string worst = calls::kNoCore, best;
  int worstRow = -1;
  // With a free slot any core worth more than 0 will do, and nothing is taken out.
  float value = 0;
  if (int(hero.talents.size()) >= talentSlots(qualityOf(key), hero.row)) {
    value = 99;
    for (const auto& [core, quality] : hero.talents) {
      const float worth = worthOf(key, rowOf(core), quality) + kClearlyBetter;
      if (worth < value) value = worth, worstRow = rowOf(core), worst = core + '|' + std::to_string(quality);
    }
  }
  for (const auto& [core, owned] : player.account().talentBooks) {
    // No talent may be worn twice, except that the one being taken out can return in a better
    // quality.
    const bool isTwice = carriesTalent(hero.talents, rowOf(core)) && rowOf(core) != worstRow;
    if (owned.count < 1 || isTwice) continue;
    if (const float worth = worthOf(key, rowOf(core), qualityOf(core)); worth > value)
      value = worth, best = core;
  }
  // False also when the request is refused, which ends the loop in keepCores().
  return !best.empty() && player.ask(calls::TalentWash{key, worst, best});
}

/// Gives cores a better quality, for spare ones and essence.
void refine(Player& player, const std::string& key) {
  // A copy, since the requests below may change the account while its talents are walked through.
  const OwnedHero hero = player.account().heroes.at(key);
  for (const auto& [core, quality] : hero.talents) {
    const TalentGrowth* const growth = player.account().talents.find(rowOf(core));
    // A talent that isn't in the library counts as level 1.
    const CoreNeed need = coreNeed(quality, growth ? growth->level : 1);
    if (quality >= kFinestCore || player.has(kCoreEssence) < need._needExp) continue;
    std::vector<std::string> food;
    for (const auto& [other, owned] : player.account().talentBooks) {
      const bool isRight = (!need.sameQuality || qualityOf(other) == quality) &&
                           (!need.sameRow || rowOf(other) == rowOf(core));
      // Each key is taken once, however many cores lie under it, so a need of two takes two
      // different keys.
      if (owned.count > 0 && isRight && int(food.size()) < need._needTalentCount) food.push_back(other);
    }
    if (int(food.size()) < need._needTalentCount) continue;
    // The request has three places for food; with a need of two the third gets kNone.
    food.resize(3, calls::TalentLevelUp::kNone);
    player.ask(calls::TalentLevelUp{.rc_newLevels = {},
                                    .rc_chKey = key,
                                    .rc_lvUpTalentKey = core + '|' + std::to_string(quality),
                                    .rc_washTalentKey1 = food[0],
                                    .rc_washTalentKey2 = food[1],
                                    .rc_washTalentKey3 = food[2]});
  }
}

/// Raises the talents that the team carries, as far as their fragments reach.
void raiseLibrary(Player& player) {
  // A talent that several heroes carry is dealt with once.
  std::set<int> carried;
  for (const std::string& hero : player.team()) {
    for (const auto& [core, quality] : player.account().heroes.at(hero).talents) carried.insert(rowOf(core));
  }
  const auto needs = serviceTable(&Tables::dataLevelUpNeed);
  for (const int row : carried) {
    const TalentGrowth* talent = nullptr;
    // Looked up again each round, as a granted request changes level and fragments. The row with
    // the number of the current level holds the price of the next: from 3 to 4 it is row 3. The
    // check against Count() keeps that row inside the table.
    while ((talent = player.account().talents.find(row)) && talent->level < needs->Count() &&
           talent->experience >= (*needs)[talent->level]._count) {
      CloudList level;
      level.add(row, talent->level + 1);
      // After a refusal nothing has changed, so going on would ask the same forever.
      if (!player.ask(calls::TalentLevelUp{.rc_newLevels = level})) break;
    }
  }
}

}  // namespace

void keepCores(Player& player) {
  constexpr int kManySpare = 60;
  player.ask(calls::BuyTalentBox{"freeQ1", "1"});
  player.ask(calls::BuyTalentBox{"freeQ3", "1"});
  // The refusal of a box ends this as well as a lack of keys.
  while (player.has(kCoreKeys) >= 5 && player.ask(calls::BuyTalentBox{"key5", "5"})) {
  }
  for (const std::string& hero : player.team()) {
    // Each call places one core, so it is repeated until nothing better is left. Refining comes
    // afterwards, when the spare cores worth wearing are no longer among the food.
    while (fitOne(player, hero)) {
    }
    refine(player, hero);
  }
  // Waits until the whole team is fitted, because it raises only what is carried then.
  raiseLibrary(player);
  // Counted last, so cores that were put in or used up don't add to it. Exactly 60 are still kept.
  int spare = 0;
  for (const auto& [core, owned] : player.account().talentBooks) spare += owned.count;
  if (spare > kManySpare) player.ask(calls::TalentBreakMore{.rc_qualitys = {"2"}});
}

}  // namespace game::weeks
