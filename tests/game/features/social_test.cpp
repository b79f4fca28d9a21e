// What players say: reviews of heroes, and the banner of the lobby.
#include "features/bag/ui_bag.h"
#include "features/roster/ui_team_edit.h"
#include "features/social/ui_chat_barrage.h"
#include "features/social/ui_score_role.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"

PANEL(hero_reviews) {
  // The reviews are those of the hero selected in the team, so he must be chosen before the page
  // is called.
  game::UI_TeamEdit::me->selectChKey = "13|1";
  game::UI_ScoreRole::me->BtnCallMe();
}

namespace game {
namespace {

class SocialPanelsTest : public LobbyTest {};

TEST_F(SocialPanelsTest, AReviewTakesOneVote) {
  UI_TeamEdit::me->selectChKey = "13|1";
  UI_ScoreRole& reviews = *UI_ScoreRole::me;
  reviews.BtnCallMe();
  world.run(0.5);
  EXPECT_TRUE(reviews.im_FreezInput->activeSelf());
  const Ref<Object> row = reviews.grid->child(0);
  const Ref<Label> up = row->find("btn_up")->getBelow<Label>();
  // The count is read from the label first, so the test doesn't depend on how many votes the
  // sample review has.
  const int count = std::stoi(up->text);
  row->find("btn_up")->get<Button>()->press();
  // The vote against comes after the vote for and must change nothing: the label shows one more,
  // and the service keeps a single vote.
  row->find("btn_down")->get<Button>()->press();
  EXPECT_EQ(up->text, std::to_string(count + 1));
  reviews.BtnCloseMe();
  world.run(0.5);
  EXPECT_EQ(keptAccount().social.votes.size(), 1u);
}

TEST_F(SocialPanelsTest, EveryTenPointsOfTheClashAreTold) {
  Account& account = keptAccount();
  const struct {
    int points;
    const char *victory, *told;
  } cases[] = {
      {0, "true", ""}, {5, "true", "4|10"}, {7, "true", "4|12"}, {12, "true", ""}, {12, "false", ""}};
  // A victory adds 5 points, and news is told when the total passes a multiple of ten: 5 becomes
  // 10 and 7 becomes 12, but 0 to 5 and 12 to 17 pass none. A defeat tells nothing.
  for (const auto& [points, victory, told] : cases) {
    account.bestResults["clash"] = points;
    account.attempts.clashesToRank = 1;
    // Emptied for each case, or news from the case before could be taken for this one's.
    save.saveChatDetail.clear();
    backend.SaveRank_ChongTu(victory);
    world.run(0.5);
    EXPECT_EQ(save.saveChatDetail, told) << points;
  }
}

TEST_F(SocialPanelsTest, TheEndOfEachChapterIsTold) {
  save.levelMode = LevelMode::Normal;
  for (const auto& [level, told] : {std::pair(3, ""), {4, "6|1|0"}, {39, "6|5|0"}}) {
    const std::string id = "1|" + std::to_string(level);
    // The battle must be open in the service's log under the same number as battleID, here 1, for
    // its result to be accepted.
    keptAccount().battleLog.open[1] = id;
    backend.battleID = 1;
    backend.SaveLevelToData(id, 3, 0);
    world.run(0.5);
    EXPECT_EQ(save.saveChatDetail, told) << id;
    keptAccount().battleLog = {};
  }
}

TEST_F(SocialPanelsTest, ThePlayersOwnNewsComeFirst) {
  UI_ChatBarrage& banner = *UI_ChatBarrage::me;
  banner.CallChatBarg_Queue({{0, "Ines", 40, 0}, {1, "<size=90>Dill", 20, 4}, {9, "Nobody", 0, 0}});
  EXPECT_EQ(banner.barrages->shownText(), "[Captain:Ines] has raised the total of stars to 40");
  // Comes while the first queue is still running and must not displace it: the next to be shown is
  // Dill, whose name has lost its size tag.
  banner.CallChatBarg_Queue({{0, "Toast", 10, 0}});
  world.run(11);
  EXPECT_TRUE(banner.barrages->shownText().starts_with("[Captain:Dill] has forged "))
      << banner.barrages->shownText();
  // The player's own news replaces Dill's at once. When it has run out the banner goes down, so
  // nothing from the queues was left waiting.
  banner.SetNewChat(5, 7, 0);
  EXPECT_TRUE(banner.barrages->shownText().ends_with("] has reached Lightspire floor 7!"));
  world.run(12);
  EXPECT_FALSE(banner.banner->activeSelf());

  UI_Bag::me->BtnSetInMy();
  banner.SetNewChat(5, 8, 0);
  // Longer than one message lasts, which shows that news waits under a covering page instead of
  // running out unseen.
  world.run(12);
  EXPECT_FALSE(banner.banner->activeSelf()) << "the page covers it";
  UI_Bag::me->BtnSetColse();
  world.run(1);
  EXPECT_TRUE(banner.banner->activeSelf());
}

}  // namespace
}  // namespace game
