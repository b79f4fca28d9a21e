// What days bring: gifts, letters, reward tracks and the boxes of chapters.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "backend/calls/sign_in.h"
#include "battle/hud/ui_dialogue.h"
#include "features/bag/ui_break.h"
#include "features/mail/ui_mail.h"
#include "features/rewards/ui_daily_package.h"
#include "features/rewards/ui_level_stage_reward.h"
#include "features/rewards/ui_list_reward.h"
#include "features/rewards/ui_list_reward_child.h"
#include "features/rewards/ui_out_7_day.h"
#include "rules/item_rows.h"
#include "rules/times.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/gained_items.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

// Writing through this reference changes what the service keeps. What the game shows follows when
// tellAccount() is called, so set up the account first and tell afterwards.
Account& account() {
  return keptAccount();
}
/// Has the game hear of the account.
void tellAccount() {
  tell(calls::GetUserItems{}, *PlayFabManager::me);
  // The answer needs some world time to arrive. Panels opened straight after the call, without
  // this run, could still show the old state.
  world().run(0.2);
}

constexpr int kCores = 4;  ///< a track

}  // namespace

PANEL(daily_gifts) {
  account().signInDays = {.claimed = 3, .canGet = true};
  tellAccount();
  UI_DailyPackage::me->BtnOpenSet();
}
PANEL(reward_tracks) {
  account().uses["openBoxCount"] = 65;
  // Claims are kept under the number of the track as text, so "4" belongs to kCores. The list
  // holds the steps already taken, counted from 0.
  account().claimed["4"] = {0};
  tellAccount();
  UI_ListReward::me->CallMe(kCores);
}
PANEL(fund_track) {
  tellAccount();
  UI_ListReward::me->CallMe(2);
}
PANEL(chapter_box) {
  tellAccount();
  // The chapter counts from 0 and the difficulty from 1, so this is the second chapter at the
  // second difficulty.
  UI_LevelStageReward::me->ReSetMe(1, 2);
  UI_LevelStageReward::me->BtnCheckGet();
}
PANEL(mailbox) {
  tellAccount();
  UI_Mail::me->BtnOpenSet();
  world().run(0.2);
  // An account without letters leaves the list empty, and then there is no first child to press.
  if (UI_Mail::me->titleGrid->childCount() > 0) UI_Mail::me->titleGrid->child(0)->get<Button>()->press();
}
PANEL(core_break) {
  // The key joins the kind of a core and its quality: "3|1" is kind 3 of quality 1.
  account().talentBooks["3|1"].count = 4;
  account().talentBooks["5|0"].count = 2;
  tellAccount();
  UI_Break::me->BtnOpenSet();
  UI_Break::me->bookGrid->child(0)->getBelow<Button>()->press();
}

