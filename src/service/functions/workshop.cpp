// Weapons and devices get better by what is used up for them.
#include "backend/calls/workshop.h"

#include <algorithm>

#include "data/records/items.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/base/value_in.h"
#include "rules/device_levels.h"
#include "rules/dismantling.h"
#include "rules/item_rows.h"
#include "rules/weapon_entries.h"
#include "rules/weapon_levels.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"
#include "service/task_steps.h"
#include "service/using_up.h"

namespace game {

namespace {

// In a list of things to feed, this start tells an item from a weapon's key. It is an array so
// that sizeof gives its length, 6 with the closing zero.
constexpr char kItem[] = "item=";
const char kFree[] = "=null";  ///< a slot without a device, behind its shape

// Parts count from 0: of a weapon's key, 0 is its row in the table and 1 its quality, so "12|4"
// gives 4 for part 1. A key with too few parts throws.
int partOf(const std::string& key, std::size_t part) {
  return numberIn(split(key, '|').at(part));
}

/// One that changes, which it may while it is locked.
OwnedWeapon& growing(Account& account, const std::string& key) {
  OwnedWeapon* const weapon = account.weapons.find(key);
  if (!weapon) refuse(kNotPossible);
  return *weapon;
}

float valueOf(const OwnedWeapon& weapon, const std::string& attribute) {
  return valueIn(weapon.attributes, attribute);
}
// Quality stands in the key, while level and heapExp are attributes, kept as floats and cut to
// whole numbers here.
WeaponExperience experienceOf(const std::string& key, const OwnedWeapon& weapon) {
  return {partOf(key, 1), truncated(valueOf(weapon, "level")), truncated(valueOf(weapon, "heapExp"))};
}

// Makes an item look like a weapon to GetWeaGiveExp(): quality comes from its row, the level from
// the number that is its id. The code is what follows "item=", and its first part is the row. One
// piece is used up.
WeaponExperience useUpItem(Account& account, const std::string& code) {
  const auto items = serviceTable(&Tables::dataItemM);
  const int row = partOf(code, 0);
  const ItemDataClass& item = (*items)[row];
  if (item.type != ItemType::weaponDog) refuse(kNotPossible);
  pay(account, row, 1);
  return {.quality = int(item.quality), .level = numberIn(item.id)};
}

// Both the row and the quality come from the key, so it has to be the key of this very weapon.
// `place` counts from 0 among its entries.
std::vector<PossibleEntry> possibleFor(const std::string& key, const OwnedWeapon& weapon, int place,
                                       const std::string& replaced) {
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const auto entries = serviceTable<WeaponEntryDataClass>("DataEntry");
  return possibleEntries((*weapons)[partOf(key, 0)], partOf(key, 1), weapon.attributes, place, replaced,
                         *entries);
}
// The form in which the client gets a drawn entry: "name|value".
std::string textOf(const NewEntry& entry) {
  return entry.name + '|' + numberText(entry.value);
}

}  // namespace

// Adds up the experience of all that is fed, using it up on the way, and only then works out the
// new level and its price in gold. A refusal halfway, such as for missing gold, costs nothing,
// because GameService::call() goes back to the stored account.
CLOUD_FUNCTION(WeaponLevelUp) {
  const WeaponExperience before = experienceOf(call.rc_weaKey, growing(account, call.rc_weaKey));
  if (call.rc_removeArr.empty() || int(call.rc_removeArr.size()) > kMostFedAtOnce) refuse(kNotPossible);
  if (before.level >= kHighestWeaponLevel) refuse("L_levelisfullnotup");
  int experience = 0;
  for (const std::string& key : call.rc_removeArr) {
    if (key == call.rc_weaKey) refuse(kNotPossible);
    // sizeof kItem - 1 is 5, the length of "item=" without its closing zero, so that only the code
    // is left.
    experience += GetWeaGiveExp(key.starts_with(kItem) ? useUpItem(account, key.substr(sizeof kItem - 1))
                                                       : experienceOf(key, useUpWeapon(account, key)));
  }
  const Feeding feeding = feedWeapon(before, experience);
  pay(account, kGold, feeding.gold);

  // Looked up only now, because using up weapons changes the collection that an earlier reference
  // would point into.
  OwnedWeapon& weapon = growing(account, call.rc_weaKey);
  LevelUpAndToAttData(weapon.attributes, feeding.after.level);
  weapon.attributes["heapExp"] = float(feeding.after.heapExp);
  // Slots that the new level opens get a random shape from 0 to 2 and no device, such as "1=null".
  // Those with a text keep it, and with it their shape and device.
  for (int slot = 0; slot < weaponSlots(feeding.after.level); ++slot) {
    std::string& text = weapon.deviceSlots[std::size_t(slot)];
    if (text.empty()) text = std::to_string(chance().whole(0, 3)) + kFree;
  }
}

// Uses up other weapons of the same quality and gold for one more refine level and one drawn
// entry. The answer is that entry.
CLOUD_FUNCTION(WeaponJingLian) {
  const int level = truncated(valueOf(growing(account, call.rc_weaKey), "jinglian"));
  const int quality = partOf(call.rc_weaKey, 1);
  if (level >= kHighestRefineLevel) refuse("L_jingl_ismax");
  if (!canBeRefined(quality, truncated(valueOf(growing(account, call.rc_weaKey), "level")), level))
    refuse(kNotPossible);
  const RefineNeed need = CheckItemNeed(quality, level);
  // The number has to match exactly: one too many is refused as well, not used up for nothing.
  if (int(call.rc_removeArr.size()) != need._needSameQ) refuse("L_countnotmath");
  for (const std::string& key : call.rc_removeArr) {
    if (key == call.rc_weaKey || partOf(key, 1) != quality) refuse("L_jingl_nosameq");
    useUpWeapon(account, key);
  }
  pay(account, kGold, need._needItem1Count);

  // Found again after weapons were used up, as in WeaponLevelUp.
  OwnedWeapon& weapon = growing(account, call.rc_weaKey);
  const auto weapons = serviceTable(&Tables::dataWeaponM);
  const auto entries = serviceTable<WeaponEntryDataClass>("DataEntry");
  const NewEntry entry = drawEntry(possibleRefinings((*weapons)[partOf(call.rc_weaKey, 0)], quality,
                                                     weapon.attributes, weapon.proposal, *entries),
                                   weapon.attributes, chance());
  // An empty name means that nothing could be drawn. Weapons and gold are already gone from the
  // account by now, and the refusal brings them back.
  if (entry.name.empty()) refuse("L_entry_nocanuse");
  weapon.attributes[entry.name] = entry.value;
  weapon.attributes["jinglian"] = float(level + 1);
  return textOf(entry);
}

// Only draws and pays. The weapon keeps its entry until WeaponEntryChange_SetNewEntry takes the
// proposal, and drawing again replaces a proposal that is still open.
CLOUD_FUNCTION(WeaponEntryChange_GetOne) {
  OwnedWeapon& weapon = growing(account, call.rc_weaKey);
  const std::vector<std::string> entries = entriesOf(weapon.attributes);
  const auto place = std::ranges::find(entries, call.rc_selectAttName);
  if (place == entries.end()) refuse(kNotPossible);
  pay(account, kGold, kRewriteGold);
  pay(account, kInk, kRewriteInk);
  const NewEntry entry =
      drawEntry(possibleFor(call.rc_weaKey, weapon, int(place - entries.begin()), call.rc_selectAttName),
                weapon.attributes, chance());
  if (entry.name.empty()) refuse("L_entry_nocanuse");
  weapon.proposal = {call.rc_selectAttName, entry.name, entry.value};
  countTask(account, TaskType::weaponFuMoCount);
  return textOf(entry);
}

CLOUD_FUNCTION(WeaponEntryChange_SetNewEntry) {
  OwnedWeapon& weapon = growing(account, call.rc_weaKey);
  // Taken out at once, so that a proposal can be used a single time. When one of the checks below
  // refuses, it is back with the rest of the account.
  const EntryProposal proposal = std::exchange(weapon.proposal, {});
  if (proposal.name.empty() || proposal.replaces != call.rc_selectAttName) refuse(kNotPossible);
  // Refining may have changed the attributes since the proposal was drawn, so it is compared with
  // the weapon as it is now.
  if (doublesSkill(weapon.attributes, proposal)) refuse("L_entry_twice");
  replaceEntry(weapon.attributes, proposal.replaces, {proposal.name, proposal.value});
}

CLOUD_FUNCTION(WeaponEntryChange_KeepOld) {
  // What the draw has cost isn't given back.
  growing(account, call.rc_weaKey).proposal = {};
}

CLOUD_FUNCTION(DeviceBreakOrReset) {
  OwnedDevice* const device = account.devices.find(call.rc_devKey);
  if (!device) refuse(kNotPossible);
  if (device->isLocked) refuse("L_islockcanun");
  // Read before the device is used up, since `device` must not be followed after that.
  const int quality = partOf(call.rc_devKey, 1), level = truncated(device->attributes.at("level"));
  Rewards back;
  if (call.rc_isBreak == "true") {
    back.items[kDeviceOil] = oilOf(quality, level);
    useUpDevice(account, call.rc_devKey);
  } else {
    // A reset goes back to level 1, so a device that is there already has nothing to return.
    if (level < 2) refuse(kNotPossible);
    back.items[kDeviceOil] = oilOfReset(quality, level);
    setDeviceLevel(device->attributes, 1);
  }
  give(account, back.items);
  return back;
}

CLOUD_FUNCTION(WeaponDevWash) {
  OwnedWeapon& weapon = growing(account, call.rc_weaKey);
  std::string& slot = weapon.deviceSlots.at(std::size_t(numberIn(call.rc_slotID)));
  // A slot that isn't open yet has an empty text, and is refused here just like one with a device.
  if (!slot.ends_with(kFree)) refuse("L_slotneeddown");
  pay(account, kSlotFile, 1);
  // Adds 1 or 2 and wraps around, so the shape is sure to change: from 1 it becomes 2 or 0.
  const int shape = (numberIn(split(slot, '=').at(0)) + 1 + chance().whole(0, 2)) % 3;
  slot = std::to_string(shape) + kFree;
  return shape;
}

}  // namespace game
