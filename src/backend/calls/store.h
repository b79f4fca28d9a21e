// Buying, and what comes with it. Offers are named by their rows.
#pragma once

#include <string>

#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

struct Purchase {
  using Answer = Rewards;
  std::string rc_storeItemLine, rc_buyCount;
};
// One for each shop
struct BuyRandomStoreItem : Purchase {};
struct BuyDiamondStoreItem : Purchase {};
struct BuySeasonStoreItem : Purchase {};
struct BuyTalentChipStoreItem : Purchase {};
struct MoneyBuyDiamond : Purchase {};
struct BuyVIPCard : Purchase {};
struct MoneyBuyPack : Purchase {};

/// Other goods for the market.
struct RefreshStore {
  using Answer = void;
  std::string rc_buyRefresh;  ///< "true": at once, for a bell; "false": because their time is over
  std::string rc_type = "random";
};
struct MoneyBuyJiJin {
  using Answer = void;
  std::string rc_type;  ///< fund: "0" growth, "1" talents
};
/// The daily items of all cards that have some.
struct GetVIPCardItems {
  using Answer = Rewards;
  std::string rc_get = "get";
};
struct BuyADBox {
  using Answer = Rewards;
  std::string rc_typeID;
};

}  // namespace game::calls
