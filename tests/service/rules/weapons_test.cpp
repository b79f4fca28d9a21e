/*
 * Covers the life of weapons and devices: levels and what feeding costs, the entries a weapon may
 * draw, refining, and the oil that goes into devices and comes back. The entry tests share a small
 * table of three kinds and one weapon that says how often each may occur. possibleEntries lists
 * what may come, drawEntry picks from that list and replaceEntry puts the pick in place.
 */
#include <gtest/gtest.h>

#include "rules/device_levels.h"
#include "rules/dismantling.h"
#include "rules/weapon_entries.h"
#include "rules/weapon_levels.h"

namespace game {
namespace {

TEST(WeaponLevels, FedWeaponsBringMostOfWhatIsInThem) {
  const int fed = GetWeaGiveExp({.quality = 2});
  EXPECT_EQ(fed, 120);
  const Feeding feeding = feedWeapon({.quality = 2}, fed);
  // Gold is 1.5 times the experience used. Of the 120, 70 go into level 2 and 50 stay for the next
  // one.
  EXPECT_EQ(feeding.gold, 180);
  EXPECT_EQ(feeding.after.level, 2);
  EXPECT_EQ(feeding.after.heapExp, 50);
  EXPECT_EQ(WeaLevelUpNeedExp(2, 3), 120);

  struct Fodder {
    int quality, level, experience;
  };
  constexpr Fodder kItems[] = {{0, 3, 60},     {1, 6, 460},    {2, 10, 2784},
                               {2, 15, 10064}, {3, 20, 43880}, {4, 25, 132960}};
  for (const auto& [quality, level, experience] : kItems) {
    EXPECT_EQ(GetWeaGiveExp({.quality = quality, .level = level}), experience) << level;
  }
}

TEST(WeaponLevels, WhatIsTooMuchCostsNoGold) {
  // All the experience a weapon of the highest level holds is just what a new one needs to get
  // there. The 1000 on top stay in the heap and cost nothing.
  const int toTheTop = NowWeaponHeapAllExp({.quality = 0, .level = kHighestWeaponLevel});
  const Feeding feeding = feedWeapon({.quality = 0}, toTheTop + 1000);
  EXPECT_EQ(feeding.after.level, kHighestWeaponLevel);
  EXPECT_EQ(feeding.after.heapExp, 1000);
  EXPECT_EQ(feeding.gold, int(float(toTheTop) * 1.5f));
}

TEST(WeaponLevels, StrengthLeapsWithEverySlot) {
  // Early levels add 2 each, up to 116 at level 9, but level 10 adds 10 as it opens a slot.
  constexpr std::pair<int, float> kDamage[] = {{2, 102},      {9, 116},     {10, 126},
                                               {11, 127.97f}, {20, 163.4f}, {30, 219.8f}};
  for (const auto& [level, damage] : kDamage) {
    // The copy is taken before either is raised. Raising in one go and step by step must end in
    // exactly equal values, or a weapon's strength would depend on how it was fed.
    NamedValues atOnce{{"damageWL", 100}, {"critP+", 0.05f}, {"range", 6}, {"level", 1}}, inSteps = atOnce;
    LevelUpAndToAttData(atOnce, level);
    for (int next = 2; next <= level; ++next) LevelUpAndToAttData(inSteps, next);
    EXPECT_NEAR(atOnce.at("damageWL"), damage, 0.05f) << level;
    EXPECT_EQ(atOnce, inSteps);
    // Entries, marked by a plus, and the range don't grow with the level.
    EXPECT_EQ(atOnce.at("critP+"), 0.05f);
    EXPECT_EQ(atOnce.at("range"), 6);
    EXPECT_EQ(atOnce.at("level"), level);
    EXPECT_EQ(weaponSlots(level), level / 10);
  }
}

class WeaponEntries : public testing::Test {
 protected:
  WeaponEntries() {
    entries.Table.Rows.resize(3);
    // Areas are picked by place in the array, the last one for quality 4. For damage and critP
    // they are a range to draw from, for skills a list of numbers.
    entries.Table.Rows[0] = {.type = WeaponEntry::damageWL, .areas = {"", "", "", "6|14", "12|24"}};
    entries.Table.Rows[1] = {.type = WeaponEntry::critP, .areas = {"", "", "", "0.02|0.05", "0.04|0.08"}};
    entries.Table.Rows[2] = {.type = WeaponEntry::skill, .areas = {"", "", "", "1|3", "2|4"}};
    weapon.damageWL = "10|20|30|40|50";
    // Each part is a row and how often it may occur: damageWL twice and critP once here, and skill
    // once in the high list.
    weapon.entrys = "0_2|1_1";
    weapon.entrysHigh = "2_1";
  }
  // Asks for a weapon of quality 4 and keeps only the type names. An empty "replaced" means that
  // nothing gives up its place.
  std::vector<std::string> types(const NamedValues& attributes, int place, const std::string& replaced = "") {
    std::vector<std::string> types;
    for (const auto& entry : possibleEntries(weapon, 4, attributes, place, replaced, entries)) {
      types.push_back(entry.type);
    }
    return types;
  }
  WeaponDataClass weapon;
  WeaponEntryDataClassObject entries;
  Random chance;
};

TEST_F(WeaponEntries, NewWeaponsHaveThemByQuality) {
  for (const auto& [quality, count] : {std::pair{1, 0}, {2, 1}, {3, 2}, {4, 3}}) {
    const NamedValues made = attributesOfNewWeapon(weapon, quality, entries, chance);
    EXPECT_EQ(int(entriesOf(made).size()), count) << quality;
    EXPECT_EQ(made.at("damageWL"), 10 * (quality + 1));
  }
  // A skill fixed by the weapon takes the last place, so it does not depend on the draw.
  weapon.triggers[0] = 7;
  const NamedValues made = attributesOfNewWeapon(weapon, 4, entries, chance);
  EXPECT_EQ(entriesOf(made).back(), "skill+");
  EXPECT_EQ(made.at("skill+"), 7);
}

TEST_F(WeaponEntries, EachKindComesOnlySoOften) {
  using Types = std::vector<std::string>;
  // Plain "critP" is a value of the weapon and no entry, so only "critP+" counts against the limit
  // of one.
  const NamedValues owned{{"critP", 0.1f}, {"damageWL+", 15}, {"critP+", 0.05f}, {"skill+", 2}};
  EXPECT_EQ(types(owned, 1), Types{"damageWL"});
  EXPECT_EQ(types(owned, 1, "critP+"), (Types{"damageWL", "critP"})) << "its place becomes free";
  // Place 3 draws on the high list, whose only skill is already used up.
  EXPECT_EQ(types(owned, 3), Types{});
  const auto skills = possibleEntries(weapon, 4, owned, 3, "skill+", entries);
  // The replaced skill frees its place, but offering 2 again would change nothing, so 4 remains.
  EXPECT_EQ(skills.at(0).skills, std::vector{4}) << "not the one it has";

  weapon.entrysHigh.clear();
  EXPECT_EQ(types(owned, 3), Types{"damageWL"}) << "beginners' weapons draw on their only list";
}

TEST_F(WeaponEntries, NothingIsOfferedThatCouldDoNothing) {
  using Types = std::vector<std::string>;
  entries.Table.Rows[0].type = WeaponEntry::renengConver;
  entries.Table.Rows[1].type = WeaponEntry::renengUp;
  weapon.entrys = "0_1|1_1";
  // renengUp does nothing without a renengConver entry, so it is offered only if one is owned and
  // would still be there afterwards.
  EXPECT_EQ(types({}, 0), Types{"renengConver"});
  EXPECT_EQ(types({{"dianciAddTo+", 0.1f}}, 0), Types{"renengConver"});
  const NamedValues owned{{"renengConver+", 0.1f}};
  EXPECT_EQ(types(owned, 1), Types{"renengUp"});
  EXPECT_EQ(types(owned, 0, "renengConver+"), Types{"renengConver"}) << "it would go";

  entries.Table.Rows[1].type = WeaponEntry::hp;
  EXPECT_EQ(types(owned, 0, "renengConver+"), (Types{"renengConver", "hp"}));
  const NamedValues depending{{"renengConver+", 0.1f}, {"renengUp+", 0.2f}};
  // The owned renengUp+ relies on the entry that would go, so even hp is held back here.
  EXPECT_EQ(types(depending, 0, "renengConver+"), Types{"renengConver"}) << "the other needs one";
}

TEST_F(WeaponEntries, RefiningSuitsAProposalTakenOrNot) {
  // Lists the types in order, and after a skill the numbers it can have, so one text shows both.
  const auto refinings = [&](const NamedValues& owned, const EntryProposal& undecided) {
    std::string text;
    for (const PossibleEntry& entry : possibleRefinings(weapon, 4, owned, undecided, entries)) {
      text += entry.type + " ";
      for (const int skill : entry.skills) text += std::to_string(skill) + " ";
    }
    return text;
  };
  weapon.entrysHigh = "1_1|2_2";
  const NamedValues owned{{"damageWL+", 15}, {"hp+", 60}};
  EXPECT_EQ(refinings(owned, {}), "critP skill 2 4 ");
  // The open proposal would bring skill 2. What is offered next must fit whether it is taken or
  // not, so 2 is gone, while critP fits both ways.
  EXPECT_EQ(refinings(owned, {"hp+", "skill+", 2}), "critP skill 4 ");
  EXPECT_EQ(refinings(owned, {"hp+", "critP+", 0.05f}), "skill 2 4 ");
  // If this proposal is turned down, critP+ stays and has used its single allowance.
  EXPECT_EQ(refinings({{"critP+", 0.05f}}, {"critP+", "hp+", 60}), "skill 2 4 ") << "it may stay";
}

TEST_F(WeaponEntries, AnotherOneTakesThePlaceOfTheOld) {
  NamedValues owned{{"hp", 5}, {"damageWL+", 15}, {"critP+", 0.05f}};
  const NewEntry entry = drawEntry(possibleEntries(weapon, 4, owned, 1, "critP+", entries), owned, chance);
  // damageWL+ and critP+ are still owned while drawing, so whichever type comes gets one more plus
  // to keep names apart.
  EXPECT_TRUE(entry.name == "damageWL++" || entry.name == "critP++") << entry.name;
  replaceEntry(owned, "damageWL+", {"critP++", 0.08f});
  EXPECT_EQ(owned, (NamedValues{{"hp", 5}, {"critP++", 0.08f}, {"critP+", 0.05f}}));
  // The entry to be replaced is gone already, so nothing may be added in its stead.
  replaceEntry(owned, "damageWL+", {"hp+", 60});
  EXPECT_FALSE(owned.contains("hp+"));
  // The name critP+ is taken, and writing to it would overwrite the 0.05. The new entry therefore
  // gets a longer name.
  replaceEntry(owned, "critP++", {"critP+", 0.02f});
  EXPECT_EQ(owned, (NamedValues{{"hp", 5}, {"critP+++", 0.02f}, {"critP+", 0.05f}})) << "none gets lost";
}

TEST(WeaponRefining, TakesMoreOfTheBest) {
  EXPECT_EQ(CheckItemNeed(2, 0)._needSameQ, 1);
  EXPECT_EQ(CheckItemNeed(2, 2)._needSameQ, 2);
  EXPECT_EQ(CheckItemNeed(4, 0)._needItem1Count, 2000);
  // At quality 4 each refining level asks for one more weapon of the same quality, beginning with
  // 2.
  for (int level = 0; level < kHighestRefineLevel; ++level)
    EXPECT_EQ(CheckItemNeed(4, level)._needSameQ, level + 2);
}

TEST(DeviceLevels, CostOilAndCanBeTakenBack) {
  EXPECT_EQ(LevelUpNeed(0, 1), 30);
  EXPECT_EQ(LevelUpNeed(4, 1), 112);
  EXPECT_EQ(oilForLevel(0, kHighestDeviceLevel), 3514);

  NamedValues device{{"_float1", 0.05f}, {"_oneFloat1Att", 0.01f}, {"level", 1}};
  // From 0.05 to 0.19 are 14 steps of 0.01. Going back to level 1 must undo exactly these, so a
  // reset leaves no gain behind.
  setDeviceLevel(device, kHighestDeviceLevel);
  EXPECT_FLOAT_EQ(device.at("_float1"), 0.19f);
  setDeviceLevel(device, 1);
  EXPECT_FLOAT_EQ(device.at("_float1"), 0.05f);
}

TEST(DeviceLevels, MakeNoDeviceWorse) {
  // Some say how little they need
  for (const auto& [kind, values, better] :
       {std::tuple(51, "5", -1), std::tuple(52, "14", -1), std::tuple(59, "0.4|0.3", -1),
        std::tuple(29, "1", 1), std::tuple(13, "0.1|0.2", 1)}) {
    NamedValues device = newDevice({._type1 = kind, ._float1 = values, ._float2 = "0.1"}, 0);
    const float before = device.at("_float1");
    setDeviceLevel(device, kHighestDeviceLevel);
    const float after = device.at("_float1");
    EXPECT_GT(after * float(better), before * float(better)) << kind;
    // A need that shrinks with levels must still keep more than half of its first value.
    EXPECT_GT(after, before / 2) << kind;
  }
  // Kind 51 is cut to a whole number, while kind 52 keeps its fraction.
  EXPECT_EQ(deviceValue(51, 3.9f), 3);
  EXPECT_FLOAT_EQ(deviceValue(52, 13.6f), 13.6f);
}

TEST(DeviceLevels, OilComesBackButNeverMoreThanWentIn) {
  EXPECT_EQ(oilOf(0, 1), 15);
  EXPECT_EQ(oilOf(4, 2), 112);
  for (int quality = 0; quality < 5; ++quality) {
    // Level 1 is left out: nothing was spent on it, yet taking such a device apart gives 15 oil.
    for (int level = 2; level <= kHighestDeviceLevel; ++level) {
      EXPECT_LE(oilOf(quality, level), oilForLevel(quality, level)) << quality << ' ' << level;
      // Taking a device apart may not bring less than resetting it does.
      EXPECT_GE(oilOf(quality, level), oilOfReset(quality, level));
    }
  }
}

TEST(DeviceSlots, TakeTheirShapeAndWeaponType) {
  const DeviceDataClass lens{.shapeID = 2, .weaTypeID = "1|12"}, brush{.shapeID = 2, .weaTypeID = "all"};
  EXPECT_TRUE(fitsSlot(lens, 2, 12));
  // Types are compared as whole numbers: 2 is not on the list, although the text "12" contains it.
  EXPECT_FALSE(fitsSlot(lens, 2, 2));
  EXPECT_FALSE(fitsSlot(lens, 1, 12));
  EXPECT_TRUE(fitsSlot(brush, 2, 2));
}

}  // namespace
}  // namespace game