namespace {

using RewardsTest = LobbyTest;

TEST_F(RewardsTest, TheGiftOfTodayIsTakenOnce) {
  account().signInDays = {.claimed = 3, .canGet = true};
  tellAccount();
  UI_DailyPackage& gifts = *UI_DailyPackage::me;
  gifts.BtnOpenSet();
  // Draws the days as one string, a sign for each: x is taken, ! can be taken now, a dot is still
  // to come. The cover of a taken day is asked first, so it wins over a button that is still
  // active. Three claimed days and a gift that waits give "xxx!...".
  const auto marks = [&] {
    std::string all;
    for (const Ref<UI_DailyPackageHead>& day : gifts.heads)
      all += day->maskGetOver->activeSelf() ? 'x' : day->btn_buy->object().activeSelf() ? '!' : '.';
    return all;
  };
  EXPECT_EQ(marks(), "xxx!...");
  EXPECT_TRUE(gifts.redPoint->activeSelf());
  gifts.heads[3]->btn_buy->press();
  // No world time passes between the two presses, so the second comes before the first can be
  // answered. If it counted too, the service would end at 5 instead of 4.
  gifts.heads[3]->btn_buy->press();
  world.run(0.5);
  EXPECT_EQ(marks(), "xxxx...");
  EXPECT_FALSE(gifts.redPoint->activeSelf());
  EXPECT_EQ(account().signInDays.claimed, 4);
}

TEST_F(RewardsTest, TheGiftAtTheStartWaitsForTheStory) {
  save.dic_levelOpen["1|4"] = 3;
  save.signInDays = {.claimed = 3, .canGet = true};
  // The lobby is loaded once without a story and once with it. The news has to be in the save
  // before the scene loads, because the start of the lobby decides what opens first.
  for (const bool hasStory : {false, true}) {
    if (hasStory) save.news = {"1|4"};  // the game was closed in the victory
    const auto load = world.loadScene("lobby");
    while (!load->done) world.frame();
    // The gift may not have been made yet while a story runs, so an empty reference counts as
    // closed.
    const auto isOpen = [] {
      const Ref<UI_Out7Day>& gift = UI_DailyPackage::me->uI_Out7Day;
      return gift && !isHidden(gift->object());
    };
    world.run(3);
    EXPECT_EQ(isOpen(), !hasStory);
    // Ends the story if there is one. In the round without a story the gift is open already and
    // has to stay so.
    UI_Dialogue::me->StopAction();
    world.run(1);
    EXPECT_TRUE(isOpen());
    // The flag is compared as a number: no entry is expected in the first round and one in the
    // second.
    EXPECT_EQ(save.dic_tipBillboards_guideID.size(), hasStory) << "what is new waits for the gift";
  }
}

TEST_F(RewardsTest, TracksShowWhatWaitsFirst) {
  account().uses["openBoxCount"] = 60;
  account().claimed["4"] = {0};
  tellAccount();
  UI_ListReward& tracks = *UI_ListReward::me;
  const Object& button = tracks.trackButtons[kCores]->object();
  // The button sets the count against the goal of the first step that isn't taken. Step 0 is
  // claimed, so it reads 60/30; once step 1 is taken too, the goal of step 2 makes it 60/60.
  EXPECT_EQ(button.find("tx_now")->get<Label>()->text, "60/30");
  EXPECT_TRUE(button.find("redPoint")->activeSelf());
  tracks.CallMe(kCores);
  const auto row = [&](int place) { return tracks.grid->child(place)->get<UI_ListRewardChild>(); };
  const int last = tracks.grid->childCount() - 1;
  // Steps that can be claimed come first in their own order, and a claimed one sinks to the end:
  // 1, 2, ..., 0.
  EXPECT_EQ(row(0)->myDataLine, 1);
  EXPECT_EQ(row(1)->myDataLine, 2);
  EXPECT_EQ(row(last)->myDataLine, 0);

  // The row is held itself because its place changes. After the claim the same object must be
  // found last, so rows are moved and not only filled anew.
  const Ref<UI_ListRewardChild> first = row(0);
  first->btn_complet->press();
  // A double press must claim step 1 once and must not run on into step 2, which is reached as
  // well.
  first->btn_complet->press();
  world.run(2.2);
  EXPECT_EQ(account().claimed.at("4"), (std::vector{0, 1}));
  EXPECT_EQ(row(last), first);
  EXPECT_EQ(button.find("tx_now")->get<Label>()->text, "60/60");
}

TEST_F(RewardsTest, AWeekThatEndsTakesItsClashesFromTheOpenTrack) {
  constexpr int kClashes = 1;
  tellAccount();
  account().attempts.clashesOfWeek = 1;
  tellAccount();
  UI_ListReward& tracks = *UI_ListReward::me;
  tracks.CallMe(kClashes);
  // Asks for the first child at each call, since the row that stood there may have moved by then.
  const auto first = [&] { return tracks.grid->child(0)->get<UI_ListRewardChild>(); };
  EXPECT_EQ(first()->statusID, UI_ListRewardChild::kReached);
  // Only the wall clock jumps by a week, 604,800 seconds. The world itself runs 1.5 seconds and
  // the account isn't told again, so the open track has to notice the new week by itself.
  world.clock.setWallClock(world.clock.utcNow().plusSeconds(7 * 24 * 3600));
  world.run(1.5);
  EXPECT_EQ(first()->statusID, UI_ListRewardChild::kNotYet);
}

TEST_F(RewardsTest, AFundThatIsBoughtOnItsPagePaysThereAtOnce) {
  constexpr int kGrowthFundTrack = 2;
  // Wins levels "1|0" to "1|9" with three stars each, so that progress isn't what holds the claim
  // back and only the purchase makes the difference.
  for (int level = 0; level < 10; ++level) account().levelStars["1|" + std::to_string(level)] = 3;
  account().items[kDiamonds] = 10'000;
  tellAccount();
  UI_ListReward& tracks = *UI_ListReward::me;
  tracks.CallMe(kGrowthFundTrack);
  const auto claim = [&] {
    tracks.grid->child(0)->get<UI_ListRewardChild>()->btn_complet->press();
    world.run(0.5);
    // The account has no entry for the track before its first claim, so it is enough to ask
    // whether one exists.
    return account().claimed.contains(std::to_string(kGrowthFundTrack));
  };
  EXPECT_FALSE(claim());
  // The page stays open between the purchase and the second claim; its rows have to learn of the
  // purchase without being opened again.
  tracks.btn_buyJiJin->press();
  world.run(0.5);
  EXPECT_TRUE(claim());
}

TEST_F(RewardsTest, ASecondClaimDoesntHideWhatTheFirstBrought) {
  showGained({.items = {{kGold, 100}}});
  world.run(0.3);
  showGained({.items = {{kDiamonds, 5}, {kStamina, 7}}, .weapons = {"9|2|1", "9|2|2"}});
  world.run(0.3);
  showGained({.items = {{kDiamonds, 1'500}}, .weapons = {"9|2|3"}});
  world.run(0.1);
  const std::string told = UIManager::uiManager->gainedToast->getBelow<Label>()->text;
  // What arrives while the toast is up is added to it: 5 and 1,500 diamonds become "x1 505", with
  // a space between the thousands, and two weapons and one more become "x3". Gold and stamina came
  // once and must still be there.
  for (const char* count : {"x100", "x1 505", "x7", "x3"}) EXPECT_NE(told.find(count), told.npos) << told;
}

TEST_F(RewardsTest, FiveClaimsAreSentAndThenThereIsAPause) {
  UI_ListReward& tracks = *UI_ListReward::me;
  // Asking already uses up a claim, so five questions in a row empty the allowance and the sixth
  // is refused.
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(tracks.mayClaim()) << i;
  EXPECT_FALSE(tracks.mayClaim());
  // A little over six seconds bring back at least one claim, which the next question spends. The
  // longer wait below brings back all five.
  world.run(6.1);
  EXPECT_TRUE(tracks.mayClaim());
  world.run(12.1);
  for (int i = 0; i < 5; ++i) EXPECT_TRUE(tracks.mayClaim()) << i;
}

TEST_F(RewardsTest, ChapterBoxesShowWhatIsInThemUntilTheyOpen) {
  tellAccount();
  UI_LevelStageReward& box = *UI_LevelStageReward::me;
  box.ReSetMe(1, 1);  // its last level isn't won
  EXPECT_FALSE(box.redPoint->activeSelf());
  // A box that can't be opened yet shows its contents in a popup, which has to be closed before
  // going on.
  box.BtnCheckGet();
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
  UI_PopCom::me->buttonOK->press();
  EXPECT_TRUE(box.redPointPrevious->activeSelf()) << "that of the first chapter waits";
  // The marks of the difficulties speak of the others, not of the one being looked at. The same
  // waiting box lights this mark once the second difficulty is shown.
  EXPECT_FALSE(box.redPointDifficulties[0]->activeSelf());
  box.ReSetMe(0, 2);
  EXPECT_TRUE(box.redPointDifficulties[0]->activeSelf());
  box.ReSetMe(0, 1);
  EXPECT_TRUE(box.redPoint->activeSelf());
  box.BtnCheckGet();
  // The second press comes while the first is under way. The account must list chapter 0 once in
  // the end.
  box.BtnCheckGet();
  world.run(3);
  EXPECT_TRUE(UIManager::uiManager->gainedToast);
  EXPECT_FALSE(box.redPoint->activeSelf());
  box.ReSetMe(1, 1);
  EXPECT_FALSE(box.redPointPrevious->activeSelf());
  EXPECT_EQ(account().claimed.at("stage"), std::vector{0});
}

TEST_F(RewardsTest, LettersAreReadTakenAndRemoved) {
  tellAccount();
  UI_Mail& mail = *UI_Mail::me;
  EXPECT_TRUE(mail.obj_outRedPoint->activeSelf());
  mail.BtnOpenSet();
  world.run(0.2);
  mail.BtnCloseSet();
  EXPECT_FALSE(mail.obj_outRedPoint->activeSelf()) << "the player knows of them";
  mail.BtnOpenSet();
  world.run(0.2);
  ASSERT_EQ(mail.titleGrid->childCount(), 2);
  const auto openFirst = [&] { mail.titleGrid->child(0)->get<Button>()->press(); };
  const Ref<Label> first = mail.titleGrid->child(0)->find("tx_title")->get<Label>();
  const std::string title = first->text;
  const DateTime came = timeOf(account().mails.begin()->second.date);
  // The offset is multiplied by 60 to get seconds, so kTimeZone counts minutes: 120 would show a
  // letter two hours later than its stored date.
  EXPECT_EQ(mail.titleGrid->child(0)->find("tx_time")->get<Label>()->text,
            came.plusSeconds(60 * kTimeZone).text());
  openFirst();  // nothing is in it
  EXPECT_EQ(first->text, title) << "it stays where it is";
  mail.btn_removeMail->press();
  mail.btn_removeMail->press();  // a double click: the next one isn't open
  ASSERT_TRUE(mail.titleGrid->child(0)->activeSelf());
  // The list keeps both rows and switches off the one it no longer needs; the letter that is left
  // stands in the first.
  ASSERT_FALSE(mail.titleGrid->child(1)->activeSelf());
  openFirst();
  // A letter whose contents weren't taken can't be removed, so it is still the selected one
  // afterwards.
  mail.btn_removeMail->press();
  EXPECT_FALSE(mail.selectNewsKey.empty()) << "something is in it";
  mail.btn_take->press();
  mail.btn_take->press();
  world.run(0.2);
  EXPECT_TRUE(mail.btn_isTakeOver->activeSelf());
  mail.btn_removeMail->press();
  EXPECT_FALSE(mail.titleGrid->child(0)->activeSelf());
  mail.BtnCloseSet();
  world.run(0.2);
  EXPECT_FALSE(mail.obj_outRedPoint->activeSelf());
  // A removed letter stays in the account with status -1; one that was only read has 0.
  EXPECT_EQ(account().mails.begin()->second.status, -1);
  // A letter with nothing set counts as unread, which is enough to light the mark again.
  account().mails["later"] = {};
  tellAccount();
  EXPECT_TRUE(mail.obj_outRedPoint->activeSelf());
}

TEST_F(RewardsTest, LettersStayReadWhenThePlayerSignsOutBesideThem) {
  tellAccount();
  UI_Mail::me->BtnOpenSet();
  world.run(0.2);
  UI_Mail::me->titleGrid->child(0)->get<Button>()->press();
  const std::string letter = UI_Mail::me->selectNewsKey;
  backend.loadingServerOver = true;
  backend.ErrorToRetrun(true);
  // The world doesn't run after the sign-out, so the read state has to reach the account within
  // that call.
  EXPECT_EQ(account().mails.at(letter).status, 0);
}

TEST_F(RewardsTest, CoresStayWhatTheyAreUntilTheyAreBrokenUp) {
  account().talentBooks = {{"3|1", {.count = 2}}, {"3|3", {.count = 1}}};
  tellAccount();
  UI_Break& bench = *UI_Break::me;
  bench.BtnOpenSet();
  const auto choose = [&](int place) {
    bench.bookGrid->child(place)->getBelow<Button>()->press();
    world.frame();
  };
  const Ref<Label> yield = bench.getShowGrid->child(0)->find("tx_count")->get<Label>();
  choose(0);
  choose(1);
  EXPECT_EQ(yield->text, "170");
  bench.ToBackBag();
  // Choosing only puts cores on the bench. The account still has both until they are broken.
  EXPECT_EQ(account().talentBooks.at("3|1").count, 2);
  choose(0);
  bench.btn_break->press();
  bench.btn_break->press();
  world.run(0.5);
  // Pressed half a second after the break began, while the bench still holds the player.
  world.input().pressKey("Escape");
  world.run(0.1);
  EXPECT_FALSE(isHidden(bench.object())) << "nobody can leave meanwhile";
  world.run(1);
  EXPECT_EQ(account().talentBooks.at("3|1").count, 1);
  EXPECT_TRUE(bench.obj_tip->activeSelf());
}

/// After a call that the service never answers.
class LostAnswerTest : public LobbyTest {
 protected:
  void expectWayOut() {
    world.run(60);
    const Object& button = UI_PopCom::me->buttonOK->object();
    Vec2 at{0, 0};
    ASSERT_TRUE(world.ui().screenPointOf(button, at));
    // It isn't enough that the button exists. The first thing hit at its place must belong to it,
    // or a cover left by the waiting call would swallow the press.
    EXPECT_TRUE(world.ui().hits(at).at(0)->isBelow(button));
  }
};

TEST_F(LostAnswerTest, BrokenCoresDontHoldThePlayer) {
  account().talentBooks = {{"3|1", {.count = 2}}};
  tellAccount();
  // Only the named call is refused, and only from here on, so the account has arrived normally
  // before.
  localCloud().troubles["Break"] = {.refuses = true};
  UI_Break& bench = *UI_Break::me;
  bench.BtnOpenSet();
  bench.bookGrid->child(0)->getBelow<Button>()->press();
  bench.btn_break->press();
  expectWayOut();
}

TEST_F(LostAnswerTest, NeitherDoesAChaptersBox) {
  tellAccount();
  localCloud().troubles["GetLevelStageReward"] = {.refuses = true};
  // This box can be claimed, so the press really sends the call instead of showing the contents.
  UI_LevelStageReward::me->ReSetMe(0, 1);
  UI_LevelStageReward::me->BtnCheckGet();
  expectWayOut();
}

}  // namespace
}  // namespace game
