/*
 * Answers yes-or-no questions about what the player could do next to grow stronger: raise, arm or
 * change a hero, fill slots, buy a position, recruit or fight. The functions only read the shared
 * state objects and the tables and change nothing, so they can be asked in any order. Those about
 * one hero take his key; the ones about "somebody" run them over inTeamList and give false for an
 * empty team.
 */
#include "lobby/ways_to_grow.h"

#include <algorithm>
#include <ranges>

#include "content/bundle_manager.h"
#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/store_state.h"
#include "data/state/talents_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "engine/base/value_in.h"
#include "features/bag/ui_bag.h"
#include "features/harbour/ui_level_chall_point.h"
#include "features/talents/core_icon.h"
#include "features/talents/talent_texts.h"
#include "rules/class_changes.h"
#include "rules/device_levels.h"
#include "rules/general_rows.h"
#include "rules/geniuses.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/positions.h"
#include "rules/talents.h"
#include "rules/unit_assembly.h"
#include "rules/weapon_levels.h"
#include "ui/key_strings.h"

namespace game {

namespace {

constexpr int kOpensHarbour = 1, kOpensChallenge = 10;  ///< levels of the story, as their locks say

// Story levels are keyed with "1|" in front: level 10 is looked up as "1|10".
bool hasWon(int storyLevel) {
  return LevelsState::me->dic_levelOpen.contains("1|" + std::to_string(storyLevel));
}

// A position counts as free when it costs nothing and the selected team has no known hero there:
// an entry that isn't a key in dic_ChKey_TankLine is treated like none. The position must exist in
// both maps.
bool isFree(int position) {
  const RosterState& roster = *RosterState::me;
  const std::string* const hero = roster.dic_ChPoint_teamIDOrChKey.at(position).find(roster._selectTeamID);
  return roster.dic_ChPoint_Price.at(position) == 0 && (!hero || !roster.dic_ChKey_TankLine.contains(*hero));
}

// Tries the positions from 0 to kPositions - 1 and stops at the first that fits.
template <class Fits>
bool anyPosition(const Fits& fits) {
  return std::ranges::any_of(std::views::iota(0, kPositions), fits);
}

/// `fits` gets the slot's text, "shape=device".
template <class Fits>
bool anyDeviceSlot(const std::string& hero, const Fits& fits) {
  // Goes from the hero to his weapon and from there to its slots; if either is missing the answer
  // is false.
  const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(hero);
  const auto* const slots = weapon ? WeaponsState::me->dic_WeaKey_SlotID_DevKey.find(*weapon) : nullptr;
  return slots && std::ranges::any_of(*slots, [&](const auto& slot) { return fits(slot.second); });
}

/// `fits` gets what a step that the hero could take next costs.
template <class Fits>
bool anyClassChange(const std::string& hero, const Fits& fits) {
  const TableRef<TansferNeedDataClass> needs = BundleManager::me->GetTansferNeedData();
  const TankDataClass& row = (*Tables::me->dataTankM)[KeyStrings::GetTankLine(hero)];
  const std::string now = valueIn(RosterState::me->dic_ChKey_tansfer, hero);
  // The cost is worked out only for a step that comes next and brings a skill in this hero's row.
  return std::ranges::any_of(kTransferPaths, [&](const std::string& step) {
    return isNextStep(now, step) && skillOfStep(row, step) > 0 && fits(costOfStep(*needs, row._idJob, step));
  });
}

// Needs a weapon that has an entry in dic_WeaKey_Att with a "level" in it.
int levelOf(const std::string& weapon) {
  return truncated(WeaponsState::me->dic_WeaKey_Att.at(weapon).at("level"));
}

/// What a hero who grew so far deals in a second once the weapon has the level.
float damageWith(const HeroGrowth& growth, const std::string& weapon, int level) {
  // A copy, so that raising it to the level in question leaves the player's real weapon as it is.
  AttributeMap raised = WeaponsState::me->dic_WeaKey_Att.at(weapon);
  LevelUpAndToAttData(raised, level);
  const AttributeMap all = SetWeaEntry(raised);
  // The stronger of the two kinds of damage counts, each with the hero's own growth added; they
  // aren't summed.
  const float damage =
      std::max(valueIn(all, "damageWL") + growth.damageWL, valueIn(all, "damageYS") + growth.damageYS);
  const int type = (*Tables::me->dataWeaponM)[KeyLists::StringToIntList(weapon).at(0)].typeID;
  return damage / GetRateTime(type, valueIn(all, "ratetime"), valueIn(all, "ratetimeP"));
}

}  // namespace

// Judges the next level, not the present one: a hero at 9 is tested for 10. That level may equal
// the highest one, and equal the team's level plus kAboveTeamLevel, but not pass either, and the
// experience held must cover base and step together.
bool canBeRaised(const std::string& hero) {
  if (!LevelsState::me->dic_levelOpen.contains(kClearedToRaise)) return false;
  const int next = RosterState::me->dic_ChKey_Level.at(hero) + 1;
  return next <= int((*Tables::me->dataMyM)[kHighestHeroLevel]._count) &&
         next <= teamLevel(RosterState::me->dic_ChPoint_Level) + kAboveTeamLevel &&
         GetBaseExp(next) + GetOneUpExp(next) <= owned(kExperience);
}

// A hero without an entry carries nothing, so he has a free slot as soon as talentSlots gives at
// least 1. With 3 slots, 2 carried talents leave room and 3 don't. His key must hold at least two
// numbers.
bool hasFreeTalentSlot(const std::string& hero) {
  const std::vector<int> numbers = KeyLists::StringToIntList(hero);
  const auto* const carried = TalentsState::me->dic_ChKey_TalentID_QualityID.find(hero);
  return (carried ? int(carried->size()) : 0) < talentSlots(numbers.at(1), numbers.at(0));
}

// Both limits are exclusive: a core that has reached kFinestCore, or whose talent has reached
// kCoreLimit, can't be improved.
bool canBeImproved(int talent, int quality) {
  return quality < kFinestCore && talentLevel(talent) < kCoreLimit;
}

bool hasCoreToImprove(const std::string& hero) {
  const auto* const carried = TalentsState::me->dic_ChKey_TalentID_QualityID.find(hero);
  return carried && std::ranges::any_of(*carried, [](const auto& core) {
           return canBeImproved(std::stoi(core.first), core.second);
         });
}

bool canGetATalent(const std::string& hero) {
  if (!hasFreeTalentSlot(hero)) return false;
  // Used for a hero who has no entry yet, so that carriesTalent can be asked in the same way.
  const OrderedMap<std::string, int> none;
  const auto* const carried = TalentsState::me->dic_ChKey_TalentID_QualityID.find(hero);
  // A core counts if at least one is held, its quality is not below kPlainestCore, and the hero
  // doesn't carry that talent already.
  return std::ranges::any_of(TalentsState::me->dic_HaveTalentBook, [&](const auto& core) {
    return core.second > 0 && GetTalentQuality(core.first) >= kPlainestCore &&
           !carriesTalent(carried ? *carried : none, std::stoi(core.first));
  });
}

// The slots come with the weapon's level, so a hero without a weapon has none.
bool hasDeviceSlot(const std::string& hero) {
  const std::string* const weapon = RosterState::me->dic_chKey_WeaKey.find(hero);
  return weapon && weaponSlots(levelOf(*weapon)) > 0;
}

// An empty slot is written with "null" after the equals sign.
bool hasFreeDeviceSlot(const std::string& hero) {
  return anyDeviceSlot(hero, [](const std::string& slot) { return slot.ends_with("=null"); });
}

// A key without attributes gives false, which also covers the "null" of an empty slot as long as
// no device bears that key.
bool deviceCanRise(const std::string& device) {
  const AttributeMap* const attributes = WeaponsState::me->dic_DevKey_Att.find(device);
  return attributes && attributes->at("level") < kHighestDeviceLevel;
}

bool hasDeviceToRaise(const std::string& hero) {
  // Cuts off everything up to the equals sign: "a=b" is looked up as "b".
  return anyDeviceSlot(
      hero, [](const std::string& slot) { return deviceCanRise(slot.substr(slot.find('=') + 1)); });
}

// Every item of one step's cost must be held in full; holding exactly the amount is enough. A step
// that costs nothing passes.
bool canChangeClass(const std::string& hero) {
  return anyClassChange(hero, [](const OrderedMap<int, int>& cost) {
    return std::ranges::all_of(cost, [](const auto& need) { return owned(need.first) >= need.second; });
  });
}

// Asks whether the item is part of a possible step's cost, however much of it is held.
bool needsToChangeClass(const std::string& hero, int item) {
  return anyClassChange(hero, [item](const OrderedMap<int, int>& cost) { return cost.contains(item); });
}

// Looks in the bag for a weapon of higher quality that the hero can carry and that deals at least
// as much damage as his own. Without a carried weapon there is nothing to compare with, and the
// answer is false.
bool hasFinerWeapon(const std::string& hero) {
  const std::string* const carried = RosterState::me->dic_chKey_WeaKey.find(hero);
  if (!carried) return false;
  const int quality = KeyLists::qualityOf(*carried);
  const TankDataClass& row = (*Tables::me->dataTankM)[KeyStrings::GetTankLine(hero)];
  const std::vector<int> types = KeyLists::StringToIntList(row.weaTypeID);
  // The hero's growth is worked out once and used for both weapons, so only the weapons make the
  // difference.
  const HeroGrowth growth =
      RosterState::me->AWGetLevelUpAtt(row, valueIn(RosterState::me->dic_ChKey_Level, hero, 1));
  return std::ranges::any_of(WeaponsState::me->list_BagHaveWeapons, [&](const std::string& key) {
    const std::vector<int> weapon = KeyLists::StringToIntList(key);
    const int type = (*Tables::me->dataWeaponM)[weapon.at(0)].typeID;
    if (weapon.at(1) <= quality || std::ranges::count(types, type) == 0) return false;
    // Both are compared at the higher of their two levels. A finer weapon at level 5 against a
    // carried one at 30 is judged as if it were at 30 too, so its low level doesn't rule it out.
    const int level = std::max(levelOf(key), levelOf(*carried));
    return damageWith(growth, key, level) >= damageWith(growth, *carried, level);
  });
}

bool canRaiseSomebody() {
  return std::ranges::any_of(RosterState::me->inTeamList, canBeRaised);
}

bool canArmSomebody() {
  return std::ranges::any_of(RosterState::me->inTeamList, hasFinerWeapon);
}

bool canChangeSomebody() {
  return std::ranges::any_of(RosterState::me->inTeamList, canChangeClass);
}

// Needs both a hero who waits in the bag and a position that isFree accepts.
bool aHeroCouldJoin() {
  return !RosterState::me->inBagChList.empty() && anyPosition(isFree);
}

// Positions with price 0 are left to aHeroCouldJoin. A priced one counts once its story level is
// won and the gold covers the price, and only while a hero waits to fill it.
bool aPositionIsWorthItsPrice() {
  return !RosterState::me->inBagChList.empty() && anyPosition([](int position) {
    const int price = RosterState::me->dic_ChPoint_Price.at(position);
    return price > 0 && hasWon(positionOffer(position).storyLevel) && owned(kGold) >= price;
  });
}

// Each learned entry uses up one point: with 4 points from the level and 3 entries, one is left.
bool hasLeadershipPoint() {
  const auto learned = int(TalentsState::me->list_AddedGeniusLine.size());
  return GetAllPoint(LevelsState::me->_userLevel) > learned;
}

bool hasBoxes() {
  return UI_Bag::boxesHeld() > 0;
}

bool canGiveATalent() {
  return std::ranges::any_of(RosterState::me->inTeamList, canGetATalent);
}

bool hasCoreKey() {
  return owned(kCoreKeys) > 0;
}

bool hasSpareArms() {
  return hasTrainingArms() || !WeaponsState::me->list_BagHaveWeapons.empty();
}

// The id is compared with the table's size before it is used as an index, so an item beyond the
// table is passed over.
bool hasTrainingArms() {
  return std::ranges::any_of(ItemsState::me->dic_HaveItems, [](const auto& item) {
    const auto& items = *Tables::me->dataItemM;
    return item.second > 0 && item.first < items.Count() && items[item.first].type == ItemType::weaponDog;
  });
}

// One piece of an offer's item is enough here; the amount that the offer asks for isn't looked at.
bool canRecruit() {
  return std::ranges::any_of(StoreState::me->dic_heroStoreLine_NeedItem,
                             [](const auto& offer) { return owned(offer.second) > 0; });
}

bool hasHarbour() {
  return hasWon(kOpensHarbour);
}

// The won level opens it for good, but tries must remain and the day must be right as well.
bool canTryChallenge() {
  return hasWon(kOpensChallenge) && LevelsState::me->hasChallData.remainCount > 0 &&
         UI_LevelChallPoint::IsOpenToday();
}

}  // namespace game
