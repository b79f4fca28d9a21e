/*
 * Turns what a player owns into tables of sums by row, kind or name, which a unit's sources hold
 * for later lookups. The functions don't call each other and leave their inputs unchanged, so they
 * can run in any order. Values that belong to the same row or kind usually add up, with the
 * strongest talent cores as the exception.
 */
#include "rules/unit_sources.h"

#include <algorithm>

#include "engine/base/value_in.h"
#include "rules/key_lists.h"

namespace game {

namespace {

constexpr int kSecondDeviceEffect = 15;  // level

/// Of these, only a hero's strongest core counts.
bool TalentOnlyOne(int talent) {
  return talent >= 37 && talent <= 45;
}

/// One value for all qualities, or one for each.
float forQuality(const std::string& cell, int quality) {
  // A single number serves all qualities. Otherwise the quality is the index, and at() throws when
  // the list is too short for it.
  const std::vector<float> values = KeyLists::StringToFloatList(cell);
  return values.size() == 1 ? values[0] : values.at(std::size_t(quality));
}

/// The row of a core's key.
int talentOf(const std::string& core) {
  return std::stoi(KeyLists::StringEqualToStringList(core).at(0));
}

}  // namespace

float UnitSources::valueOf(EffectID id) const {
  // Noted before the lookup, so that effects the unit doesn't have are recorded too.
  if (asked) asked->push_back(id);
  const RowValues& values = id.source == EffectID::Talent   ? talents
                            : id.source == EffectID::Device ? devices
                                                            : geniuses;
  return valueIn(values, id.number);
}

RowValues AWGetTalentDic(const CoreQualities& cores, const TalentLevels& levels,
                         const TalentDataClassObject& talents) {
  RowValues sums;
  for (const auto& [key, quality] : cores) {
    const int row = talentOf(key);
    // Level 1 is the plain _att, so a talent at level 3 gets _oneLvAtt twice.
    const float growths = float(valueIn(levels, row, 1) - 1);
    const TalentDataClass& talent = talents[row];
    const float value = forQuality(talent._att, quality) + forQuality(talent._oneLvAtt, quality) * growths;
    // A new sum starts at 0. Two cores worth 5 and 8 give 8 for rows 37 to 45, and 13 for other
    // rows.
    float& sum = sums[row];
    sum = TalentOnlyOne(row) ? std::max(sum, value) : sum + value;
  }
  return sums;
}

NamedValues SetWeaEntry(const NamedValues& weapon) {
  NamedValues sums = weapon;
  // Reads the original while the copy changes. Entries also stay under their own names, so a
  // second pass over the result would add them again.
  for (const auto& [key, value] : weapon) {
    std::string raised = key;
    std::erase(raised, '+');
    // The value of a skill is a row number, so adding it to anything would be meaningless.
    if (raised != key && raised != "skill") sums[raised] += value;
  }
  return sums;
}

RowValues AWGetDeviceDic(const OrderedMap<int, std::string>& slots,
                         const OrderedMap<std::string, NamedValues>& attributes,
                         const DeviceDataClassObject& devices) {
  RowValues sums;
  for (const auto& [slot, text] : slots) {
    const std::vector<std::string> parts = KeyLists::StringEqualToStringList(text);
    const NamedValues* device = parts.size() < 2 ? nullptr : attributes.find(parts[1]);
    if (!device) continue;  // "null" and "freez" among them
    const DeviceDataClass& row = devices[KeyLists::StringToIntList(parts[1]).at(0)];
    sums[row._type1] += device->at("_float1");
    const float* level = device->find("level");
    const float* second = device->find("_float2");
    if (row._type2 > 0 && second && level && *level >= kSecondDeviceEffect) sums[row._type2] += *second;
  }
  return sums;
}

std::array<float, kRuneAttributes> runeValues(const NamedValues& page,
                                              const std::vector<std::string>& names) {
  constexpr std::size_t kHitPoints = 10;
  std::array<float, kRuneAttributes> values{};
  if (!page.contains(names.at(kHitPoints))) return values;
  for (std::size_t i = 0; i < values.size(); ++i) {
    if (const float* value = page.find(names.at(i))) values[i] = *value;
  }
  return values;
}

RowValues geniusValues(const std::vector<int>& learnt, const GeniusDataClassObject& geniuses) {
  RowValues values;
  for (int row = 0; row < geniuses.Count(); ++row) values[row] = 0;
  // Assigned, not added: a genius that is listed twice counts once.
  for (const int row : learnt) values[row] = geniuses[row]._float;
  return values;
}

}  // namespace game
