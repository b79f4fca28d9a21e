// The player's items, and ways to get more.
#include "data/records/items.h"

#include <algorithm>

#include "backend/calls/items.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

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
  const ItemType type = row >= 0 && row < table->Count() ? (*table)[row].type : ItemType::other;
  const int boxes = std::min(account.items[row], kMostAtOnce);
  const bool isBox = type == ItemType::randomBox || type == ItemType::moreBox;
  if (!isBox || boxes <= 0) refuse(kNotPossible);
  Rewards found;
  for (int i = 0; i < boxes; ++i) unpack(account, (*table)[row], found);
  pay(account, row, boxes);
  return found;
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
