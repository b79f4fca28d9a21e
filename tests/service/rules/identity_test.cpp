/*
 * Checks names, both lengths of identity number and the age read from them, mostly by inputs that
 * differ from a good one in a single spot.
 */
#include "rules/identity.h"

#include <gtest/gtest.h>

namespace game {
namespace {

TEST(IdentityTest, Names) {
  EXPECT_TRUE(IsChinaName("张小海"));
  EXPECT_FALSE(IsChinaName("张x海"));
  EXPECT_FALSE(IsChinaName("张 海"));
}

TEST(IdentityTest, NumbersWithACheckCharacter) {
  EXPECT_TRUE(CheckIdCard18("11010519491231002X"));
  EXPECT_TRUE(CheckIdCard18("11010519491231002x"));
  EXPECT_TRUE(CheckIdCard18("440524188001010014"));
  // Refused are, among others, a wrong check character, an X before the last place, 30 February, a
  // number one character short and an empty one.
  for (const char* number : {"110105194912310021", "10010519491231002X", "01010519491231002X",
                             "1101051949123100XX", "110105200302300021", "11010519491231002", ""}) {
    EXPECT_FALSE(CheckIdCard18(number)) << number;
  }
}

TEST(IdentityTest, OldNumbers) {
  EXPECT_TRUE(CheckIdCard15("110105491231002"));
  EXPECT_FALSE(CheckIdCard15("110105490230002"));
  EXPECT_FALSE(CheckIdCard15("11010549123100X"));
}

TEST(IdentityTest, Ages) {
  const auto on = [](int month, int day) { return eng::DateTime::of({2026, month, day, 12, 0, 0}); };
  EXPECT_EQ(ageOf("110105200805310021", on(5, 30)), 17);
  EXPECT_EQ(ageOf("110105200805310021", on(5, 31)), 18);
  // Short numbers give the year two digits: 49 is read as 1949, which makes 76 on 1 January 2026.
  EXPECT_EQ(ageOf("110105491231002", on(1, 1)), 76);
}

}  // namespace
}  // namespace game
