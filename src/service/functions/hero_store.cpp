// Heroes who wait in the tavern to be recruited.
#include <algorithm>

#include "backend/calls/load.h"
#include "data/records/units.h"
#include "engine/base/random.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/tables.h"

namespace game {

namespace {

constexpr int kMinutes = 30;  ///< until others come
constexpr int kRefreshToken = 54;
constexpr int kRecruitItems[] = {50, 50, 51, 51, 52};  ///< by the hero's quality
constexpr int kDispositions = 4;

int offersAt(int level) {
  return level < 4 ? 2 : level < 7 ? 3 : level < 10 ? 4 : 5;
}

std::vector<HeroOffer> newOffers(int count) {
  const auto heroes = serviceTable<TankDataClass>("DataTank(RO)(Cloud)");
  std::vector<int> rows;
  for (int row = 0; row < heroes->Count(); ++row) {
    if (!(*heroes)[row].iAmSummon) rows.push_back(row);
  }
  std::vector<HeroOffer> offers;
  for (int i = 0; i < count; ++i) {
    const int quality = luckyQuality();
    offers.push_back({.row = rows[std::size_t(chance().whole(0, int(rows.size())))],
                      .quality = quality,
                      .disposition = chance().whole(0, kDispositions),
                      .item = kRecruitItems[quality]});
  }
  return offers;
}

/// From Sunday, 0
int weekday(DateTime time) {
  constexpr std::int64_t kDay = 86400 * DateTime::kSecond;
  return int((time.ticks / kDay + 1) % 7);
}

}  // namespace

CLOUD_FUNCTION(RefeshHeroStoreList) {
  HeroStore& store = account.heroStore;
  const DateTime now = gameClock().utcNow();
  const bool isPaid = call.rc_buyRefresh == "true";
  if (isPaid) pay(account, kRefreshToken, 1);
  if (isPaid || store.refreshed.empty() || isOver(timeOf(store.refreshed), kMinutes, now)) {
    store.refreshed = now.text();
    store.offers = newOffers(offersAt(store.level));
  }
  return {.nowTime = now.text(), .nowWeek = weekday(now)};
}

}  // namespace game
