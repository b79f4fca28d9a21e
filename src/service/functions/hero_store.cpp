// Heroes who wait in the tavern to be recruited.
#include "backend/calls/hero_store.h"

#include <algorithm>

#include "backend/calls/load.h"
#include "data/records/units.h"
#include "engine/base/random.h"
#include "engine/base/value_in.h"
#include "rules/hero_store.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/levels.h"
#include "rules/times.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

namespace {

// Draws a quality by walking the level's shares. With shares of 60, 30 and 10, a luck of 75 passes
// the first, drops to 15 and stops at the second: quality 1. When the shares add up to less than
// 100, the rest falls to the quality after the last share.
int drawnQuality(int level) {
  int luck = chance().whole(0, 100), quality = 0;
  for (const int share : heroStoreQualities(level)) {
    if (luck < share) break;
    luck -= share;
    ++quality;
  }
  return quality;
}

/// Rows of the hero table. The first who come are new to the player.
std::vector<int> guests(const Account& account) {
  const auto isKnown = [&account](int row) {
    const auto isIt = [row](const auto& hero) { return KeyLists::rowOf(hero.first) == row; };
    return std::ranges::any_of(account.heroes, isIt);
  };
  const auto heroes = serviceTable(&Tables::dataTankM);
  // An empty time means that no list was ever drawn, so this is the player's first.
  const bool isFirst = account.heroStore.refreshed.empty();
  std::vector<int> rows;
  for (int row = 0; row < heroes->Count(); ++row) {
    if (!(*heroes)[row].iAmSummon && !(isFirst && isKnown(row))) rows.push_back(row);
  }
  return rows;
}

constexpr int kBestHero = 4;          ///< quality
constexpr float kCalledGuest = 0.1f;  ///< chance that one of them comes while a letter for them waits

/// Nobody comes twice at once.
std::vector<HeroOffer> newOffers(const Account& account) {
  const int level = account.heroStore.level;
  const bool holdsBestLetter = valueIn(account.items, kRecruitItems[kBestHero]) > 0;
  std::vector<int> rows = guests(account);
  std::vector<HeroOffer> offers;
  for (int i = 0; i < GetHeroCount(level); ++i) {
    // Only the first place can go to a called guest, and the chance is drawn only while the letter
    // is held.
    const bool isCalled = i == 0 && holdsBestLetter && chance().unit() < kCalledGuest;
    const int quality = isCalled ? kBestHero : drawnQuality(level);
    // The upper bound is exclusive, so the number fits as an offset. At least one row must be left
    // for each offer.
    const auto guest = rows.begin() + chance().whole(0, int(rows.size()));
    offers.push_back({.row = *guest,
                      .quality = quality,
                      .disposition = chance().whole(0, kDispositions),
                      .item = kRecruitItems[quality]});
    // Taking the row out keeps a hero from coming twice. It ends the iterator, so the offer is
    // filled in before.
    rows.erase(guest);
  }
  return offers;
}

}  // namespace

CLOUD_FUNCTION(RefeshHeroStoreList) {
  HeroStore& store = account.heroStore;
  const DateTime now = gameClock().utcNow();
  const bool isPaid = call.rc_buyRefresh == "true";
  if (isPaid) pay(account, kTavernBell, 1);
  // The empty time is tested before it would be parsed. A paid refresh doesn't wait for the
  // minutes to pass.
  if (isPaid || store.refreshed.empty() ||
      isOver(timeOf(store.refreshed), heroStoreMinutes(store.level), now)) {
    // Drawn before the time is entered, because guests() knows the first list by the empty time.
    store.offers = newOffers(account);
    store.refreshed = now.text();
  }
  return {.nowTime = now.text()};
}

CLOUD_FUNCTION(BuyRole) {
  // The first three parts must match an offer that still stands; the fourth isn't compared.
  const std::vector<std::string> hero = partsOf(call.rc_chKey, 4, '|');
  const int row = numberIn(hero[0]), quality = numberIn(hero[1]), disposition = numberIn(hero[2]);
  std::vector<HeroOffer>& offers = account.heroStore.offers;
  const auto offer = std::ranges::find_if(offers, [&](const HeroOffer& each) {
    return each.row == row && each.quality == quality && each.disposition == disposition;
  });
  if (offer == offers.end()) refuse("L_herst_gone");

  const auto heroes = serviceTable(&Tables::dataTankM);
  const std::vector<std::string> weapon = partsOf(call.rc_weaKey, 3, '|');
  // The weapon must be of the hero's own line, with 0 as its second part.
  const bool isOwnWeapon = numberIn(weapon[0]) == (*heroes)[row].weaponLine && numberIn(weapon[1]) == 0;
  // The client makes both keys, so one that is already taken is refused.
  const bool isNew = !account.heroes.contains(call.rc_chKey) && !account.weapons.contains(call.rc_weaKey);
  if (!isOwnWeapon || !isNew) refuse(kNotPossible);
  // Paid while the offer still exists: erasing it ends the iterator that holds the item.
  pay(account, offer->item, 1);
  offers.erase(offer);
  addHero(account, call.rc_chKey, call.rc_weaKey);
  countTask(account, TaskType::buyRole);
  return true;
}

CLOUD_FUNCTION(HeroStoreLevelUp) {
  int& level = account.heroStore.level;
  if (level >= kHighestStoreLevel) refuse(kNotPossible);
  // The price is that of the level to be reached: at level 2 it is asked for 3.
  const HeroStorePrice price = SetNewLevelAndGold(level + 1);
  if (playerLevel(account.levelStars) < price._needUserLv) refuse("L_herst_userlvnot");
  pay(account, kGold, price._needGold);
  ++level;
  return {.level = level, .maxMinutes = heroStoreMinutes(level)};
}

}  // namespace game
