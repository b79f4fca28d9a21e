/*
 * Decides which entries a weapon can get, draws them, and puts them into its attributes. The row's
 * offers for a place are filtered by what the weapon already has, one of what is left is drawn
 * under a free name, and the result is added or takes the place of an older entry. Entries live in
 * the same map as the plain attributes and differ from them only by the "+" at the end of their
 * names, so the names have to stay unique and their order has to be kept.
 */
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
    // An offer without a readable row is left out; one without a second number keeps the limit 0.
    if (!eng::parseNumber(parts[0], offer.row)) continue;
    if (parts.size() > 1) eng::parseNumber(parts[1], offer.limit);
    offers.push_back(offer);
  }
  return offers;
}

/// Electric and thermal damage can only grow, and penetrate, where a weapon deals any: its last share of a
/// kind goes for another one as long as something depends on it.
bool canAct(const std::string& type, const NamedValues& attributes, const std::string& replaced) {
  for (const std::string kind : {"dianci", "reneng"}) {
    const auto isShare = [&](const std::string& raised) {
      return raised == kind + "Conver" || raised == kind + "AddTo";
    };
    const auto needsShare = [&](const std::string& raised) {
      return raised == kind + "Up" || raised == kind + "Penet";
    };
    // Plain attributes and entries both count here, since raisedBy() leaves plain names as they
    // are. The check for more than 0 matters because weapons carry names such as "dianciConver"
    // even when they have none of it.
    const auto staysSome = [&](const auto& isOne) {
      return std::ranges::any_of(attributes, [&](const auto& attribute) {
        return attribute.second > 0 && attribute.first != replaced && isOne(raisedBy(attribute.first));
      });
    };
    // Some share of this kind remains without the replaced entry, so nothing can lose its base.
    if (staysSome(isShare)) continue;
    if (needsShare(type)) return false;
    // With "dianciConver+" as the only share and a "dianciUp+" beside it, replacing the share by
    // "critP" is refused, while "dianciAddTo" may take its place.
    if (isShare(raisedBy(replaced)) && !isShare(type) && staysSome(needsShare)) return false;
  }
  return true;
}

/// A weapon has as many of a kind as it can; the one that goes makes room for its like.
bool B_EntryIsEnough(const std::string& type, int limit, const std::vector<std::string>& owned,
                     const std::string& replaced) {
  // With a limit of 2 and two "critP" entries a third is refused, but where one of them is
  // replaced, "critP" can come again.
  return limit > 0 && raisedBy(replaced) != type && std::ranges::count(owned, type, raisedBy) >= limit;
}

/// It has that skill already.
bool CheckSkillEntryIsEnouth(int skill, const NamedValues& attributes) {
  return std::ranges::any_of(attributes, [skill](const auto& attribute) {
    return isEntry(attribute.first) && raisedBy(attribute.first) == kSkillEntry &&
           eng::truncated(attribute.second) == skill;
  });
}

// Adds "+" until the name is free: beside "critP+" and "critP++" it gives "critP+++". A gap left
// by a removed entry is filled first, so the number of signs says nothing about age.
std::string freeName(const std::string& type, const NamedValues& attributes) {
  std::string name = type + "+";
  while (attributes.contains(name)) name += "+";
  return name;
}

}  // namespace

