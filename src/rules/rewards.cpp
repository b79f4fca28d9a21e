/*
 * Turns the reward text of table cells into Reward values and throws for text that breaks the
 * grammar. A cell is split into rewards by one sign, and each reward into its parts by the other.
 * The readers for several columns and for items both go through the one for a single cell, so the
 * same forms are refused everywhere.
 */
#include "rules/rewards.h"

#include <algorithm>
#include <stdexcept>

#include "data/records/qualities.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "rules/gems.h"

namespace game {

namespace {

[[noreturn]] void refuseReward(const std::string& text, const std::string& why) {
  throw std::invalid_argument('"' + text + "\" is no reward: " + why);
}

Reward rewardIn(const std::string& text, char joint) {
  constexpr std::string_view kLetters = "wtdgr";  // from weapons on, in the order of the kinds
  std::vector<std::string> parts = eng::split(text, joint);
  Reward reward;
  // A row without a letter finds nothing here and stays an Item.
  const std::size_t letter = parts[0].empty() ? kLetters.npos : kLetters.find(parts[0][0]);
  if (letter != kLetters.npos) {
    // Items have no letter, so the index is shifted by one: w at 0 becomes Weapon, r at 4 becomes
    // Hero.
    reward.kind = Reward::Kind(letter + 1);
    parts[0].erase(0, 1);
  }
  const bool isAnyDevice = reward.kind == Reward::Device && parts[0].empty();
  if (isAnyDevice) reward.row = kAnyDevice;
  const bool isRead = (parts.size() == 2 || parts.size() == 3) &&
                      (isAnyDevice || (eng::parseNumber(parts[0], reward.row) && reward.row >= 0)) &&
                      eng::parseNumber(parts[1], reward.number) &&
                      (parts.size() == 2 || eng::parseNumber(parts[2], reward.mark));
  // The second test refuses a device with a row, such as d5|1; only a bare d passes.
  if (!isRead || (reward.kind == Reward::Device) != isAnyDevice)
    refuseReward(text, "expected one such as 5|100, w12|3, t7|2, d|1, g3|1 or r15|4");

  const bool isGem = reward.kind == Reward::Gem;
  const int most = isGem ? kHighestGemLevel : kLegendary;
  // Gems start at 1 and qualities at 0, so g3|0 and w12|5 are refused. An item's count has no
  // upper limit.
  if (reward.kind == Reward::Item ? reward.number < 0 : reward.number < int(isGem) || reward.number > most)
    refuseReward(text, reward.kind == Reward::Item ? "a count is never negative"
                       : isGem                     ? "gems have levels from 1 to 10"
                                                   : "qualities go from 0 to 4");
  return reward;
}

}  // namespace

std::vector<Reward> rewardsIn(const std::string& cell) {
  std::vector<Reward> rewards;
  if (cell.empty() || cell == "0") return rewards;
  const std::size_t first = cell.find_first_of("|=");
  // In 5=100|w12=3 the = comes first and joins parts, which leaves | to separate rewards. A cell
  // with neither sign is refused later, for having only one part.
  const char joint = first == cell.npos ? '|' : cell[first];
  for (const std::string& text : eng::split(cell, joint == '|' ? '=' : '|')) {
    rewards.push_back(rewardIn(text, joint));
  }
  return rewards;
}

std::vector<Reward> rewardsIn(std::span<const std::string> cells) {
  std::vector<Reward> rewards;
  for (const std::string& cell : cells) {
    for (const Reward& reward : rewardsIn(cell)) rewards.push_back(reward);
  }
  return rewards;
}

bool haveItem(const std::vector<Reward>& rewards, int item) {
  return std::ranges::any_of(
      rewards, [item](const Reward& reward) { return reward.kind == Reward::Item && reward.row == item; });
}

eng::OrderedMap<int, int> itemsIn(const std::string& cell) {
  eng::OrderedMap<int, int> items;
  for (const Reward& reward : rewardsIn(cell)) {
    if (reward.kind != Reward::Item)
      throw std::invalid_argument("only items can stand here: \"" + cell + '"');
    // An item named twice is summed: 5|100=5|20 gives 120 of row 5.
    items[reward.row] += reward.number;
  }
  return items;
}

}  // namespace game
