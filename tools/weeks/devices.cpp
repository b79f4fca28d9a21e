// Devices in the weapons of the team.
#include <algorithm>

#include "backend/calls/equipment.h"
#include "backend/calls/forge.h"
#include "data/records/weapons.h"
#include "habits.h"
#include "rules/device_levels.h"
#include "rules/item_rows.h"
#include "service/tables.h"

namespace game::weeks {

namespace {

/// What a slot holds: "shape=device", or "shape=null" when it is free.
struct Slot {
  int shape;
  std::string device;  ///< empty for none
};
// Text that is empty, doesn't begin with a digit or has no '=' gives no slot. stoi() stops at the
// sign, so "3=null" becomes shape 3 with an empty device.
std::optional<Slot> slotOf(const std::string& text) {
  const std::size_t sign = text.find('=');
  if (text.empty() || !std::isdigit(text[0]) || sign == text.npos) return {};
  const std::string device = text.substr(sign + 1);
  return Slot{std::stoi(text), device == "null" ? "" : device};
}

void fitBest(Player& player, const std::string& weapon, std::size_t number) {
  const auto devices = serviceTable(&Tables::dataDeviceM);
  const int type = (*serviceTable(&Tables::dataWeaponM))[rowOf(weapon)].typeID;
  const auto& slots = player.account().weapons.at(weapon).deviceSlots;
  const std::optional<Slot> slot = slotOf(slots[number]);
  if (!slot) return;
  const auto isThere = [&slots](int row) {  // nobody has two of one kind
    return std::ranges::any_of(slots, [row](const std::string& text) {
      const std::optional<Slot> other = slotOf(text);
      return other && !other->device.empty() && rowOf(other->device) == row;
    });
  };
  std::string best;
  // A device has to beat this quality to be taken. A free slot starts at -1, so that even quality
  // 0 will do there; among equals the first one found stays.
  int quality = slot->device.empty() ? -1 : qualityOf(slot->device);
  for (const auto& [key, device] : player.account().devices) {
    if (device.isFitted || qualityOf(key) <= quality || isThere(rowOf(key))) continue;
    if (fitsSlot((*devices)[rowOf(key)], slot->shape, type)) quality = qualityOf(key), best = key;
  }
  if (best.empty()) return;
  CloudList fit;
  fit.add(weapon, int(number), best);
  player.ask(
      calls::ChangeDeviceLvAndLocation{.rc_locationArray = {}, .rc_weaKeyZP = fit, .rc_levelArray = {}});
}

/// The lowest first. False when there is no oil for it.
bool raiseOne(Player& player) {
  // The search starts from the highest level and looks for less, so devices that are already there
  // are passed over. When all fitted ones are, `lowest` stays empty and the raising ends.
  std::string lowest;
  int level = kHighestDeviceLevel;
  for (const auto& [key, device] : player.account().devices) {
    const int now = int(device.attributes.at("level"));
    if (device.isFitted && now < level) level = now, lowest = key;
  }
  if (lowest.empty() || player.has(kDeviceOil) < LevelUpNeed(qualityOf(lowest), level)) return false;
  CloudList levels;
  levels.add(lowest, level + 1);
  return player.ask(
      calls::ChangeDeviceLvAndLocation{.rc_locationArray = {}, .rc_weaKeyZP = {}, .rc_levelArray = levels});
}

}  // namespace

// Fits the weapons of the team first, so that the oil goes to devices that stay in use. Spare ones
// are broken last, when fitBest() has had its choice of them, and only if more than 40 are left.
void keepDevices(Player& player) {
  constexpr int kManySpare = 40;
  for (const std::string& hero : player.team()) {
    const std::string weapon = player.account().heroes.at(hero).weapon;
    if (weapon.empty()) continue;
    const std::size_t slots = player.account().weapons.at(weapon).deviceSlots.size();
    for (std::size_t slot = 0; slot < slots; ++slot) fitBest(player, weapon, slot);
  }
  // One level at a time keeps the devices even: levels 3, 3 and 5 become 4, 3 and 5, then 4, 4 and
  // 5. A call that is refused ends the loop as well, since raiseOne() passes its result on.
  while (raiseOne(player)) {
  }
  const auto isSpare = [](const auto& device) { return !device.second.isFitted; };
  if (std::ranges::count_if(player.account().devices, isSpare) > kManySpare)
    player.ask(calls::DeviceBreakMore{.rc_qualitys = {"0", "1"}});
}

}  // namespace game::weeks
