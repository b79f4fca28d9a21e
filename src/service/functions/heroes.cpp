// Class changes, and heroes who leave.
#include "backend/calls/heroes.h"

#include "data/records/weapons.h"
#include "rules/class_changes.h"
#include "rules/dismantling.h"
#include "rules/key_lists.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/tables.h"
#include "service/using_up.h"

namespace game {

namespace {

TableRef<TansferNeedDataClass> needs() {
  return serviceTable<TansferNeedDataClass>("DataTansferNeed");
}
// Returned by value, so the row doesn't depend on the table reference, which ends with the
// statement.
TankDataClass rowOf(const OwnedHero& hero) {
  return (*serviceTable(&Tables::dataTankM))[hero.row];
}

/// What the hero's class changes have cost, which the player gets back.
OrderedMap<int, int> giveBackChanges(Account& account, const OwnedHero& hero) {
  const OrderedMap<int, int> cost = costUpTo(*needs(), rowOf(hero)._idJob, hero.classChange);
  give(account, cost);
  return cost;
}

/// The plain weapon that a hero came with leaves too. Others go into the bag.
void leaveWeapon(Account& account, const std::string& key) {
  OwnedWeapon* const weapon = account.weapons.find(key);
  if (!weapon) return;
  // Cleared first, so that a weapon which stays in the bag no longer names the hero.
  weapon->hero.clear();
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const bool isPlain = (*weapons)[KeyLists::rowOf(key)].qualityID == 0 && isPlainWeapon(weapon->attributes);
  // A locked weapon stays even when it is plain.
  if (isPlain && !weapon->isLocked) useUpWeapon(account, key);
}

}  // namespace

CLOUD_FUNCTION(Tansfer) {
  OwnedHero* const hero = account.heroes.find(call.rc_chKey);
  if (!hero || !isNextStep(hero->classChange, call.rc_tansferID)) refuse(kNotPossible);
  const TankDataClass row = rowOf(*hero);
  // A step without a skill doesn't exist for this hero, and is refused before anything is paid.
  if (skillOfStep(row, call.rc_tansferID) == 0) refuse(kNotPossible);
  for (const auto& [item, count] : costOfStep(*needs(), row._idJob, call.rc_tansferID)) {
    pay(account, item, count);
  }
  hero->classChange = call.rc_tansferID;
  // The handbook counts tiers one higher than tierOf does.
  ActiveOne(account.handbook["role"], hero->row, tierOf(call.rc_tansferID) + 1);
  return true;
}

CLOUD_FUNCTION(TansferReset) {
  OwnedHero* const hero = account.heroes.find(call.rc_chKey);
  if (!hero || hero->classChange.empty()) refuse(kNotPossible);
  // The cost is worked out from the class change, so it must be given back before that is cleared.
  const Rewards back{.items = giveBackChanges(account, *hero)};
  hero->classChange.clear();
  return back;
}

CLOUD_FUNCTION(TalentDeportation) {
  // A copy of the hero is kept, for the class changes, talents and weapon are still read after the
  // hero has left the account.
  const OwnedHero hero = useUpHero(account, call.rc_chKey);
  Rewards back{.items = giveBackChanges(account, hero)};
  for (const auto& [row, quality] : hero.talents) {
    // The same text tells the client of the core and is the key of its book: row "12" with quality
    // 3 becomes "12|3". Two equal talents raise one count by two.
    back.cores.push_back(row + '|' + std::to_string(quality));
    ++account.talentBooks[back.cores.back()].count;
  }
  leaveWeapon(account, hero.weapon);
  return back;
}

}  // namespace game
