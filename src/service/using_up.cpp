/*
 * Takes things out of an account after checking that they may go. The checks come before the first
 * change, so a refused call leaves the account as it was. Weapons, devices, gems and heroes are
 * handed back as copies, for callers that need to know what was used up; cores are only counted
 * down.
 */
#include "service/using_up.h"

#include <algorithm>

#include "service/functions.h"

namespace game {

namespace {

template <class Record>
Record& unlocked(OrderedMap<std::string, Record>& records, const std::string& key,
                 const char* refusal = "L_islockcanun") {
  Record* const record = records.find(key);
  if (!record) refuse(kNotPossible);
  if (record->isLocked) refuse(refusal);
  return *record;
}

template <class Record>
Record taken(OrderedMap<std::string, Record>& records, const std::string& key) {
  // Copied first, because erasing ends the life of the record in the map.
  const Record record = records.at(key);
  records.erase(key);
  return record;
}

}  // namespace

OwnedWeapon useUpWeapon(Account& account, const std::string& key) {
  const OwnedWeapon& weapon = unlocked(account.weapons, key);
  if (!weapon.hero.empty()) refuse(kNotPossible);
  for (const std::string& slot : weapon.deviceSlots) {
    // The device's key follows the "=": "a=12" gives "12". Without one, npos + 1 wraps to 0 and
    // the whole text is the key. Unknown keys are passed over.
    OwnedDevice* const device = account.devices.find(slot.substr(slot.find('=') + 1));
    if (device) device->isFitted = false;
  }
  return taken(account.weapons, key);
}

OwnedDevice useUpDevice(Account& account, const std::string& key) {
  if (unlocked(account.devices, key).isFitted) refuse("L_dvinnotbreak");
  return taken(account.devices, key);
}

OwnedGem useUpGem(Account& account, const std::string& key) {
  const OwnedGem* const gem = account.gems.find(key);
  if (!gem || gem->isFitted) refuse(kNotPossible);
  return taken(account.gems, key);
}

void useUpCores(Account& account, const std::string& key, int count) {
  TalentCores& cores = unlocked(account.talentBooks, key, "L_lockingcanun");
  if (count < 1 || cores.count < count) refuse(kNotPossible);
  cores.count -= count;
}

OwnedHero useUpHero(Account& account, const std::string& key) {
  unlocked(account.heroes, key, "L_dep_needunlock");
  const bool isNeeded = std::ranges::any_of(account.positions, [&](const auto& position) {
    return std::ranges::count(position.second.heroes, key) > 0;
  });
  if (isNeeded) refuse("L_dep_notdep");
  return taken(account.heroes, key);
}

}  // namespace game
