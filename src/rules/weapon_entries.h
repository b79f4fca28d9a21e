// Entries: what a weapon has beside the attributes of its row. They are known by what they raise and one "+"
// or more, "critP++"; the value of a "skill+" is a row of the weapon skills.
#pragma once

#include <string>
#include <vector>

#include "data/account/belongings.h"
#include "data/records/weapons.h"
#include "engine/base/random.h"
#include "rules/named_values.h"

namespace game {

inline constexpr int kHighestRefineLevel = 3;
/// Epic weapons and finer ones, until they have reached their highest level.
bool canBeRefined(int quality, int level, int refined);
inline constexpr int kRewriteGold = 300, kRewriteInk = 10;  ///< for the proposal of another entry

struct RefineNeed {
  int _needItem1Count;  ///< gold
  int _needSameQ;       ///< weapons of the same quality
};
/// What the next refining takes.
RefineNeed CheckItemNeed(int quality, int refineLevel);

/// "critP" for "critP++".
std::string raisedBy(const std::string& entry);
bool isEntry(const std::string& attribute);
/// The entries of a weapon in their order, which decides what each can become.
std::vector<std::string> entriesOf(const NamedValues& attributes);

struct PossibleEntry {
  std::string type;
  float lowest = 0, highest = 0;
  std::vector<int> skills;  ///< any of these, for "skill"
};
/// What can come as a weapon's entry at a place. `replaced` is the entry that would go; empty for none.
std::vector<PossibleEntry> possibleEntries(const WeaponDataClass& weapon, int quality,
                                           const NamedValues& attributes, int place,
                                           const std::string& replaced,
                                           const WeaponEntryDataClassObject& entries);
/// The place whose entries a refining draws on.
inline constexpr int kRefinedPlace = 3;
/// What a refining can bring: all of it is possible whether the undecided proposal is taken or not.
std::vector<PossibleEntry> possibleRefinings(const WeaponDataClass& weapon, int quality,
                                             const NamedValues& attributes, const EntryProposal& undecided,
                                             const WeaponEntryDataClassObject& entries);
/// How far a value is from the lowest to the highest, 0 to 1. Skills are always 1.
float entryStrength(const PossibleEntry& entry, float value);

struct NewEntry {
  std::string name;  ///< free in the weapon; empty when nothing is possible
  float value = 0;
};
NewEntry drawEntry(const std::vector<PossibleEntry>& possible, const NamedValues& attributes,
                   eng::Random& chance);
/// A skill that the weapon has got elsewhere since it was proposed. Refining no longer brings it.
bool doublesSkill(const NamedValues& attributes, const EntryProposal& proposal);
/// Puts an entry where another one was. Nothing changes when the weapon lacks that one.
void replaceEntry(NamedValues& attributes, const std::string& old, const NewEntry& entry);

/// A new weapon of a row with its entries and its own skill.
NamedValues attributesOfNewWeapon(const WeaponDataClass& weapon, int quality,
                                  const WeaponEntryDataClassObject& entries, eng::Random& chance);

}  // namespace game
