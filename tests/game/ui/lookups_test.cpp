// What the game's small codes look like.
#include "ui/lookups.h"

#include "support/player.h"

namespace game {
namespace {

class LookupsTest : public PlayerTest {};

TEST_F(LookupsTest, CodesHaveTheirColoursAndNames) {
  // Qualities outside the table get this colour instead of failing, both below 0 and above 4.
  // QualityName writes the same one as FFFDF0.
  const Color nearWhite = Color::bytes(255, 253, 240);
  EXPECT_EQ(Lookups::QualityColor(4), Color::bytes(240, 174, 56));
  EXPECT_EQ(Lookups::QualityColor(5), nearWhite);
  EXPECT_EQ(Lookups::QualityColor(-1), nearWhite);
  // The same colour as quality 4, written in hexadecimal: F0, AE and 38 are 240, 174 and 56.
  EXPECT_EQ(Lookups::GetColorString("red"), "F0AE38");
  EXPECT_EQ(Lookups::QualityName(2, "Oar"), "<color=#5AB4ED>Oar</color>");
  EXPECT_EQ(Lookups::QualityName(-1, "Oar"), "<color=#FFFDF0>Oar</color>");
  // Names go one code further than the pictures of weapon types, which end at 11; the code after
  // that gives an empty name.
  EXPECT_EQ(Lookups::WeaponTypeName(12), "Totem");
  EXPECT_EQ(Lookups::WeaponTypeName(13), "");
  EXPECT_EQ(Lookups::TalentQualityName(7), "Mythic");
}

TEST_F(LookupsTest, EveryCodeHasAPicture) {
  struct Case {
    const char* what;
    SpriteRef (*picture)(int);
    int first, last;  ///< beyond these there is none
  };
  // For each lookup, the codes right before the first and right after the last must give no
  // picture, and all those between must give one. A picture added at either end therefore needs
  // its range changed here.
  for (const Case& example : {Case{"weapon type", Lookups::WeaponTypeSprite, 0, 11},
                              {"item frame", Lookups::GetQualityBgFrID, 0, 4},
                              {"weapon frame", Lookups::GetWeaBigQualityBgFrID, 0, 4},
                              {"talent frame", Lookups::GetTalentQualityBG, 0, 4},
                              {"device shape", Lookups::DeviceShapeBG, 0, 2}}) {
    EXPECT_FALSE(example.picture(example.first - 1)) << example.what;
    EXPECT_FALSE(example.picture(example.last + 1)) << example.what;
    for (int code = example.first; code <= example.last; ++code)
      EXPECT_TRUE(example.picture(code)) << example.what << ' ' << code;
  }
  for (int job = 1; job <= 8; ++job) EXPECT_TRUE(Lookups::GetJobSprite(job)) << job;
  for (const char* change : {"At1", "At2", "At3", "Bt1", "Bt2", "Bt3"})
    EXPECT_TRUE(Lookups::GetTansferImage(change)) << change;
  // Comparing the names shows that the two camps don't share one picture.
  EXPECT_NE(Lookups::GetCampSprite(1)->name, Lookups::GetCampSprite(0)->name);
  // An unknown code gives an empty reference.
  EXPECT_FALSE(Lookups::GetRankQiZhiSprite(3));
}

}  // namespace
}  // namespace game
