// Things that the player doesn't need become others.
#include "rules/dismantling.h"

#include <algorithm>

#include "backend/calls/forge.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "rules/item_rows.h"
#include "rules/talents.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/using_up.h"

namespace game {

namespace {

/// A core's row can have more behind a "=".
int numberAt(const std::string& key, std::size_t part) {
  // For "7=2|3" part 0 is 7, because stoi stops at the "=", and part 1 is 3. A key without that
  // part throws.
  return std::stoi(split(key, '|').at(part));
}

/// Whether a key's quality is one of those that the player chose.
bool isChosen(const std::string& key, const CloudList& qualities) {
  // Qualities are compared as text, so quality 3 matches "3" but not "03".
  return std::ranges::count(qualities, std::to_string(numberAt(key, 1))) > 0;
}

int levelOf(const OrderedMap<std::string, float>& attributes) {
  return truncated(attributes.at("level"));
}

/// The keys of whatever `breaks` returns true for.
template <class Owned, class Breaks>
std::vector<std::string> keysOf(const OrderedMap<std::string, Owned>& all, const Breaks& breaks) {
  // The keys are copied out first, so that callers can use the things up without changing the map
  // that is being walked.
  std::vector<std::string> keys;
  for (const auto& [key, owned] : all) {
    if (breaks(key, owned)) keys.push_back(key);
  }
  return keys;
}

}  // namespace

CLOUD_FUNCTION(DeviceSynthetic) {
  const std::string* const keys[] = {&call.rc_dKey1, &call.rc_dKey2, &call.rc_dKey3, &call.rc_dKey4,
                                     &call.rc_dKey5};
  // The first device sets the quality that the other four must share.
  const int quality = numberAt(*keys[0], 1);
  for (const std::string* const key : keys) {
    const OwnedDevice device = useUpDevice(account, *key);  // which refuses a key that comes twice
    // Only devices that were never raised above level 1 can be merged, so no levels are lost in
    // the new one.
    if (levelOf(device.attributes) > 1) refuse("L_tip_dvnotsyn");
    if (numberAt(*key, 1) != quality) refuse("L_tip_qualityno");
  }
  return {.devices = {addDevice(account, mergedQuality(quality))}};
}

CLOUD_FUNCTION(WeaponBreakMore) {
  const auto breaks = [&](const std::string& key, const OwnedWeapon& weapon) {
    // Weapons that are locked, carried by a hero or not plain stay, even if their quality was
    // chosen.
    return isChosen(key, call.rc_qualitys) && !weapon.isLocked && weapon.hero.empty() &&
           isPlainWeapon(weapon.attributes);
  };
  calls::BrokenUp broken;
  for (const std::string& key : keysOf(account.weapons, breaks)) {
    useUpWeapon(account, key);
    ++broken.count;
    // Scrap depends on the quality alone and is summed here, to be given once after the loop.
    broken.items[kScrap] += scrapOf(numberAt(key, 1));
  }
  give(account, broken.items);
  return broken;
}

CLOUD_FUNCTION(DeviceBreakMore) {
  const auto breaks = [&](const std::string& key, const OwnedDevice& device) {
    return isChosen(key, call.rc_qualitys) && !device.isLocked && !device.isFitted;
  };
  calls::BrokenUp broken;
  for (const std::string& key : keysOf(account.devices, breaks)) {
    // The device is kept as a copy of what was used up, because its level still counts for the oil
    // when it has left the account.
    const OwnedDevice device = useUpDevice(account, key);
    ++broken.count;
    broken.items[kDeviceOil] += oilOf(numberAt(key, 1), levelOf(device.attributes));
  }
  give(account, broken.items);
  return broken;
}

CLOUD_FUNCTION(TalentBreakMore) {
  // A negative number means the cores of any talent, otherwise only those of that row.
  const int onlyTalent = numberIn(call.rc_talentLine);
  calls::BrokenUp broken;
  for (auto& [key, cores] : account.talentBooks) {
    const int talent = numberAt(key, 0);
    // Entries stay behind with a count of 0 once they are broken up, so the count has to be
    // checked or they would match again.
    const bool breaks = isChosen(key, call.rc_qualitys) && !cores.isLocked && cores.count > 0 &&
                        (onlyTalent < 0 || talent == onlyTalent);
    if (!breaks) continue;
    broken.count += cores.count;
    // Three cores of one quality give three times its experience. Different qualities of one
    // talent add up in the same entry.
    broken.talentPieces[talent] += cores.count * BreakTalentGetEXP(numberAt(key, 1));
    cores.count = 0;  // it still knows whether the player locked it
  }
  for (const auto& [talent, pieces] : broken.talentPieces) account.talents[talent].experience += pieces;
  return broken;
}

}  // namespace game
