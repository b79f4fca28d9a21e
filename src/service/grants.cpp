#include "service/grants.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/base/text.h"
#include "rules/gems.h"
#include "rules/key_lists.h"
#include "service/belongings.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

void grant(Account& account, const std::string& what, int number, Rewards& given) {
  if (what == "d") {
    given.devices.push_back(addDevice(account, number));
    return;
  }
  const bool isItem = !what.empty() && what[0] >= '0' && what[0] <= '9';
  const int row = numberIn(isItem ? what : what.substr(std::min<std::size_t>(1, what.size())));
  if (isItem) {
    give(account, {{row, number}});
    given.items[row] += number;
  } else if (what[0] == 'w') {
    given.weapons.push_back(addWeapon(account, row, number));
  } else if (what[0] == 't') {
    given.cores.push_back(std::to_string(row) + '|' + std::to_string(number));
    addCore(account, given.cores.back());
  } else if (what[0] == 'g') {
    given.gems.push_back(addGem(account, row, number));
  } else {
    throw std::invalid_argument("no gift: " + what);
  }
}

Rewards grantAll(Account& account, const std::string& list, char separator, char joint) {
  Rewards given;
  for (const std::string& entry : split(list, separator)) {
    if (entry.empty()) continue;
    const std::vector<std::string> whatAndNumber = partsOf(entry, 2, joint);
    grant(account, whatAndNumber[0], numberIn(whatAndNumber[1]), given);
  }
  return given;
}

void unpack(Account& account, const ItemDataClass& box, Rewards& given) {
  std::vector<std::string> entries = split(box.id, '=');
  if (box.type == ItemType::randomBox) {
    entries = {entries[std::size_t(chance().whole(0, int(entries.size())))]};
  }
  for (const std::string& text : entries) {
    const std::vector<std::string> entry = partsOf(text, 2, '|');
    grant(account, entry[0], numberIn(entry[1]), given);
  }
}

Rewards grantCells(Account& account, std::span<const std::string> cells) {
  Rewards given;
  for (const std::string& cell : cells) {
    const std::vector<std::string> whatAndNumber = split(cell, '|');
    if (whatAndNumber.size() == 2) grant(account, whatAndNumber[0], numberIn(whatAndNumber[1]), given);
  }
  return given;
}

void addCore(Account& account, const std::string& core) {
  ++account.talentBooks[core].count;
  const std::vector<int> numbers = KeyLists::StringToIntList(core);
  enterHandbook(account.handbook["talent"], numbers.at(0), numbers.at(1));
}

std::string freeGemKey(const Account& account, int kind, int level) {
  const std::string start = gemKey(*serviceTable(&Tables::dataGemAddSetM), kind, level) + '_';
  const auto isTaken = [&](const std::string& key) {
    return account.gems.contains(key) || std::ranges::count(account.forge.madeGems, key) > 0;
  };
  int serial = 1;
  while (isTaken(start + std::to_string(serial))) ++serial;
  return start + std::to_string(serial);
}

std::string addGem(Account& account, int kind, int level) {
  const std::string key = freeGemKey(account, kind, level);
  account.gems[key];
  return key;
}

void countUse(Account& account, const std::string& kind, int times) {
  account.uses[kind] += times;
}

}  // namespace game
