// The player's items, and ways to get more.
#include "data/records/items.h"

#include <algorithm>

#include "backend/calls/items.h"
#include "engine/base/random.h"
#include "rules/item_rows.h"
#include "rules/store.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

namespace {

/// Chests of the store hold what one of these racks would, and are opened where they are bought.
Rewards openChest(Account& account, const WeaponChest& chest, const ItemDataClassObject& items) {
  spend(account, kDiamonds, chest.price);
  countTask(account, TaskType::buyItem);
  Rewards found;
  // One rack is drawn, each as likely as the others: of three, index 0, 1 or 2.
  unpack(account, items[chest.racks[std::size_t(chance().whole(0, int(chest.racks.size())))]], found);
  return found;
}

// Codes and what they give, as item and count. The map is built once and lives on, so pointers
// into it stay valid.
const OrderedMap<std::string, OrderedMap<int, int>>& gifts() {
  static const OrderedMap<std::string, OrderedMap<int, int>> gifts{
      {"salt@gift", {{1, 2000}, {20, 100}}},
  };
  return gifts;
}

}  // namespace

CLOUD_FUNCTION(OpenBox) {
  constexpr int kMostAtOnce = 10'000;
  const int row = numberIn(call.rc_boxLine);
  const auto table = serviceTable(&Tables::dataItemM);
  // Chests of the store come first: they are paid with diamonds and needn't be in the bag.
  if (const WeaponChest* const chest = weaponChest(row)) return openChest(account, *chest, *table);
  // A row outside the table counts as another type, and so is refused below instead of being read.
  const ItemType type = row >= 0 && row < table->Count() ? (*table)[row].type : ItemType::other;
  const int boxes = std::min(account.items[row], kMostAtOnce);
  const bool isBox = type == ItemType::randomBox || type == ItemType::moreBox;
  if (!isBox || boxes <= 0) refuse(kNotPossible);
  Rewards found;
  // Every box is unpacked by itself, and all add to the same rewards.
  for (int i = 0; i < boxes; ++i) unpack(account, (*table)[row], found);
  // Takes just the boxes that were opened: of 12,000, 10,000 go and 2,000 wait for the next call.
  pay(account, row, boxes);
  return found;
}

CLOUD_FUNCTION(GMGetGiftPackage) {
  const std::string& code = call.rc_giftID;
  const OrderedMap<int, int>* gift = gifts().find(code);
  if (!gift) refuse("L_nomingling");
  // A code works once for an account; it is entered in the list before the items are given.
  if (std::ranges::find(account.giftCodes, code) != account.giftCodes.end()) refuse("L_libaoisgeted");
  account.giftCodes.push_back(code);
  give(account, *gift);
  return {.items = *gift};
}

}  // namespace game
