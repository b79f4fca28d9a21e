/*
 * Builds a unit from hero, weapon and everything that strengthens them, and checks the finished
 * numbers. The fixture's sources follow its hero and weapon, so a test changes those and builds
 * again. The last tests cover the step before: adding up talent cores, devices and weapon entries
 * into the values by row or name that assembly takes.
 */
#include "rules/unit_assembly.h"

#include <gtest/gtest.h>

#include "rules/numbers/unit_numbers.h"

namespace game {
namespace {

/// A hero of 500 hit points with a weapon of 50 damage.
struct UnitAssemblyTest : testing::Test {
  TankDataClass hero{.place = Place::Ground, .cost = 3, .hp = 500, .defenWL = 100, .upDmg = "2|3|4"};
  WeaponDataClass weapon{.typeID = 6, .cost = 2};
  // It is declared after hero and weapon because it is initialised from them. Later changes to
  // either one have to show in the next built().
  UnitSources from{.hero = hero,
                   .heroLine = 5,
                   .weapon = weapon,
                   .weaponAttributes = {{"hp", 100}, {"damageWL", 50}, {"range", 10}, {"ratetime", 2}}};

  // assembleUnit hands back the hit points as its result and not in the unit, so they are kept
  // beside the other numbers.
  struct Built : UnitNumbers {
    float _allhp = 0;
  };
  Built built() const {
    Built unit;
    unit._allhp = assembleUnit(unit, from);
    return unit;
  }
};

TEST_F(UnitAssemblyTest, HeroesGrowWithTheirLevel) {
  // Level 10 adds 10 x 2 damage, from the first part of upDmg, to the weapon's 50. Defence grows
  // by 10 x 0.02, from 100 to 120.
  from.growth = heroGrowth(hero, 10, 0.02f);
  const Built unit = built();
  EXPECT_FLOAT_EQ(unit._allhp, 744);
  EXPECT_FLOAT_EQ(unit._damageWL, 70);
  EXPECT_FLOAT_EQ(unit._defenWL, 120);
  EXPECT_FLOAT_EQ(unit._damageYS, 1);  // never less
  EXPECT_FLOAT_EQ(unit._hitRate, 1);   // the weapon gives none
}

TEST_F(UnitAssemblyTest, GeniusesAskForAWeaponAndAPlace) {
  struct Case {
    int genius, weaponType;
    Place place;
    float damage;
  };
  // A genius of 0.5 lifts 50 damage to 75 if weapon and place suit it. Genius 2 fails on the
  // ground and works at Table, and a hero for Place::All passes for genius 22.
  for (const Case& c :
       {Case{0, 6, Place::Ground, 75}, Case{2, 6, Place::Ground, 50}, Case{2, 6, Place::Table, 75},
        Case{22, 6, Place::All, 75}, Case{5, 5, Place::Ground, 75}, Case{5, 4, Place::Ground, 50}}) {
    hero.place = c.place;
    weapon.typeID = c.weaponType;
    from.geniuses = {{c.genius, 0.5f}};
    EXPECT_FLOAT_EQ(built()._damageWL, c.damage) << "genius " << c.genius;
  }
  weapon = {.typeID = 5, .cost = 2};
  from.geniuses = {{3, 1}};
  // Hero and weapon cost 3 + 2, less 1 by the genius. With a weapon of cost 1 the sum is 4 already
  // and stays there.
  EXPECT_EQ(built()._popCost, 4);
  weapon.cost = 1;  // cheap weapons can't get cheaper
  EXPECT_EQ(built()._popCost, 4);
}

TEST_F(UnitAssemblyTest, TalentsGiveAndTake) {
  // Gains are added before they multiply: 50 x (1 + 0.5 + 0.1) = 80. Talent 1 also takes 40
  // percent of the 600 hit points, a fixed price that its strength does not change.
  from.talents = {{1, 0.5f}, {20, 0.1f}};
  const Built unit = built();
  EXPECT_FLOAT_EQ(unit._allhp, 360);
  EXPECT_FLOAT_EQ(unit._damageWL, 80);
  EXPECT_FLOAT_EQ(unit._upRatetimeP, -0.1f);

  from.talents = {{1, 5}};
  EXPECT_FLOAT_EQ(built()._allhp, 360) << "however strong it is";

  weapon.typeID = 1;
  from.talents = {{34, 0.2f}};
  EXPECT_FLOAT_EQ(built()._damageWL, 60);
  EXPECT_FLOAT_EQ(built()._radiusSave, 13.5f);
}

TEST_F(UnitAssemblyTest, OneHeroNeverAttacksFaster) {
  from.devices = {{2, 0.5f}};
  EXPECT_FLOAT_EQ(built()._upRatetimeP, 0.5f);
  // For this hero line the device's 0.5 must vanish completely.
  from.heroLine = 19;
  EXPECT_FLOAT_EQ(built()._upRatetimeP, 0);
}

TEST_F(UnitAssemblyTest, SomeDevicesTellWhomItFights) {
  EXPECT_FALSE(built().tauntFly);
  from.devices = {{48, 20}, {49, 20}, {50, 60}};
  const Built unit = built();
  EXPECT_TRUE(unit.fashiKiler && unit.flyKiler && unit.tauntFly);
}

TEST(UnitSources, TalentCoresOfARowAddUpOrTheStrongestCounts) {
  TalentDataClassObject talents;
  // Row 40 is used below, so 41 rows are needed. The parts of each text belong to qualities 0 and
  // 1.
  talents.Table.Rows.resize(41, {._att = "1|2", ._oneLvAtt = "0.5|1"});
  const CoreQualities cores{{"10=a", 0}, {"10=b", 1}, {"40=a", 0}, {"40=b", 1}};
  const RowValues sums = AWGetTalentDic(cores, {{10, 3}}, talents);
  EXPECT_FLOAT_EQ(sums.at(10), 6);  // 1 + 2 x 0.5, and 2 + 2 x 1
  // Row 40 has no level given and counts as level 1. Its cores are worth 1 and 2, and only the
  // stronger one counts.
  EXPECT_FLOAT_EQ(sums.at(40), 2);
}

TEST(UnitSources, DevicesGiveTheirSecondEffectFromLevel15On) {
  DeviceDataClassObject devices;
  // One device row names two effects: value _float1 goes to row 3 and _float2 to row 4. The "null"
  // and "freez" slots bring nothing.
  devices.Table.Rows = {{._type1 = 3, ._type2 = 4}};
  for (const float level : {14.f, 15.f}) {
    const RowValues sums =
        AWGetDeviceDic({{0, "0=0|1|1"}, {1, "0=null"}, {2, "0=freez"}},
                       {{"0|1|1", {{"_float1", 0.1f}, {"_float2", 0.2f}, {"level", level}}}}, devices);
    EXPECT_FLOAT_EQ(sums.at(3), 0.1f);
    EXPECT_EQ(sums.contains(4), level >= 15);
  }
}

TEST(UnitSources, WeaponEntriesRaiseWhatTheyName) {
  // Every plus entry is added to the name before the plus: 100 + 5 + 7 = 112. A name the weapon
  // lacks starts from nothing. Skills hold a number that names one, so adding them up would make
  // no sense.
  const NamedValues sums =
      SetWeaEntry({{"hp", 100}, {"hp+", 5}, {"hp++", 7}, {"dodgeP+", 0.1f}, {"skill+", 3}});
  EXPECT_FLOAT_EQ(sums.at("hp"), 112);
  EXPECT_FLOAT_EQ(sums.at("dodgeP"), 0.1f);
  EXPECT_FALSE(sums.contains("skill"));
}

}  // namespace
}  // namespace game
