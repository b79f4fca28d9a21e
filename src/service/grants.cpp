/*
 * Turns rewards into belongings of an account and notes each in a Rewards, which callers can hand
 * on as their answer. Lists and boxes are split into single rewards that all pass through grant(),
 * so what is given and what is noted stay the same.
 */
#include "service/grants.h"

#include <algorithm>

#include "engine/base/random.h"
#include "rules/gems.h"
#include "rules/key_lists.h"
#include "service/belongings.h"
#include "service/tables.h"

namespace game {

void grant(Account& account, const Reward& reward, Rewards& given) {
  // What `number` means depends on the kind: a count for items, a level for gems, the second half
  // of the key for cores.
  const auto [kind, row, number, mark] = reward;
  switch (kind) {
    case Reward::Item:
      give(account, {{row, number}});
      given.items[row] += number;
      return;
    case Reward::Weapon:
      given.weapons.push_back(addWeapon(account, row, number));
      return;
    case Reward::Core:
      given.cores.push_back(std::to_string(row) + '|' + std::to_string(number));
      return addCore(account, given.cores.back());
    case Reward::Device:
      given.devices.push_back(addDevice(account, number));
      return;
    case Reward::Gem:
      given.gems.push_back(addGem(account, row, number));
      return;
    case Reward::Hero:
      given.heroes.push_back(addHero(account, row, number));
  }
}

Rewards grantAll(Account& account, const std::vector<Reward>& rewards) {
  Rewards given;
  for (const Reward& reward : rewards) grant(account, reward, given);
  return given;
}

void unpack(Account& account, const ItemDataClass& box, Rewards& given) {
  std::vector<Reward> inside = rewardsIn(box.id);
  // The upper bound is left out of the draw, so the index stays within the list.
  if (box.type == ItemType::randomBox)
    inside = {inside.at(std::size_t(chance().whole(0, int(inside.size()))))};
  for (const Reward& reward : inside) grant(account, reward, given);
}

void addCore(Account& account, const std::string& core) {
  ++account.talentBooks[core].count;
  const std::vector<int> numbers = KeyLists::StringToIntList(core);
  // A core "3|2" is entered in the handbook under 3 and 2. A text with fewer than two numbers
  // throws.
  ActiveOne(account.handbook["talent"], numbers.at(0), numbers.at(1));
}

std::string freeGemKey(const Account& account, int kind, int level) {
  const std::string start =
      GetGemAddSetDataGemLvID(*serviceTable(&Tables::dataGemAddSetM), kind, level) + '_';
  // Gems that were made but still lie in the forge count too, or two gems would end up with one
  // key. With serial 1 owned and 2 in the forge, the next is 3.
  const auto isTaken = [&](const std::string& key) {
    return account.gems.contains(key) || std::ranges::count(account.forge.madeGems, key) > 0;
  };
  int serial = 1;
  while (isTaken(start + std::to_string(serial))) ++serial;
  return start + std::to_string(serial);
}

std::string addGem(Account& account, int kind, int level) {
  const std::string key = freeGemKey(account, kind, level);
  // Naming the key is enough to create the gem with its default values.
  account.gems[key];
  return key;
}

void SaveUseLocalCount(Account& account, const std::string& kind, int times) {
  account.uses[kind] += times;
}

}  // namespace game
