// What the stores' functions share.
#pragma once

#include "data/account/account.h"
#include "rules/store.h"

namespace game {

/// What the account knows of the stores. Begins it, and the merchant of a new season.
Shopping& shoppingNow(Account& account);
/// What was bought while the clock was ahead counts as bought now, or it would come back at once.
void mendPurchases(Shopping& shopping);
/// Other goods for the market.
void renewMarket(Shopping& shopping);

/// The offer in this row. Refuses rows that there aren't.
StoreItemDataClass offerAt(const OfferPlace& place);
/// Takes the price of so many purchases, and counts them. Refuses when there aren't enough left.
void payOffer(Account& account, const OfferPlace& place, int count);

}  // namespace game
