/*
 * Checks the rules by which a collection makes a player stronger: handbook places, the leader's
 * geniuses, and talents with their cores. In the handbook a thing must be registered before its
 * place can be awakened, and the number of awakened places then decides the bonuses. Geniuses are
 * looked at in two ways, as the state of each row in a tree and as a complete choice that is
 * allowed or not. The talent tests pin down prices at their edges.
 */
#include <gtest/gtest.h>

#include <algorithm>

#include "rules/geniuses.h"
#include "rules/handbook.h"
#include "rules/talent_growth.h"
#include "rules/talents.h"

namespace game {
namespace {

// Wakes places in order, three to a row for qualities 2 to 4. Place 7, for example, is row 2 with
// quality 3, awakened at index 1. Registering comes first, as awakening fails without it.
HandbookRows awake(int places) {
  HandbookRows rows;
  for (int i = 0; i < places; ++i) {
    ActiveOne(rows, i / 3, 2 + i % 3);
    EXPECT_TRUE(awakenHandbook(rows, i / 3, i % 3));
  }
  return rows;
}

TEST(Handbook, MilestonesMakeAllHeroesStronger) {
  EXPECT_EQ(handbookBonuses({}).size(), 5u) << "the battle relies on all names";
  // Nine places give nothing yet; the tenth brings the first 2 percent.
  EXPECT_EQ(handbookBonuses({{"role", awake(9)}}).at("hpUP"), 0);
  EXPECT_EQ(handbookBonuses({{"role", awake(10)}}).at("hpUP"), 0.02f);
  const NamedValues all =
      handbookBonuses({{"role", awake(100)}, {"weapon", awake(220)}, {"talent", awake(210)}});
  const NamedValues expected{
      {"hpUP", 0.16f}, {"damage", 0.11f}, {"critDamageP", 0.15f}, {"crit", 0.06f}, {"defen", 0.15f}};
  for (const auto& [name, gain] : expected) EXPECT_NEAR(all.at(name), gain, 1e-5f) << name;
}

TEST(Handbook, OnlyFinerThingsCanBeAwakened) {
  HandbookRows rows;
  EXPECT_TRUE(ActiveOne(rows, 7, 1));
  EXPECT_FALSE(ActiveOne(rows, 7, 0));
  EXPECT_FALSE(awakenHandbook(rows, 7, 0));
  EXPECT_TRUE(ActiveOne(rows, 7, 4));
  // Having quality 4 doesn't cover quality 3: each place needs its own find. Index 1 stands for
  // quality 3 and index 2 for quality 4.
  EXPECT_FALSE(awakenHandbook(rows, 7, 1));
  EXPECT_TRUE(awakenHandbook(rows, 7, 2));
  EXPECT_FALSE(awakenHandbook(rows, 7, 2));
  EXPECT_FALSE(ActiveOne(rows, 7, 4));
  EXPECT_EQ(awakenedPlaces(rows), 1);
}

class Geniuses : public testing::Test {
 protected:
  Geniuses() {  // rows 0 to 2 are one layer, 3 and 4 the next; 19 begins another branch
    geniuses.Table.Rows.resize(20);
    geniuses.Table.Rows[3]._layer = geniuses.Table.Rows[4]._layer = 1;
  }
  std::string states(const GeniusTree& tree) {
    std::string states;
    // Writes one letter for each row: T is taken, A can be taken, L is locked. The letter is
    // picked by the enumerator's number, so reordering the states would change the strings.
    for (const int row : {0, 1, 3, 4, 19}) states += "TAL"[int(geniusState(tree, row, geniuses))];
    return states;
  }
  GeniusDataClassObject geniuses;
};

TEST_F(Geniuses, OneOfALayerOpensTheNext) {
  EXPECT_EQ(GetAllPoint(1), 0);
  EXPECT_EQ(GetAllPoint(9), 4);
  EXPECT_EQ(states({.points = 3}), "AALLA");
  EXPECT_EQ(states({.taken = {0}, .points = 3}), "TLAAA");
  EXPECT_EQ(states({.taken = {0, 3}, .points = 3}), "TLTLA");
  EXPECT_EQ(states({.taken = {0}, .points = 1}), "TLLLL") << "no points left";
  // With one genius counted as taken before, the first layer can be chosen from again, although
  // row 0 stays taken.
  EXPECT_EQ(states({.taken = {0}, .takenBefore = 1, .points = 3}), "TAAAA") << "opened anew";
}

TEST_F(Geniuses, NoneComesWithoutTheLayerBefore) {
  EXPECT_TRUE(canHaveGeniuses({}, 0, geniuses));
  // Two of the first layer and one of the next are allowed if the points suffice. One of the first
  // and two of the next are not, and neither are repeated rows or row 20, which lies past the
  // table.
  EXPECT_TRUE(canHaveGeniuses({0, 1, 3}, 3, geniuses));
  EXPECT_FALSE(canHaveGeniuses({0, 1, 3}, 2, geniuses));
  EXPECT_FALSE(canHaveGeniuses({3}, 5, geniuses));
  EXPECT_FALSE(canHaveGeniuses({0, 3, 4}, 5, geniuses));
  EXPECT_FALSE(canHaveGeniuses({0, 0}, 5, geniuses));
  EXPECT_FALSE(canHaveGeniuses({20}, 5, geniuses));
}

TEST(Talents, TheLibraryCostsGold) {
  int all = 0;
  // Starts at 2, the first level that is bought. The sum also catches a change of the highest
  // level.
  for (int level = 2; level <= _maxTalentLevel; ++level) all += LevelUpTalentNeedGold(level);
  EXPECT_EQ(LevelUpTalentNeedGold(2), 100);
  EXPECT_EQ(LevelUpTalentNeedGold(20), 46300);
  EXPECT_EQ(all, 203500);
}

TEST(Talents, ALevelThatTheTableLacksTakesNoFragments) {
  MyDataClassObject needs;
  needs.Table.Rows = {{._count = 0}, {._count = 40}};
  EXPECT_EQ(LevelUpTalentNeedEXP(2, needs), 40);
  // Level 2 reads the second row, so level 3 would read past the end of this table. It needs 0
  // instead.
  EXPECT_EQ(LevelUpTalentNeedEXP(3, needs), 0);
}

TEST(Talents, BetterCoresTakeOthersAndEssence) {
  EXPECT_EQ(coreNeed(2, 1)._needTalentCount, 0);
  EXPECT_EQ(coreNeed(2, 1)._needExp, 40);
  EXPECT_TRUE(coreNeed(0, 3).sameQuality);
  EXPECT_FALSE(coreNeed(0, 3).sameRow);
  EXPECT_EQ(coreNeed(4, 5)._needTalentCount, 2);
  EXPECT_TRUE(coreNeed(4, 5).sameRow);
  EXPECT_EQ(coreNeed(4, 5)._needExp, 360);
}

}  // namespace
}  // namespace game
