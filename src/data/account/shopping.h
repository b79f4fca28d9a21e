// What the player bought and may still buy. Times are UTC.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

struct RandomShop {
  std::string since;
  std::vector<int> rows;  ///< on offer
  bool operator==(const RandomShop&) const = default;
};

/// Of an offer that can only be bought so often.
struct Purchases {
  int made = 0;
  std::string since;  ///< the first of them
  bool operator==(const Purchases&) const = default;
};

struct StoreCard {
  std::string until;
  std::string claimed;  ///< when its items were last taken
  bool operator==(const StoreCard&) const = default;
};

/// See rules/talent_boxes.h.
struct TalentBoxes {
  OrderedMap<std::string, std::string> opened;  ///< free box to when it was opened last
  std::string day;                              ///< for which the next one counts
  int openedToday = 0;                          ///< of the free box that is limited
  int sureCount = 0;                            ///< cores since the last sure one
  int sureCore = -1;                            ///< row that was chosen for the next; -1: any
  bool operator==(const TalentBoxes&) const = default;
};

/// Boxes of which a few can be opened, and then a pause.
struct GiftBoxes {
  int opened = 0;
  std::string since;
  bool operator==(const GiftBoxes&) const = default;
};

/// Funds, the first gift and doubled diamonds are counted among the account's uses. rules/store.h tells what
/// all this means for an offer.
struct Shopping {
  std::string began;  ///< when the player first came by
  RandomShop randomShop;
  OrderedMap<std::string, Purchases> purchases;  ///< "diamond|3": shop and row
  int season = 0;                                ///< for which those of its merchant count
  OrderedMap<int, StoreCard> cards;              ///< by row
  GiftBoxes giftBoxes;
  bool operator==(const Shopping&) const = default;
};

}  // namespace game
