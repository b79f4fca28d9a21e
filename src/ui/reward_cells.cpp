/*
 * Turns what the game service gave into one flat list and draws it in cells. rewardsIn builds the
 * list, showRewards deals it to a grid by position, and showReward picks the drawing by kind. In
 * that list `number` is a count for items, a quality for cores, weapons and devices, and a level
 * for gems.
 */
#include "ui/reward_cells.h"

#include "data/tables.h"
#include "rules/gems.h"
#include "rules/key_lists.h"
#include "ui/item_cell.h"

namespace game {

void showReward(const Object& cell, const Reward& reward) {
  const auto [kind, row, number, mark] = reward;
  switch (kind) {
    case Reward::Item:
      return showItem(cell, row, number);
    case Reward::Weapon:
      return showWeapon(cell, row, number);
    case Reward::Core:
      return showTalent(cell, row, number);
    case Reward::Device:
      return showDevice(cell, row, number);
    case Reward::Gem:
      // A gem carries its kind and level, so the row to draw is looked up from both.
      return showGem(cell, GetGemAddSetDataGemLvID(*Tables::me->dataGemAddSetM, row, number));
    case Reward::Hero:
      return showHero(cell, row, number);
  }
}

// Five cells and three rewards fill cells 0 to 2 and hide 3 and 4.
void showRewards(const Ref<Object>& grid, const std::vector<Reward>& rewards) {
  for (int place = 0; place < grid->childCount(); ++place) {
    const Ref<Object> cell = grid->child(place);
    const bool isFilled = place < int(rewards.size());
    cell->setActive(isFilled);
    if (isFilled) showReward(*cell, rewards[std::size_t(place)]);
  }
}

std::vector<Reward> rewardsIn(const Rewards& given) {
  std::vector<Reward> rewards;
  for (const auto& [row, count] : given.items) rewards.push_back({Reward::Item, row, count});
  const auto add = [&](Reward::Kind kind, const std::vector<std::string>& keys) {
    for (const std::string& key : keys) {
      const std::vector<int> rowAndQuality = KeyLists::StringToIntList(key);
      // A key with fewer than two numbers makes at() throw.
      rewards.push_back({kind, rowAndQuality.at(0), rowAndQuality.at(1)});
    }
  };
  add(Reward::Core, given.cores);
  for (const std::string& key : given.gems) {
    const GemKey gem = gemKeyOf(key);
    rewards.push_back({Reward::Gem, gem.kind, (*Tables::me->dataGemM)[gem.row]._level});
  }
  add(Reward::Weapon, given.weapons);
  add(Reward::Device, given.devices);
  return rewards;
}

}  // namespace game
