// Weapons, the devices in them, and rune pages.
#include "backend/calls/equipment.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "data/records/units.h"
#include "data/records/weapons.h"
#include "rules/device_levels.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/rune_board.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

// Moves weapons between heroes, devices between weapon slots and gems between rune pages. Each
// link is held on both sides: weapon and hero name each other, while a slot or page names a device
// or gem that is marked as fitted. The functions therefore free the old places before or while
// they fill new ones, so that things can be swapped in one call, and refuse what would be used
// twice. Only raising a device has a price here.
const char kNobody[] = "null";  // where a key could be
const char kFrozen[] = "freez";

bool canCarry(const OwnedHero& hero, const std::string& weaponKey) {
  const auto heroes = serviceTable(&Tables::dataTankM);
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const std::vector<int> types = KeyLists::StringToIntList((*heroes)[hero.row].weaTypeID);
  // The first number of a weapon's key is its row in the weapon table, whose type must be among
  // those listed for the hero.
  const int type = (*weapons)[KeyLists::StringToIntList(weaponKey).at(0)].typeID;
  return std::ranges::find(types, type) != types.end();
}

void layDown(Account& account, OwnedWeapon& weapon) {
  // The hero's side is cleared first, as the weapon's own field is what leads to him. A weapon
  // that nobody carries passes through unchanged.
  if (OwnedHero* hero = account.heroes.find(weapon.hero)) hero->weapon.clear();
  weapon.hero.clear();
}

/// A slot reads "<shape>=<device>".
std::string slotWith(const std::string& slot, const std::string& device) {
  // "A=old" with "new" becomes "A=new". Without a "=" find gives npos, adding 1 makes it 0, and
  // the device replaces the whole text.
  return slot.substr(0, slot.find('=') + 1) + device;
}
std::string deviceIn(const std::string& slot) {
  return slot.substr(slot.find('=') + 1);
}

bool isOneLine(const std::string& text) {
  // Control characters such as line breaks and tabs lie below the space. The cast is needed
  // because char can be signed, and the bytes of letters beyond ASCII would then be negative and
  // count as control characters.
  return std::ranges::none_of(text, [](char letter) { return static_cast<unsigned char>(letter) < ' '; });
}

OwnedRunePage& runePage(Account& account, const std::string& number) {
  const int page = numberIn(number);
  // Pages run from 0 to kRunePages - 1.
  if (page < 0 || page >= kRunePages) refuse(kNotPossible);
  return account.runePages[page];
}

bool isBoardPosition(const std::string& place) {
  for (int position = 1; position <= 9; ++position) {
    if (place == boardPosition(position)) return true;
  }
  return false;
}

/// Takes the price. A level that the device has already costs nothing.
void raiseDevice(Account& account, const std::string& key, int level) {
  OwnedDevice* const device = account.devices.find(key);
  if (!device || level > kHighestDeviceLevel) refuse(kNotPossible);
  const int quality = KeyLists::qualityOf(key);
  const int old = int(device->attributes.at("level"));
  if (level <= old) return;
  // Only the difference is paid: from level 3 to 5 it is the oil for level 5 less the oil for
  // level 3.
  pay(account, kDeviceOil, oilForLevel(quality, level) - oilForLevel(quality, old));
  setDeviceLevel(device->attributes, level);
}

}  // namespace

CLOUD_FUNCTION(ChangeWeaponLvAndLocation) {
  std::vector<std::string> givers;  // heroes whose weapon went to another; theirs may come later
  for (const std::string& item : call.rc_locationArray) {
    const std::vector<std::string> weaponAndHero = partsOf(item, 2);
    const std::string &weaponKey = weaponAndHero[0], &heroKey = weaponAndHero[1];
    OwnedWeapon* weapon = account.weapons.find(weaponKey);
    if (!weapon) refuse(kNotPossible);
    if (heroKey == kNobody) continue;  // a hero only lays a weapon down for another
    OwnedHero* hero = account.heroes.find(heroKey);
    if (!hero || !canCarry(*hero, weaponKey)) refuse(kNotPossible);
    // The former carrier has to be noted before layDown clears his name from the weapon.
    if (!weapon->hero.empty()) givers.push_back(weapon->hero);
    layDown(account, *weapon);
    // The weapon that the hero held so far is freed and lies unused, unless a later entry gives it
    // to somebody.
    if (OwnedWeapon* other = account.weapons.find(hero->weapon)) layDown(account, *other);
    hero->weapon = weaponKey;
    weapon->hero = heroKey;
  }
  for (const std::string& giver : givers) {
    const OwnedHero* const hero = account.heroes.find(giver);
    // Nobody may end up without a weapon by giving his away. If w1 goes from h1 to h2 and w2 then
    // from h2 to h1, h1 is a giver but has w2 by now, so the swap passes.
    if (hero && hero->weapon.empty()) refuse(kNotPossible);
  }
  // Levels come from functions that take their price. Here the client only repeats them.
}

