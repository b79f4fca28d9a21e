// Guides lead somewhere, and always let the player go.
#include "data/state/items_state.h"
#include "engine/ui/ui.h"
#include "features/bag/ui_bag.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_team_edit.h"
#include "features/store/ui_store.h"
#include "features/tavern/ui_hero_store.h"
#include "features/weapons/ui_weapon_bag.h"
#include "features/weapons/ui_weapon_edit.h"
#include "features/weapons/ui_weapon_head.h"
#include "lobby/guides/lobby_guides.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "lobby/ui_level_btn_select.h"
#include "lobby/ui_tip_billboard.h"
#include "lobby/ways_to_grow.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "support/lobby_test.h"
#include "support/meet_account.h"
#include "support/panel_samples.h"
#include "ui/lg.h"
#include "ui/ui_click_tip.h"
#include "ui/ui_get_way.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

// Guide 33 leads to the team and is forced, so the sample shows the steward and the covered lobby.
PANEL(guide) {
  LobbyGuidePoint::me->ShowGuide(33);
}
PANEL(notices) {
  // Both lists are filled first, because the two calls below take their texts from them.
  ItemsState::me->dic_tipBillboards_guideID["Now open: The Deep"] = 0;
  ItemsState::me->list_tipInUpBillboards = {"Task done: Win 18 battles of the Adventure on Normal this week"};
  UI_TipBillboard::me->CallNewSysTemTip();
  UI_TipBillboard::me->CallTipInUpBillboard();
}

