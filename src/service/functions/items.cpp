// The player's items, and ways to get more.
#include "data/records/items.h"

#include <algorithm>

#include "backend/calls/items.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

/// Adds what one box of this row holds: all of its list, or for a random one an entry of it.
void unpack(const ItemDataClass& box, OrderedMap<int, int>& to) {
  const std::vector<std::string> entries = split(box.id, '=');
  const bool random = box.type == ItemType::randomBox;
  const std::size_t chosen = random ? std::size_t(chance().whole(0, int(entries.size()))) : 0;
  for (std::size_t i = 0; i < entries.size(); ++i) {
    if (random && i != chosen) continue;
    const std::vector<std::string> entry = split(entries[i], '|');
    to[std::stoi(entry.at(0))] += std::stoi(entry.at(1));
  }
}

const OrderedMap<std::string, OrderedMap<int, int>>& gifts() {
  static const OrderedMap<std::string, OrderedMap<int, int>> gifts{
      {"salt@gift", {{1, 2000}, {20, 100}}},
  };
  return gifts;
}

}  // namespace

CLOUD_FUNCTION(OpenBox) {
  const int row = std::stoi(call.rc_boxLine);
  const int boxes = account.items[row];
  if (boxes <= 0) refuse(kNotPossible);
  const auto table = serviceTable<ItemDataClass>("DataItem(Cloud)");
  OrderedMap<int, int> content;
  for (int i = 0; i < boxes; ++i) unpack((*table)[row], content);
  account.items[row] = 0;
  give(account, content);
  return {.items = content};
}

CLOUD_FUNCTION(GMGetGiftPackage) {
  const std::string& code = call.rc_giftID;
  const OrderedMap<int, int>* gift = gifts().find(code);
  if (!gift || std::ranges::find(account.giftCodes, code) != account.giftCodes.end())
    refuse("L_libaoisgeted");
  account.giftCodes.push_back(code);
  give(account, *gift);
  return {.items = *gift};
}

}  // namespace game
