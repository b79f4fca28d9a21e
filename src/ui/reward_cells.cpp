#include "ui/reward_cells.h"

#include "engine/base/text.h"
#include "rules/key_lists.h"
#include "ui/item_cell.h"

namespace game {

namespace {

/// A number of a code, whatever letter tells the kind. Throws when it is none.
int numberIn(std::string text) {
  std::erase_if(text,
                [](char letter) { return std::string_view("wtgd").find(letter) != std::string_view::npos; });
  return KeyLists::StringToIntList(text).at(0);
}

}  // namespace

void showReward(const Object& cell, const std::string& what, const std::string& number) {
  const auto is = [&](char kind) { return what.find(kind) != what.npos; };
  if (is('w')) {
    showWeapon(cell, numberIn(what), numberIn(number));
  } else if (is('g')) {
    const std::vector<std::string> kindAndGem = split(what, '|');
    const std::vector<std::string> gemAndSets = split(kindAndGem.at(1), '=');
    showGem(cell, numberIn(kindAndGem[0]), numberIn(gemAndSets[0]),
            numberIn(split(gemAndSets.at(1), '_')[0]));
  } else if (is('t')) {
    showTalent(cell, numberIn(what), numberIn(number));
  } else if (is('d')) {
    showDevice(cell, numberIn(what), numberIn(number));
  } else {
    showItem(cell, numberIn(what), numberIn(number));
  }
}

void showRewards(const Ref<Object>& grid, std::span<const std::string> codes) {
  int place = 0;
  for (const std::string& code : codes) {
    const std::vector<std::string> parts = split(code, '|');
    if (parts.size() < 2 || place == grid->childCount()) continue;
    const Ref<Object> cell = grid->child(place++);
    cell->setActive(true);
    showReward(*cell, parts[0], parts[1]);
  }
  while (place < grid->childCount()) grid->child(place++)->setActive(false);
}

}  // namespace game
