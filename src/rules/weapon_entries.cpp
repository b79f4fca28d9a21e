#include "rules/weapon_entries.h"

#include <algorithm>

#include "data/records/qualities.h"
#include "engine/base/numbers.h"
#include "engine/base/text.h"
#include "engine/content/enum_names.h"
#include "rules/weapon_attributes.h"
#include "rules/weapon_levels.h"

namespace game {

namespace {

constexpr char kSkillEntry[] = "skill";

/// "7_2": a row of the entries, and how many of its kind a weapon can have. 0: no limit.
struct Offer {
  int row = 0, limit = 0;
};

std::vector<Offer> offersAt(const WeaponDataClass& weapon, int place) {
  // Beginners' weapons have no list for high places
  const bool isHigh = place >= kRefinedPlace && !weapon.entrysHigh.empty();
  std::vector<Offer> offers;
  for (const std::string& code : eng::split(isHigh ? weapon.entrysHigh : weapon.entrys, '|')) {
    const std::vector<std::string> parts = eng::split(code, '_');
    Offer offer;
    if (!eng::parseNumber(parts[0], offer.row)) continue;
    if (parts.size() > 1) eng::parseNumber(parts[1], offer.limit);
    offers.push_back(offer);
  }
  return offers;
}

/// Electric and thermal damage can only grow, and penetrate, where a weapon deals any.
bool canAct(const std::string& type, const NamedValues& attributes, const std::string& replaced) {
  for (const std::string kind : {"dianci", "reneng"}) {
    if (type != kind + "Up" && type != kind + "Penet") continue;
    return std::ranges::any_of(attributes, [&](const auto& attribute) {
      const std::string raised = raisedBy(attribute.first);
      return attribute.second > 0 && attribute.first != replaced &&
             (raised == kind + "Conver" || raised == kind + "AddTo");
    });
  }
  return true;
}

std::string freeName(const std::string& type, const NamedValues& attributes) {
  std::string name = type + "+";
  while (attributes.contains(name)) name += "+";
  return name;
}

}  // namespace

RefineNeed refineNeed(int quality, int refineLevel) {
  if (quality >= kLegendary) return {2000, 2 + refineLevel};
  return {500, refineLevel < 2 ? 1 : 2};
}

std::string raisedBy(const std::string& entry) {
  std::string name = entry;
  std::erase(name, '+');
  return name;
}

bool isEntry(const std::string& attribute) {
  return attribute.ends_with('+');
}

std::vector<std::string> entriesOf(const NamedValues& attributes) {
  std::vector<std::string> entries;
  for (const auto& [name, value] : attributes) {
    if (isEntry(name)) entries.push_back(name);
  }
  return entries;
}

std::vector<PossibleEntry> possibleEntries(const WeaponDataClass& weapon, int quality,
                                           const NamedValues& attributes, int place,
                                           const std::string& replaced,
                                           const WeaponEntryDataClassObject& entries) {
  const std::vector<std::string> owned = entriesOf(attributes);
  std::vector<PossibleEntry> possible;
  for (const Offer& offer : offersAt(weapon, place)) {
    const WeaponEntryDataClass& row = entries[offer.row];
    PossibleEntry entry{.type = std::string(eng::enumNames<WeaponEntry>()[std::size_t(row.type)])};
    const auto count =
        std::ranges::count_if(owned, [&](const std::string& name) { return raisedBy(name) == entry.type; });
    const bool isFull = offer.limit > 0 && count >= offer.limit;
    if (isFull && raisedBy(replaced) != entry.type) continue;
    if (!canAct(entry.type, attributes, replaced)) continue;

    const std::vector<std::string> area = eng::split(row.areas[quality < kLegendary ? 3 : 4], '|');
    if (entry.type == kSkillEntry) {
      for (const std::string& text : area) {
        int skill = 0;
        const bool isOwned =
            !eng::parseNumber(text, skill) || std::ranges::any_of(owned, [&](const auto& name) {
              return raisedBy(name) == kSkillEntry && eng::truncated(attributes.at(name)) == skill;
            });
        if (!isOwned) entry.skills.push_back(skill);
      }
      if (entry.skills.empty()) continue;
    } else {
      eng::parseNumber(area.front(), entry.lowest);
      eng::parseNumber(area.back(), entry.highest);
    }
    possible.push_back(entry);
  }
  return possible;
}

float entryStrength(const PossibleEntry& entry, float value) {
  if (entry.highest <= entry.lowest) return 1;
  return eng::roundTo(std::clamp((value - entry.lowest) / (entry.highest - entry.lowest), 0.f, 1.f), 3);
}

NewEntry drawEntry(const std::vector<PossibleEntry>& possible, const NamedValues& attributes,
                   eng::Random& chance) {
  if (possible.empty()) return {};
  const PossibleEntry& entry = possible[std::size_t(chance.whole(0, int(possible.size())))];
  const std::string name = freeName(entry.type, attributes);
  if (!entry.skills.empty()) {
    return {name, float(entry.skills[std::size_t(chance.whole(0, int(entry.skills.size())))])};
  }
  // Whole amounts of damage or health, whole percent of shares
  const float value = chance.between(entry.lowest, entry.highest);
  return {name, eng::roundTo(value, entry.highest < 1 ? 2 : 0)};
}

void replaceEntry(NamedValues& attributes, const std::string& old, const NewEntry& entry) {
  if (!attributes.contains(old) || entry.name.empty()) return;
  // Another entry may have got its name since it was drawn
  const bool isTaken = attributes.contains(entry.name);
  const std::string newName = isTaken ? freeName(raisedBy(entry.name), attributes) : entry.name;
  NamedValues changed;
  for (const auto& [name, value] : attributes) {
    if (name != old) {
      changed[name] = value;
    } else {
      changed[newName] = entry.value;
    }
  }
  attributes = changed;
}

NamedValues attributesOfNewWeapon(const WeaponDataClass& weapon, int quality,
                                  const WeaponEntryDataClassObject& entries, eng::Random& chance) {
  NamedValues attributes = newWeaponAttributes(weapon, quality);
  for (int place = 0; place < quality - 1; ++place) {
    const NewEntry entry =
        drawEntry(possibleEntries(weapon, quality, attributes, place, {}, entries), attributes, chance);
    if (!entry.name.empty()) attributes[entry.name] = entry.value;
  }
  if (weapon.triggers[0] > 0) attributes[freeName(kSkillEntry, attributes)] = float(weapon.triggers[0]);
  return attributes;
}

bool canBeRefined(int quality, int level, int refined) {
  return quality >= kEpic && level < kHighestWeaponLevel && refined < kHighestRefineLevel;
}

}  // namespace game