// Runs guides in a lobby that stands already and changes the save directly. Forced guides are
// recognised by the ring's b_forci, the others by a UI_ClickTip on the widget they mark.
class GuidesTest : public LobbyTest {
 protected:
  /// What the present step wants pressed.
  Ref<Object> forced() const {
    // Rings can be gone while their references are still in the list, hence the check. The widget
    // to press is the ring's parent.
    for (const Ref<Object>& ring : guide.clickSave) {
      if (ring && ring->parent()->get<UI_ClickTip>()->b_forci) return ring->parent();
    }
    return {};
  }
  // Names the topmost widget at the place of the battle button, for the message when the lobby is
  // not free.
  std::string inTheWay() {
    Vec2 point{0, 0};
    world.ui().screenPointOf(*UIManager::uiManager->main->find("btn_battle"), point);
    const auto hits = world.ui().hits(point);
    return hits.empty() ? "nothing" : hits.front()->path();
  }
  /// Whose second one leads to the team.
  void announceThree() {
    // Experience is all that the player has left, enough for a tour that raises a hero. The three
    // notices are told in the order written here.
    save.dic_HaveItems = {{kExperience, 50'000}};
    save.dic_tipBillboards_guideID = {{"one", kToTavern}, {"two", 33}, {"three", kToLeadership}};
    UI_TipBillboard::me->CallNewSysTemTip();
    world.run(1);
  }
  // The widget has to exist: the result of find() is used without a check.
  bool hasRing(const char* widget) { return bool(world.find(widget)->get<UI_ClickTip>()); }
  bool isHome() const { return bool(GuideTarget("btn_battle").seen()); }

  LobbyGuidePoint& guide = *LobbyGuidePoint::me;
};

TEST_F(GuidesTest, TheWayToADifficultyEndsAtItsNextBattle) {
  guide.ShowGuide(kToHard);
  world.run(1);
  EXPECT_TRUE(hasRing("btn_diffHard"));
  EXPECT_FALSE(hasRing("btn_battle"));
  clickOn(*world.find("btn_diffHard"));
  world.run(1);
  EXPECT_TRUE(hasRing("btn_battle"));

  // The second time Hard is already chosen, so the guide skips that step and marks the battle at
  // once.
  guide.ShowGuide(kToHard);
  world.run(1);
  EXPECT_FALSE(hasRing("btn_diffHard")) << "it is open already";
  EXPECT_TRUE(hasRing("btn_battle"));
}

TEST_F(GuidesTest, TheWayToAnItemEndsAtABattleThatGivesIt) {
  constexpr int kBlades = 56, kCannons = 59;  // emblems of the second battle and of the fifth
  // Victories in 2|0 to 2|3 make the fifth battle of Hard, index 4, the next one. The second,
  // index 1, can still be fought again.
  for (int level = 0; level < 4; ++level) save.dic_levelOpen["2|" + std::to_string(level)] = 1;
  // Takes the first way offered for an item and tells the index of the marked level. For the next
  // battle the ring lies on btn_battle instead of a level, which counts as 4 here; -1 means that
  // nothing is marked.
  const auto ringAfter = [&](int item) {
    UI_GetWay::me->CallSetMe(item);
    UI_GetWay::me->childWays[0]->find("btn_go")->get<Button>()->press();
    world.run(1);
    if (hasRing("btn_diffHard")) clickOn(*world.find("btn_diffHard"));
    world.run(1);
    for (const Ref<UI_ClickTip>& ring : UI_Level::me->object().allBelow<UI_ClickTip>()) {
      const Ref<UI_LevelBtnSelect> level = ring->object().get<UI_LevelBtnSelect>();
      if (level) return level->_dataLevelLine;
    }
    return hasRing("btn_battle") ? 4 : -1;
  };
  // ringAfter() presses the first way, so the test makes sense only while that way leads to Hard.
  ASSERT_EQ(KeyLists::StringToIntList((*Tables::me->dataItemM)[kBlades].getWay).front(), kToHard);
  EXPECT_EQ(ringAfter(kBlades), 1);
  EXPECT_EQ(ringAfter(kCannons), 4) << "the next one";
}

TEST_F(GuidesTest, TheWayToGiftsEndsAtThePageThatHasTheItem) {
  constexpr int kToGifts = 34, kBlades = 56, kCoreKeys = 36;  // sold by the week, and by the day
  // Goes to the page of gifts by hand, as an unforced guide only marks. The ring on btn_packWeek
  // appears if the item is sold by the week.
  const auto isMarked = [&](int item) {
    guide.ShowGuide(kToGifts, item);
    world.run(1);
    world.find("btn_store")->get<Button>()->press();
    world.run(1);
    world.find("btn_pageGifts")->get<Button>()->press();
    world.run(0.5);
    return hasRing("btn_packWeek");
  };
  EXPECT_TRUE(isMarked(kBlades));
  EXPECT_FALSE(isMarked(kCoreKeys));
}

TEST_F(GuidesTest, NoWayLeadsToWhatWasGivenOnce) {
  // A way that cannot be gone keeps its button, scaled to zero.
  const auto canGo = [&](int item, int way) {
    UI_GetWay::me->CallSetMe(item);
    return UI_GetWay::me->childWays.at(std::size_t(way))->find("btn_go")->localScale() != Vec3(0);
  };
  constexpr int kLocker = 87;  // comes with the first victory in the second battle
  // The second battle has been won in the fixture's save, so its first victory is spent. With only
  // "1|0" entered it lies ahead again.
  EXPECT_FALSE(canGo(kLocker, 0));
  save.dic_levelOpen = {{"1|0", 3}};
  EXPECT_TRUE(canGo(kLocker, 0));

  constexpr int kMuseumPiece = 42;  // a reward of the last main task alone
  EXPECT_TRUE(canGo(kMuseumPiece, 0));
  // Once every main task has an entry that is false, no reward of theirs is left to fetch.
  for (int task = 0; task < save.dataTaskMainM->Count(); ++task) save.dic_TaskMain[task] = false;
  EXPECT_FALSE(canGo(kMuseumPiece, 0));

  constexpr int kLightspire = 2;  // each floor brings diamonds once
  // Forgets which ways wait for a level, so that only the used-up floors can close this one.
  UI_GetWay::me->dic_showID_needLevelLine.clear();
  EXPECT_TRUE(canGo(kDiamonds, kLightspire));
  // The last floor is enough, since the floors below must have been won before it. Its number is
  // the first plus the count minus one.
  save.dic_levelOpen["1|" + std::to_string(kTower.first + save.dataLevelPataM->Count() - 1)] = 0;
  EXPECT_FALSE(canGo(kDiamonds, kLightspire));
}

TEST_F(GuidesTest, NoWayLeadsToAMarketWithoutTheItem) {
  constexpr int kTrainingSword = 37;  // comes only from there
  const auto& goods = save.dataStoreM->Table.Rows;
  // The market keeps row numbers, so the item is turned into its index in the table. The loop then
  // offers this row and the one after it, and only the first may open the way.
  const auto sword = std::ranges::find(goods, kTrainingSword, &StoreItemDataClass::_line) - goods.begin();
  const Ref<Object> way = UI_GetWay::me->childWays.at(0);
  for (const int row : {int(sword), int(sword) + 1}) {
    save.shopping.randomShop = {.since = gameClock().utcNow().text(), .rows = {row}};
    UI_Store::me->ResetShow();
    UI_GetWay::me->CallSetMe(kTrainingSword);
    EXPECT_EQ(way->find("btn_go")->localScale().x > 0, row == sword);
  }
  EXPECT_EQ(way->find("tx_notOpen")->get<Label>()->text, "Not on offer now");
  // A market this old has run out. What comes next is not known yet, so the way opens again
  // although the saved rows lack the item.
  save.shopping.randomShop.since = gameClock().utcNow().plusSeconds(-kMarketSeconds).text();
  UI_GetWay::me->CallSetMe(kTrainingSword);
  EXPECT_GT(way->find("btn_go")->localScale().x, 0) << "other goods have come";
}

TEST_F(GuidesTest, EveryGuideEndsAndLeavesTheLobbyFree) {
  // Without stamina and tries the battle buttons can be pressed here without leaving the lobby.
  save.dic_HaveItems[kStamina] = 0;  // none of them leads into a battle
  save.hasChongTuData.remainCount = 0;
  for (ForgeLine& line : save.dicWea_biuLine_buildBox) line.overKey = "0|2";  // nobody forges here
  // Every guide runs twice, first with the belongings of the fixture and then with none, since the
  // way often ends early for want of something.
  for (const bool isPoor : {false, true}) {
    if (isPoor) {
      save.dic_HaveItems.clear();
      save.FixItemZero();
    }
    for (const LobbyGuide& each : lobbyGuides()) {
      SCOPED_TRACE(std::to_string(each.id) + (isPoor ? ", poor" : ""));
      guide.ShowGuide(each.id);
      world.run(0.3);
      // Twelve steps are the limit, so a guide that never ends fails the checks below instead of
      // holding up the run. Each step gets 3.5 s to bring the next ring.
      for (int step = 0; step < 12 && (guide.isForcing() || LobbyGuidePoint::guideDoing); ++step) {
        if (const Ref<Object> target = forced()) clickOn(*target);
        world.run(3.5);
      }
      EXPECT_FALSE(guide.isForcing());
      EXPECT_FALSE(LobbyGuidePoint::guideDoing);
      EXPECT_FALSE(UIManager::uiManager->maskCanvas->active());
      guide.End();
      // A guide may have ended with a dialogue. It has to be answered, or it would lie over the
      // lobby and spoil the next guide.
      if (UI_PopCom::me->b_iAmOpen) UI_PopCom::me->buttonOK->press();
      UIManager::uiManager->SetAllPannelClose();
      world.run(1);
      EXPECT_TRUE(isHome()) << inTheWay();
    }
  }
}

TEST_F(GuidesTest, AWayThatBeginsWithTheLobbyLeadsToAPanelThatCanBeClosed) {
  const auto load = world.loadScene("lobby");
  while (!load->done) world.frame();
  // The call comes as soon as the scene is loaded. It is kept until the lobby has settled: nothing
  // is open after 0.4 s, and the tavern is after 1.4 s.
  LobbyGuidePoint::me->GoTo(kToTavern);
  world.run(0.4);
  EXPECT_FALSE(UI_HeroStore::me->Opening) << "the lobby isn't in order yet";
  world.run(1);
  EXPECT_TRUE(UI_HeroStore::me->Opening);
  UIManager::uiManager->SetAllPannelClose();
  EXPECT_FALSE(UI_HeroStore::me->Opening);
}

TEST_F(GuidesTest, GoLeadsToThePlaceOrSaysWhatIsMissing) {
  guide.GoTo(kToTavern);
  world.run(0.5);
  EXPECT_TRUE(UI_HeroStore::me->Opening);
  // The way closes the tavern first and only then finds the tower locked, so neither panel is open
  // at the end. The list of ways that wait for a level must hold it.
  guide.GoTo(25);  // the tower, which 2-5 opens
  world.run(0.5);
  EXPECT_FALSE(UI_HeroStore::me->Opening);
  EXPECT_NE(LobbyManager::me->lv_paTaPannel->anchoredPosition(), Vec2(0, 0));
  EXPECT_TRUE(UI_GetWay::me->dic_showID_needLevelLine.contains(25));
}

TEST_F(GuidesTest, AHarbourWithoutCargoShowsWhatItEarns) {
  // No time has passed since the last collection, so nothing lies in the harbour and the second
  // step marks the details instead.
  keptAccount().savedTime = gameClock().utcNow().text();
  guide.ShowGuide(43);
  world.run(0.5);
  ASSERT_TRUE(forced());
  clickOn(*forced());
  world.run(4);
  ASSERT_TRUE(forced());
  EXPECT_EQ(forced()->name(), "btn_callDetail");
}

TEST_F(GuidesTest, NoWayToTheTeamEndsAtAPurchase) {
  save.dic_levelOpen["1|9"] = 3;
  save.dic_HaveItems[kGold] = 9000;
  UI_TeamEdit& team = *UI_TeamEdit::me;
  // Every position without a hero gets a price that 9000 gold can pay. A ring on one of them would
  // lead the player to buy it by following the guide.
  for (const Ref<UI_ChHeadPoint>& place : team.uI_chHeadPoints) {
    if (!place->chKey.empty()) continue;
    save.dic_ChPoint_Price[place->_myPointID] = 5000;
    team.ResetChPoint(place->_myPointID);
  }
  guide.GoTo(kToAPosition);
  world.run(1);
  ASSERT_TRUE(team.iAmOpen);
  // The position can be pressed, so the missing ring is the guide's decision and not the result of
  // a locked button.
  ASSERT_TRUE(canBePressed(team.uI_chHeadPoints.at(9)->object())) << "it is for sale";
  EXPECT_FALSE(team.team->getBelow<UI_ClickTip>());
  EXPECT_EQ(UI_TeamEdit::WhyFull(), "No free position. Another costs 5 000 gold");
}

TEST_F(GuidesTest, OnAClosedDayTheChallengeSaysWhenItOpens) {
  gameClock().setWallClock(DateTime::of({2024, 1, 22, 12, 0, 0}));  // a Monday
  guide.ShowGuide(45);
  world.run(0.5);
  EXPECT_FALSE(guide.isForcing());
  EXPECT_EQ(UI_PopCom::me->tx_des->text, LG::St("L_notopentoday"));
}

TEST_F(GuidesTest, ToursThatCanLeadNowhereSayWhatIsMissing) {
  constexpr int kToRecruit = 38, kToRaiseATalent = 37, kMara = 16;
  // Takes away what each tour needs: heroes for sale, a weapon of level 10 and, with ten entries
  // in the list, unspent captain points.
  save.dic_heroStoreLine_NeedItem.clear();
  for (const auto& [hero, weapon] : save.dic_chKey_WeaKey) save.dic_WeaKey_Att.at(weapon)["level"] = 1;
  while (int(save.list_AddedGeniusLine.size()) < 10) save.list_AddedGeniusLine.push_back(0);
  for (const auto& [number, missing] :
       {std::pair{kToRecruit, "The bar is empty. New heroes are on their way"},
        {kToDeviceSlots, "The first device slot opens at weapon level 10"},
        {kToLeadership, "Every second captain level brings a point: win more stars"}}) {
    guide.ShowGuide(number);
    world.run(0.5);
    EXPECT_FALSE(guide.isForcing());
    EXPECT_EQ(UI_PopCom::me->tx_des->text, missing);
    UI_PopCom::me->buttonOK->press();
  }

  // Who isn't there is missed only when the tour has come to the team
  save.dic_TalentLine_HaveExp[0] = 500;
  // Removes the one hero to whom the talent belongs. The tour can't know this at its start, so it
  // goes through its first steps and stops in the team.
  for (const Ref<UI_ChHead>& head : UI_TeamEdit::me->team->allBelow<UI_ChHead>()) {
    if (head->_myDataLine == kMara) head->object().destroy();
  }
  guide.ShowGuide(kToRaiseATalent);
  world.run(0.5);
  for (int step = 0; step < 7 && forced(); ++step) {
    clickOn(*forced());
    world.run(4);
  }
  EXPECT_FALSE(guide.isForcing());
  EXPECT_EQ(UI_PopCom::me->tx_des->text, "Put Mara into the team first");
}

TEST_F(GuidesTest, ATourEndsWhereTheRestIsLocked) {
  // The day lets the tour begin, but the level doesn't. After the first press the steward has to
  // let go and uncover the screen, or the player would be stuck.
  gameClock().setWallClock(DateTime::of({2024, 1, 20, 12, 0, 0}));  // a Saturday: the challenge is open
  guide.ShowGuide(45);
  world.run(0.5);
  ASSERT_TRUE(forced());
  clickOn(*forced());
  world.run(4);
  EXPECT_FALSE(guide.isForcing()) << "this captain has not come so far";
  EXPECT_EQ(world.find("promptPanel(Clone)")->getBelow<Label>()->text, "Win 3-1 first");
  EXPECT_FALSE(UIManager::uiManager->maskCanvas->active());
}

TEST_F(GuidesTest, AForcedStepFollowsThePressAndCanBeLeft) {
  guide.ShowGuide(33);
  world.run(0.5);
  const Ref<Object> team = forced();
  ASSERT_TRUE(team);
  EXPECT_EQ(team->name(), "btn_team");
  const Ref<Object> other = UIManager::uiManager->main->find("btn_tasks");
  // While a step is forced, everything but the marked widget lies under a cover.
  EXPECT_FALSE(canBePressed(*other)) << "covered";
  clickOn(*team);
  // The ring goes with the press itself; the next one comes only when the team has opened, so
  // there is a moment without any.
  EXPECT_FALSE(forced());
  world.run(1.5);
  ASSERT_TRUE(forced());
  EXPECT_TRUE(forced()->get<UI_ChHead>()) << forced()->path();
  // The steward's own button ends the tour at any step and takes the cover away.
  guide.forciGuanJiaTip->find("btn_end")->get<Button>()->press();
  world.run(0.1);
  EXPECT_FALSE(guide.isForcing());
  UIManager::uiManager->SetAllPannelClose();
  world.run(0.1);
  EXPECT_TRUE(canBePressed(*other));
}

TEST_F(GuidesTest, TheStewardStandsInNobodysLight) {
  constexpr int kToTheNextBattle = 2;
  guide.ShowGuide(kToTheNextBattle);
  world.run(1);
  clickOn(*forced());
  world.run(1.5);
  const Ref<Object> level = world.find("level_pop");
  ASSERT_TRUE(forced() && forced()->isBelow(*level));
  int texts = 0;
  // Looks at each text of the panel that isn't empty and is on the screen; whatever lies on top
  // there must not belong to the steward.
  for (const Ref<Label>& text : level->allBelow<Label>(false)) {  // enemies, rewards, what the stars ask for
    Vec2 point{0, 0};
    if (text->text.empty() || !world.ui().screenPointOf(text->object(), point)) continue;
    ++texts;
    EXPECT_FALSE(world.ui().hits(point).front()->isBelow(*guide.forciGuanJiaTip)) << text->object().path();
  }
  // Keeps the loop from passing because it found nothing to look at.
  EXPECT_GT(texts, 10);
}

TEST_F(GuidesTest, NewsAreToldOneByOneAndTheStewardShowsOneOfThem) {
  const UI_TipBillboard& board = *UI_TipBillboard::me;
  // The animation of a new captain level holds the news back. They start once the flag is cleared.
  LobbyManager::me->userLvUpAniDoing = true;
  announceThree();
  EXPECT_FALSE(board.isAnnouncing()) << "the captain's new level comes first";
  LobbyManager::me->userLvUpAniDoing = false;
  world.run(1);
  // A notice leaves the save when it begins to be told, not when the row of them does: of three,
  // two are left during the first.
  EXPECT_EQ(save.dic_tipBillboards_guideID.size(), 2) << "who leaves now hears of them next time";
  for (const char* text : {"one", "two", "three"}) {
    EXPECT_TRUE(board.isAnnouncing());
    EXPECT_EQ(board.tx_miContent->text, text);
    world.run(4.1);
  }
  EXPECT_FALSE(board.isAnnouncing());
  // After the last notice the steward leads the tour of "two", number 33. The other two get plain
  // rings, and ending the tour doesn't start another.
  EXPECT_TRUE(guide.isForcing());
  guide.End();
  world.run(0.5);
  EXPECT_FALSE(guide.isForcing()) << "one tour is enough";
  EXPECT_TRUE(hasRing("btn_tavern") && hasRing("btn_leadership"));
}

TEST_F(GuidesTest, WhoClosesTheGameInATourIsOfferedItAgain) {
  const auto isNewsNextTime = [] { return std::ranges::count(keptAccount().news, "1|5") > 0; };
  // "1|5" is still being told in this session, so only "1|6" may come in as new, though the
  // account lists both.
  save.newsBeingTold = {"1|5"};
  meetAccount([](Account& account) { account.news = {"1|5", "1|6"}; });
  EXPECT_EQ(save.news, std::vector<std::string>{"1|6"});
  announceThree();
  // Three notices of about four seconds each are over by then, and the tour has begun.
  world.run(13);
  ASSERT_TRUE(guide.isForcing());
  EXPECT_TRUE(isNewsNextTime());
  // A panel is open when the tour ends, which counts as having arrived. Only then does the service
  // forget the notice.
  UI_Bag::me->BtnSetInMy();
  guide.End();
  world.run(1);
  EXPECT_FALSE(isNewsNextTime()) << "whoever closes it in the panel to which the tour led knows the way";
}

TEST_F(GuidesTest, WhoIsAboutSomethingIsNotLedAway) {
  announceThree();
  clickOn(*world.find("btn_bag"));
  // The bag stays open while the notices run out. That turns the tour into plain rings for good:
  // closing the bag later doesn't bring it back.
  world.run(6);
  EXPECT_FALSE(guide.isForcing());
  EXPECT_TRUE(UI_Bag::me->iAmOpen);
  UI_Bag::me->BtnSetColse();
  world.run(10);
  EXPECT_FALSE(guide.isForcing());
  EXPECT_TRUE(hasRing("btn_tavern") && hasRing("btn_team") && hasRing("btn_leadership"));
}

TEST_F(GuidesTest, APressThatComesLateForADialogueDoesNotEndTheTour) {
  LobbyManager::me->userLvUpAniDoing = true;
  announceThree();
  LobbyManager::me->userLvUpAniDoing = false;
  world.run(0.5);
  // Here the bag is open for one second only and closed long before the last notice, so the tour
  // still takes place.
  clickOn(*world.find("btn_bag"));
  world.run(1);
  UI_Bag::me->BtnSetColse();
  world.run(13);
  EXPECT_TRUE(guide.isForcing());
}

TEST_F(GuidesTest, AWayIsMarkedBesideTheRingOfTheLastOne) {
  guide.ShowGuide(13);  // the forge
  world.run(1);
  ASSERT_TRUE(world.find("btn_forge")->find("M_TipsImage"));
  // The button starts a guide from within its own press, while the ring of the former guide is
  // still there. Clearing up after that press must not take the new ring along.
  world.find("btn_tasks")->get<Button>()->onClick.set(guide, [this] { guide.ShowGuide(11); });
  clickOn(*world.find("btn_tasks"));
  world.run(1);
  EXPECT_TRUE(world.find("btn_heroes")->find("M_TipsImage"));
}

TEST_F(GuidesTest, ARingIsWholeAtTheEdgeOfItsList) {
  guide.ShowGuide(22);  // to the first talent
  world.run(1);
  clickOn(*world.find("btn_talents"));
  world.run(1);
  const Ref<Object> ring = world.find("talent_home")->find("M_TipsImage");
  ASSERT_TRUE(ring);
  // screenPointOf gives the middle of the part that the list leaves visible. If it is the middle
  // of the whole ring, to half a pixel, nothing is cut off.
  Vec2 middleOfWhatIsSeen{0, 0};
  ASSERT_TRUE(world.ui().screenPointOf(*ring, middleOfWhatIsSeen));
  EXPECT_LT(glm::distance(middleOfWhatIsSeen, world.ui().worldToScreen(ring->position())), 0.5f);
}

TEST_F(GuidesTest, TheRingOnAFreePositionGoesWhenAHeroHasJoinedAtAnother) {
  const UI_TeamEdit& team = *UI_TeamEdit::me;
  for (const int number : {kToAPosition, kToAFreePosition}) {
    // The first round puts a hero into the team, so a hero and a position must still be free for
    // the second.
    ASSERT_TRUE(aHeroCouldJoin());
    guide.GoTo(number);
    world.run(1);
    const Ref<UI_ClickTip> ring = team.team->getBelow<UI_ClickTip>();
    ASSERT_TRUE(ring);
    // Another open, empty position than the marked one. There has to be one, as the result of the
    // search is used without a check.
    const auto isOther = [&](const Ref<UI_ChHeadPoint>& place) {
      return place->openMe && place->chKey.empty() && !ring->object().isBelow(place->object());
    };
    clickOn((*std::ranges::find_if(team.uI_chHeadPoints, isOther))->object());
    world.run(0.5);
    // Choosing a position is not enough to remove the ring; it goes when the hero has joined,
    // wherever that was.
    EXPECT_TRUE(team.team->getBelow<UI_ClickTip>());
    clickOn(team.btn_selectRoleToTeam->object());
    world.run(0.5);
    EXPECT_FALSE(team.team->getBelow<UI_ClickTip>());
  }
}

TEST_F(GuidesTest, WhoeverIsPastAStepNeedsNoRingThere) {
  const UI_TeamEdit& team = *UI_TeamEdit::me;
  guide.GoTo(15);  // to the weapon of a hero
  world.run(1);
  const Ref<UI_ClickTip> ring = team.team->getBelow<UI_ClickTip>();
  ASSERT_TRUE(ring);
  for (const Ref<UI_ChHead>& head : team.team->allBelow<UI_ChHead>()) {
    // Presses the first hero who doesn't carry the ring.
    if (ring->object().isBelow(head->object())) continue;
    clickOn(head->object());
    break;
  }
  world.run(1);
  EXPECT_TRUE(ring) << "the player may still go back";
  clickOn(team.myWeapon->object());
  world.run(0.5);
  // The reference turns empty when the ring is destroyed. That happens once the weapon is open, as
  // the marked step has been passed by another way.
  EXPECT_FALSE(ring);
}

TEST_F(GuidesTest, AWayBeginsWhereAHeroChoosesAWeapon) {
  // Opens the weapon bag as a hero's choice, four layers deep. The guide must close all of them,
  // since its first ring lies on a button of the lobby.
  UI_TeamEdit::me->BtnOpenSet();
  UI_TeamEdit::me->chHeadDic.at("13|1")->DownPointer();
  UI_TeamEdit::me->myWeapon->OnClick();
  LobbyManager::me->ui_WeaponEdit->BtnChangeWeapon();
  ASSERT_TRUE(UI_WeaponBag::me->iAmOpen);
  guide.ShowGuide(13);
  world.run(1);
  EXPECT_TRUE(isHome()) << inTheWay();
}

TEST_F(GuidesTest, ANoticeLiesOverNoPageThatIsOpenedMeanwhile) {
  // The reference is taken before the page opens, so that the same object can be seen to
  // disappear; its text then moves to the toast.
  const Ref<Object> notice = UI_TipBillboard::me->upTip;
  UIManager::CallTipInUpBillborad("Task done");
  world.run(1.5);
  ASSERT_TRUE(notice->activeSelf());
  UI_TeamEdit::me->BtnOpenSet();
  world.run(0.2);
  EXPECT_FALSE(notice->activeSelf());
  EXPECT_EQ(world.find("promptPanel(Clone)")->getBelow<Label>()->text, "Task done")
      << "it goes on as a toast";
}

}  // namespace
}  // namespace game