RefineNeed CheckItemNeed(int quality, int refineLevel) {
  // At refine levels 0, 1 and 2 legendary weapons take 2, 3 and 4 others, the rest 1, 1 and 2.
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

// The replaced entry is still among the attributes. The checks for limits and shares make
// allowance for it, but the one for skills doesn't, so a skill can't be replaced by itself.
std::vector<PossibleEntry> possibleEntries(const WeaponDataClass& weapon, int quality,
                                           const NamedValues& attributes, int place,
                                           const std::string& replaced,
                                           const WeaponEntryDataClassObject& entries) {
  const std::vector<std::string> owned = entriesOf(attributes);
  std::vector<PossibleEntry> possible;
  for (const Offer& offer : offersAt(weapon, place)) {
    const WeaponEntryDataClass& row = entries[offer.row];
    PossibleEntry entry{.type = std::string(eng::enumNames<WeaponEntry>()[std::size_t(row.type)])};
    if (B_EntryIsEnough(entry.type, offer.limit, owned, replaced)) continue;
    if (!canAct(entry.type, attributes, replaced)) continue;

    const std::vector<std::string> area = eng::split(row.areas[quality < kLegendary ? 3 : 4], '|');
    if (entry.type == kSkillEntry) {
      for (const std::string& text : area) {
        int skill = 0;
        const bool isSkill = eng::parseNumber(eng::oneLine(text), skill);
        if (isSkill && !CheckSkillEntryIsEnouth(skill, attributes)) entry.skills.push_back(skill);
      }
      // A skill entry with nothing left to choose from must not be drawn.
      if (entry.skills.empty()) continue;
    } else {
      // Only the two ends of the list matter; a single number is both lowest and highest.
      eng::parseNumber(eng::oneLine(area.front()), entry.lowest);
      eng::parseNumber(eng::oneLine(area.back()), entry.highest);
    }
    possible.push_back(entry);
  }
  return possible;
}

std::vector<PossibleEntry> possibleRefinings(const WeaponDataClass& weapon, int quality,
                                             const NamedValues& attributes, const EntryProposal& undecided,
                                             const WeaponEntryDataClassObject& entries) {
  const auto possibleWith = [&](const NamedValues& owned) {
    return possibleEntries(weapon, quality, owned, kRefinedPlace, "", entries);
  };
  NamedValues changed = attributes;
  // Without an undecided proposal its name is empty, nothing is replaced, and both lists come out
  // the same.
  replaceEntry(changed, undecided.replaces, {undecided.name, undecided.value});
  const std::vector<PossibleEntry> afterwards = possibleWith(changed);
  std::vector<PossibleEntry> possible;
  for (PossibleEntry entry : possibleWith(attributes)) {
    // If "critP" has a limit of 2, the weapon has one and the proposal would add another, "critP"
    // is missing from the second list and is dropped.
    const auto same = std::ranges::find(afterwards, entry.type, &PossibleEntry::type);
    if (same == afterwards.end()) continue;
    std::erase_if(entry.skills, [&](int skill) { return std::ranges::count(same->skills, skill) == 0; });
    if (entry.type != kSkillEntry || !entry.skills.empty()) possible.push_back(std::move(entry));
  }
  return possible;
}

float entryStrength(const PossibleEntry& entry, float value) {
  // Skills have 0 for both ends, so this also keeps them from a division by 0. In a range from 10
  // to 30, the value 25 gives 0.75.
  if (entry.highest <= entry.lowest) return 1;
  return eng::roundTo(std::clamp((value - entry.lowest) / (entry.highest - entry.lowest), 0.f, 1.f), 3);
}

NewEntry drawEntry(const std::vector<PossibleEntry>& possible, const NamedValues& attributes,
                   eng::Random& chance) {
  if (possible.empty()) return {};
  // The kind is drawn first and the skill afterwards, so a long list of skills doesn't make a
  // skill entry more likely.
  const PossibleEntry& entry = possible[std::size_t(chance.whole(0, int(possible.size())))];
  const std::string name = freeName(entry.type, attributes);
  if (!entry.skills.empty()) {
    return {name, float(entry.skills[std::size_t(chance.whole(0, int(entry.skills.size())))])};
  }
  // Whole amounts of damage or health, whole percent of shares
  const float value = chance.between(entry.lowest, entry.highest);
  // The upper end of the range decides, not the value drawn, so all draws from one range are
  // rounded alike.
  return {name, eng::roundTo(value, entry.highest < 1 ? 2 : 0)};
}

bool doublesSkill(const NamedValues& attributes, const EntryProposal& proposal) {
  NamedValues others = attributes;
  // The entry that would go doesn't count as a double.
  others.erase(proposal.replaces);
  return raisedBy(proposal.name) == kSkillEntry &&
         CheckSkillEntryIsEnouth(eng::truncated(proposal.value), others);
}

void replaceEntry(NamedValues& attributes, const std::string& old, const NewEntry& entry) {
  if (!attributes.contains(old) || entry.name.empty()) return;
  // Another entry may have got its name since it was drawn
  const bool isTaken = attributes.contains(entry.name);
  const std::string newName = isTaken ? freeName(raisedBy(entry.name), attributes) : entry.name;
  // Built anew, because erasing and adding would move the entry to the end, and its position
  // decides what it can become.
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
  // Quality 4 gives three entries, at places 0 to 2; qualities 0 and 1 give none. Each is stored
  // before the next draw, so that limits and skills take it into account.
  for (int place = 0; place < quality - 1; ++place) {
    const NewEntry entry =
        drawEntry(possibleEntries(weapon, quality, attributes, place, {}, entries), attributes, chance);
    if (!entry.name.empty()) attributes[entry.name] = entry.value;
  }
  // Comes after the drawn entries and so leaves their places as they are. freeName() keeps it from
  // overwriting a drawn skill.
  if (weapon.triggers[0] > 0) attributes[freeName(kSkillEntry, attributes)] = float(weapon.triggers[0]);
  return attributes;
}

bool canBeRefined(int quality, int level, int refined) {
  return quality >= kEpic && level < kHighestWeaponLevel && refined < kHighestRefineLevel;
}

}  // namespace game