CLOUD_FUNCTION(ChangeDeviceLvAndLocation) {
  struct Fitting {
    std::string& slot;
    std::string device;
  };
  // All named slots are emptied before the first device goes in, so two weapons can exchange
  // devices whatever the order of the entries. The references stay valid because no slots are
  // added or removed in between.
  std::vector<Fitting> fittings;
  for (const std::string& item : call.rc_weaKeyZP) {
    const std::vector<std::string> parts = partsOf(item, 3);
    OwnedWeapon* weapon = account.weapons.find(parts[0]);
    const auto number = std::size_t(numberIn(parts[1]));
    if (!weapon || number >= weapon->deviceSlots.size()) refuse(kNotPossible);
    std::string& slot = weapon->deviceSlots[number];
    // An empty text is no usable slot, and a frozen one can't take a device.
    if (slot.empty() || slot.find(kFrozen) != slot.npos) refuse(kNotPossible);
    if (OwnedDevice* old = account.devices.find(deviceIn(slot))) old->isFitted = false;
    slot = slotWith(slot, kNobody);
    fittings.push_back({slot, parts[2]});
  }
  for (const Fitting& fitting : fittings) {
    if (fitting.device == kNobody) continue;
    OwnedDevice* device = account.devices.find(fitting.device);
    // A device that is still fitted here sits in a slot that the call didn't name, or was already
    // given to another one.
    if (!device || device->isFitted) refuse(kNotPossible);
    // If the call names a slot twice, the later device wins and the earlier one is free again.
    if (OwnedDevice* other = account.devices.find(deviceIn(fitting.slot))) other->isFitted = false;
    device->isFitted = true;
    fitting.slot = slotWith(fitting.slot, fitting.device);
  }
  for (const std::string& item : call.rc_levelArray) {
    const std::vector<std::string> deviceAndLevel = partsOf(item, 2);
    raiseDevice(account, deviceAndLevel[0], numberIn(deviceAndLevel[1]));
  }
}

CLOUD_FUNCTION(ChangeRuneDetail) {
  const Json boards = Json::parse(call.rc_posChgeJson);
  for (const std::string& item : call.rc_nameChgeArr) {
    const std::size_t end = item.find('=');  // the name can have others
    if (end == item.npos || !isOneLine(item)) refuse(kNotPossible);
    runePage(account, item.substr(0, end)).name = item.substr(end + 1);
  }
  for (const auto& [page, places] : boards.items()) {
    OrderedMap<std::string, std::string>& gems = runePage(account, page).gems;
    // A page that is named is replaced as a whole, so positions that are missing in the call
    // become empty. Other pages keep their gems.
    gems.clear();
    for (const auto& [place, gem] : places.items()) {
      if (!isBoardPosition(place)) refuse(kNotPossible);
      // A null leaves the position free.
      if (!gem.empty()) gems[place] = gem.get<std::string>();
    }
  }
  // The marks are built anew from all pages, which also frees gems that were just taken off. The
  // loop after it refuses a gem that the account lacks or that stands in two positions, on the
  // same page or on different ones.
  for (auto& [key, gem] : account.gems) gem.isFitted = false;
  for (const auto& [id, page] : account.runePages) {
    for (const auto& [place, key] : page.gems) {
      OwnedGem* gem = account.gems.find(key);
      if (!gem || gem->isFitted) refuse(kNotPossible);
      gem->isFitted = true;
    }
  }
  // The sets depend on the gems, so they follow once the pages are settled.
  for (auto& [id, page] : account.runePages) page.sets = GetAwakedSetList(page.gems);
}

}  // namespace game
