/*
 * Checks when skills fire, how often they are due, how strong their effects are and which ones a
 * weapon brings. A roll wins if it is not above the chance, and winsSkillRoll also changes the
 * slot's state, so the order of rolls within a test matters.
 */
#include "rules/skills.h"

#include <gtest/gtest.h>

#include "rules/numbers/unit_numbers.h"

namespace game {
namespace {

TEST(SkillRulesTest, ChancesGrowUntilTheSkillFires) {
  TankSkills skills;
  skills.slots[0]._idProb = 0.2f;
  skills.callSkillIDList = {1};
  const auto wins = [&](int roll) { return winsSkillRoll(skills, skills.slots[0], roll); };
  // The limit starts at 72 and grows by as much with each miss: 73 and 145 just fail, and 216 wins
  // on the third try. After the win even a 1 fails.
  EXPECT_FALSE(wins(73));
  EXPECT_FALSE(wins(145));
  EXPECT_TRUE(wins(216));
  EXPECT_FALSE(wins(1)) << "hardly ever twice in a row";
  EXPECT_TRUE(wins(144));

  // A forced skill fires on any roll and leaves the count in the slot as it was.
  skills.slots[0]._noSkill_BoaDi = 5;
  skills.b_mustTriSkill = true;
  EXPECT_TRUE(wins(999));
  EXPECT_EQ(skills.slots[0]._noSkill_BoaDi, 5);
}

TEST(SkillRulesTest, TwoLikelySkillsFireMoreOften) {
  struct Case {
    std::vector<float> weights;
    int chance;  ///< of the first one
  };
  // Two weights of 0.3 give the first skill the same 288 as a single 0.6, while two of 0.1 stay at
  // 36 each.
  for (const Case& c : {Case{{0.3f, 0.3f}, 288}, {{0.6f}, 288}, {{0.1f, 0.1f}, 36}}) {
    TankSkills skills;
    for (std::size_t i = 0; i < c.weights.size(); ++i) {
      skills.slots[i]._idProb = c.weights[i];
      skills.callSkillIDList.push_back(int(i) + 1);
    }
    // The failing roll needs a copy taken beforehand, since the first roll changes the state that
    // the second would start from.
    TankSkills other = skills;
    EXPECT_TRUE(winsSkillRoll(skills, skills.slots[0], c.chance)) << c.chance;
    EXPECT_FALSE(winsSkillRoll(other, other.slots[0], c.chance + 1)) << c.chance;
  }
}

TEST(SkillRulesTest, AreDueSoonerByDevicesAndSpeed) {
  EXPECT_EQ(GetMaxAtkCount(2.5f, 0), 2);
  EXPECT_EQ(GetMaxAtkCount(3, 1.5f), 2);
  EXPECT_EQ(GetMaxAtkCount(3, 5), 1);
  TankSkills skills;
  skills._upSkillEFP = 0.3f;
  EXPECT_FLOAT_EQ(skillInterval(skills, 10), 7);
  // Both reductions add up to 0.5, but only 0.4 of the 10 may go.
  skills._upSkillEFPJianHua = 0.2f;
  EXPECT_FLOAT_EQ(skillInterval(skills, 10), 6) << "never more than 40 % less";
}

TEST(SkillRulesTest, EffectsGrowWithTheUnit) {
  struct Case {
    int level;
    float share, skillDamage, skillEffect;
    int points;
    float result;
  };
  // Each level above 1 adds 10 points and a hundredth of the share, up to 49 levels: level 70 gets
  // 100 + 490. The gain is taken from the size of the share, so -0.5 moves towards zero, to -0.45.
  // Negative skill damage takes nothing away: only the 0.1 counts in the last case.
  for (const Case& c : {Case{1, 0.5f, 0, 0, 100, 0.5f},
                        {11, 0.5f, 0, 0, 200, 0.55f},
                        {11, -0.5f, 0, 0, 200, -0.45f},
                        {70, 1, 0, 0, 590, 1.49f},
                        {1, 0.5f, 0.2f, 0, 100, 0.6f},
                        {1, -0.5f, 0.2f, 0, 100, -0.4f},
                        {1, 0.5f, -0.2f, 0.1f, 100, 0.55f}}) {
    PassiveSkillDataClass effect;
    effect._int = 100;
    effect._float = c.share;
    effect.levelAdd = effect.b_getSkillDmg = effect.b_getSkillZY = true;
    UnitNumbers unit;
    unit._level = c.level;
    unit._upSkillDmgP = c.skillDamage;
    unit._upSkillZY = c.skillEffect;
    const EffectStrength strength = effectStrength(effect, unit);
    EXPECT_EQ(strength.points, c.points) << "level " << c.level;
    EXPECT_FLOAT_EQ(strength.share, c.result) << "level " << c.level;
  }
}

TEST(SkillRulesTest, WeaponsHaveThreeAtMost) {
  // Only names with a plus are entries, so plain "skill" is left out. Places without a skill hold
  // 0.
  EXPECT_EQ(weaponSkills({{"skill+", 4}, {"hp", 9}, {"skill++", 7}, {"skill+++", 2}, {"skill", 3}}),
            (std::array{4, 7, 2}));
  EXPECT_EQ(weaponSkills({{"hp", 9}}), (std::array{0, 0, 0}));
}

}  // namespace
}  // namespace game
