// One rune page for the whole team.
#include "backend/calls/gems.h"

#include <algorithm>
#include <functional>
#include <nlohmann/json.hpp>
#include <numeric>

#include "backend/calls/equipment.h"
#include "backend/calls/roster.h"
#include "data/records/runes.h"
#include "engine/base/random.h"
#include "habits.h"
#include "rules/gems.h"
#include "rules/item_rows.h"
#include "rules/rune_board.h"
#include "service/tables.h"

namespace game::weeks {

namespace {

constexpr int kPlaces = 9;

int levelOf(const std::string& gem) {
  return (*serviceTable(&Tables::dataGemM))[gemKeyOf(gem).row]._level;
}

/// Its level; one that only protects comes after all that help to attack, as few enemies fight back.
int worthOf(const std::string& gem) {
  const Rune_GemDataClass& gains = (*serviceTable(&Tables::dataGemM))[gemKeyOf(gem).row];
  // With H as the highest level, a gem of level 1 that helps to attack is worth H + 1, while one
  // that only protects gets H at most.
  const float attack = gains._damageWL + gains._damageWL_P + gains._damageYS + gains._damageYS_P +
                       gains._range_P + gains._rateTime_P + gains._crit_P + gains._critDamage_P;
  return gains._level + (attack > 0 ? kHighestGemLevel : 0);
}

/// The gems that help most, in an order that awakens as many sets as luck finds.
BoardGems bestBoard(const Player& player) {
  // Climbs by chance: each step makes two random swaps in the pool of the 18 worthiest gems and is
  // undone unless the value rises. Only the first nine are laid; the rest wait to be swapped in. A
  // set counts as much as four levels, so giving up three levels to awaken one pays.
  constexpr int kTries = 3000, kPool = 18, kSetWorth = 4;  // levels
  std::vector<std::pair<int, std::string>> all;
  for (const auto& [key, gem] : player.account().gems) {
    if (gemKeyOf(key).kind != kFeedingGem) all.emplace_back(worthOf(key), key);
  }
  std::ranges::sort(all, std::greater());
  all.resize(std::min<std::size_t>(all.size(), kPool));
  if (all.empty()) return {};
  eng::Random luck;
  // A fixed seed lets the same gems lead to the same board each time.
  luck.setSeed(7);
  BoardGems best;
  int bestValue = -1;
  for (int i = 0; i < kTries; ++i) {
    const auto before = all;
    for (int swaps = 0; swaps < 2; ++swaps)
      std::swap(all[std::size_t(luck.whole(0, int(all.size())))],
                all[std::size_t(luck.whole(0, int(all.size())))]);
    BoardGems board;
    int value = 0;
    // With fewer than nine gems the last places stay free.
    for (int place = 0; place < std::min(kPlaces, int(all.size())); ++place) {
      const auto& [worth, key] = all[std::size_t(place)];
      board[boardPosition(place + 1)] = key;
      value += worth;
    }
    value += kSetWorth * int(GetAwakedSetList(board).size());
    if (value > bestValue) {
      bestValue = value, best = board;
    } else {
      all = before;
    }
  }
  return best;
}

void layBoard(Player& player) {
  Json places = Json::object();
  for (const auto& [place, gem] : bestBoard(player)) places[place] = gem;
  const Json page{{"1", places}};
  player.ask(
      calls::ChangeRuneDetail{.rc_nameChgeArr = {}, .rc_posChgeJson = page.dump(), .rc_setChgeJson = "{}"});
  CloudList heroes;
  for (const std::string& hero : player.team()) {
    // Only heroes on another page are moved, and without any the call is left out.
    if (player.account().heroes.at(hero).runePage != 1) heroes.add(hero, 1);
  }
  if (!heroes.empty()) player.ask(calls::ChangeRoleRuneID{heroes});
}

/// Feeds the lowest gem on the page with spare ones, or tries its luck with essence. False when neither goes.
bool raiseLowest(Player& player) {
  constexpr std::size_t kManyGems = 30, kMeal = 5;
  const OwnedRunePage* const page = player.account().runePages.find(1);
  if (!page || page->gems.empty()) return false;
  const auto lowest =
      std::ranges::min_element(page->gems, {}, [](const auto& laid) { return levelOf(laid.second); });
  // The gem at the lowest level goes first, so when it is at the highest, all on the page are and
  // nothing is left to raise.
  const std::string place = lowest->first, gem = lowest->second;
  if (levelOf(gem) >= kHighestGemLevel) return false;
  CloudList food;
  for (const auto& [key, spare] : player.account().gems) {
    if (!spare.isFitted && food.size() < kMostGemsFed) food.push_back(key + ':');
  }
  // Feeding needs more than 30 gems in all and at least five spare ones. Otherwise the essence has
  // to cover the price of the next level.
  if (player.account().gems.size() > kManyGems && food.size() >= kMeal)
    return player.ask(calls::RuneLevelUp{gem, food, 1, place});
  return player.has(kRuneEssence) >= GetNeedCount(levelOf(gem) + 1) &&
         player.ask(calls::SyntheticDiamondToOne{gem});
}

}  // namespace

void keepGems(Player& player) {
  constexpr int kOpenedBy = 6, kChips[] = {6, 11, 83}, kTimes = 40;
  if (!player.hasWon(kOpenedBy)) return;
  for (const int chips : kChips) {
    // Puts in all chips of the kind, and collects the gems only when the making was accepted.
    if (player.ask(calls::StartMakeDiamond{chips, player.has(chips)})) player.ask(calls::GetAllMakedGems{});
  }
  if (player.account().gems.empty()) return;
  // Has to come before the raising: raiseLowest() feeds gems that aren't fitted, so the best ones
  // must be on the page by then.
  layBoard(player);
  // Stops after 40 raises, or at the first one that doesn't go.
  for (int i = 0; i < kTimes && raiseLowest(player); ++i) {
  }
}

}  // namespace game::weeks
