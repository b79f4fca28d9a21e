// The captain's profile and picture.
#include "data/state/talents_state.h"
#include "lobby/ui_lord.h"
#include "lobby/ui_lord_head_bag.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"

namespace game {

PANEL(profile) {
  UI_Lord::me->BtnOpenSet();
}
PANEL(avatars) {
  UI_LordHeadBag::me->BtnCallMe();
}

namespace {

using ProfileTest = LobbyTest;

TEST_F(ProfileTest, StarsMakeLevelsAndIncome) {
  // The fixture's own stars would add to the sum. What follows gives 7 x 3 + 2 x 1 = 23 stars; at
  // ten for each level that makes level 3 with 3 of 10 towards the next.
  save.dic_levelOpen.clear();
  for (int level = 0; level < 7; ++level) save.dic_levelOpen["1|" + std::to_string(level)] = 3;
  for (const char* const level : {"2|0", "3|0"}) save.dic_levelOpen[level] = 1;
  save.AwakeSetUserLevel();
  UI_Lord& profile = *UI_Lord::me;
  profile.RefreshUserLevel(save.GetReMainStar(0));
  profile.BtnOpenSet();
  EXPECT_EQ(profile.tx_userLevel->text, "Lv. 3");
  EXPECT_EQ(profile.tx_userRemainStar->text, "3 / 10");
  EXPECT_EQ(profile.tx_autoGetPer->text, "+46%");
  EXPECT_EQ(profile.tx_hard1->text, "2-2  Rope Walk");
}

TEST_F(ProfileTest, CollectionsTellHowFarTheyAre) {
  // The inner numbers are a status. Of the two talents only the one with status 2 is counted,
  // whereas a device counts with status 1.
  TalentsState::me->dicHandBook_Type_Line_QIDOrStatus = {{"device", {{3, {{0, 1}}}}},
                                                         {"talent", {{12, {{0, 2}, {1, 1}}}}}};
  UI_Lord::me->BtnOpenSet();
  EXPECT_EQ(UI_Lord::me->tx_shoujiTalent->text, "1 / 213");
  EXPECT_TRUE(UI_Lord::me->tx_shoujiDevice->text.starts_with("1 / ")) << "devices are only met";
}

TEST_F(ProfileTest, ANewAvatarIsMarkedUntilThePlayerHasLooked) {
  UI_LordHeadBag& avatars = *UI_LordHeadBag::me;
  EXPECT_FALSE(avatars.redPoint_lobby->activeSelf());
  meetAccount([](Account& account) { account.profile.avatars.push_back(4); });  // a season's
  EXPECT_TRUE(avatars.redPoint_lobby->activeSelf());
  avatars.BtnCallMe();
  EXPECT_TRUE(avatars.grid->allBelow<UI_LordHead>().at(4)->redPoint->activeSelf());
  // Looking is complete only when the panel closes: until then the avatar keeps its mark, and
  // closing takes the one in the lobby away.
  avatars.BtnCloseMe();
  EXPECT_FALSE(avatars.redPoint_lobby->activeSelf());
}

TEST_F(ProfileTest, AnAvatarIsKeptOnceItIsReached) {
  LocalCloud& service = localCloud();
  service.account().levelStars = save.dic_levelOpen;  // 18 stars: level 2
  UI_LordHeadBag& avatars = *UI_LordHeadBag::me;
  avatars.SetUseHead(1);
  // The choice waits with the other unsaved changes; sending it now lets the service refuse it
  // within the test.
  backend.sendUnsaved();
  world.run(0.1);
  EXPECT_EQ(service.account().profile.avatar, 0) << "level 3";
  // Only the service learns of these six stars. They lift 18 to 24 and so level 2 to level 3, and
  // the same request is now accepted although the save still has the old stars.
  for (const char* const level : {"1|6", "2|6"}) service.account().levelStars[level] = 3;
  avatars.SetUseHead(1);
  backend.sendUnsaved();
  world.run(0.1);
  EXPECT_EQ(service.account().profile.avatar, 1);
}

}  // namespace
}  // namespace game
