// Talents: they rise in the library, and their cores go into the slots of heroes.
#include "rules/talents.h"

#include "backend/client/account_changed.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/ui_genius.h"
#include "features/talents/ui_talent.h"
#include "features/talents/ui_talent_book_bag.h"
#include "features/talents/ui_talent_home.h"
#include "features/talents/ui_talent_wash.h"
#include "lobby/guides/guide_finders.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_description.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

// The first number of a key is the hero's row, here 13. `.at(kHero)` throws when the sample
// account has no such hero, so the tests depend on that hero being there.
constexpr char kHero[] = "13|1";

void fillLibrary() {
  SaveManager& save = *SaveManager::me;
  save.dic_TalentLine_Level = {{5, 20}, {9, 7}, {0, 3}};
  // Talent 0 holds exactly the 90 fragments that its rise from level 3 to 4 uses up, and a test
  // expects 0 to remain. Talents 2 and 20 have fragments but no entry among the levels, so a rise
  // that is refused can be told by the entry still missing.
  save.dic_TalentLine_HaveExp = {{0, 90}, {2, 25}, {9, 40}, {20, 140}};
  // The hero carries talent 9 with quality 3. This fills slot 0 and leaves slot 1 free, which the
  // tests of slots count on.
  save.dic_ChKey_TalentID_QualityID[kHero] = {{"9", 3}};
  // Six entries, of which the page of all cores shows five. A new entry here changes the counts
  // that a test expects.
  save.dic_HaveTalentBook = {{"0|2", 3}, {"9|2", 1}, {"12|4", 1}, {"20=7|3", 1}, {"27|3", 2}, {"2|1", 2}};
}

// The slots belong to the hero who was pressed last, so this must run before `slot`.
void lookAtHero() {
  UI_RoleSet::me->BtnCloseSet();
  UI_TeamEdit::me->BtnOpenSet();
  UI_TeamEdit::me->chHeadDic.at(kHero)->DownPointer();
}
Ref<UI_TalentPoint> slot(std::size_t number) {
  return UI_Talent::me->allPoints.at(number);
}

}  // namespace

PANEL(talent_library_at_first) {
  fillLibrary();
  // Forgets a talent chosen earlier, so that the library has to open without one.
  UI_TalentHome::me->selectHead = nullptr;
  UI_TalentHome::me->BtnOpenSet();
}
PANEL(talent_library) {
  fillLibrary();
  SaveManager::me->dic_TalentLine_Level[20] = 5;  // the next level ends the improving of its cores
  UI_TalentHome::me->BtnOpenSet();
  UI_TalentHome::me->ResetLeft(20);
}
PANEL(talent_library_highest) {
  fillLibrary();
  UI_TalentHome::me->BtnOpenSet();
  // Talent 5 stands at level 20, the highest, so the panel has no next level to offer.
  UI_TalentHome::me->ResetLeft(5);
}
PANEL(talent_slotting) {
  fillLibrary();
  lookAtHero();
  slot(1)->DoPointerUpTalent();
  // This is the core that suits the hero, so it is on the page shown first.
  UI_TalentWash::me->bag->Choose("27|3");
}
PANEL(leadership) {
  SaveManager::me->_userLevel = 14;
  SaveManager::me->list_AddedGeniusLine = {0, 2, 3, 40};
  UI_Genius::me->BtnOpenSet();
}

namespace {

class TalentPanelsTest : public LobbyTest {
 protected:
  TalentPanelsTest() { fillLibrary(); }
  UI_TalentHome& library = *UI_TalentHome::me;
};

TEST_F(TalentPanelsTest, RiseForFragmentsAndGold) {
  save.dic_HaveItems[kGold] = 1000;
  library.BtnOpenSet();
  library.ResetLeft(0);
  // Level 3 lies two steps above level 1: 7.5 + 2 * 0.375 = 8.25.
  EXPECT_EQ(library.attRows[0]->find("now")->get<Label>()->text, "8.25%") << "7.5% and two steps of 0.375%";
  library.BtnLevelUp();  // exactly as many fragments as it takes
  EXPECT_EQ(save.dic_TalentLine_Level.at(0), 4);
  EXPECT_EQ(save.dic_TalentLine_HaveExp.at(0), 0);
  // The step from level 3 to 4 costs 300 gold, which leaves 700. The next press therefore fails
  // for want of fragments, not of gold.
  EXPECT_EQ(save.dic_HaveItems.at(kGold), 700);
  EXPECT_EQ(backend.readyDic_talentLine_newLevel.at(0), 4);
  EXPECT_EQ(library.dic_talentLine_headCom.at(0)->_nowLevel, 4);

  library.BtnLevelUp();
  EXPECT_EQ(save.dic_TalentLine_Level.at(0), 4) << "no fragments left";
  // Talent 20 already has fragments enough, so gold alone is lacking. The button proves it when it
  // lights up at 1000 gold.
  save.dic_HaveItems[kGold] = 99;
  library.ResetLeft(20);
  library.BtnLevelUp();
  EXPECT_FALSE(save.dic_TalentLine_Level.contains(20)) << "too dear";
  const Ref<Image> look = library.btnTs_levelUp->object().get<Image>();
  EXPECT_EQ(look->shape, "button off");
  save.dic_HaveItems[kGold] = 1000;
  // The image was fetched before and is read again without another `ResetLeft`, so the news of
  // changed items must itself refresh the button that is on show.
  accountChanged({"items"});  // a reward claimed over the library
  EXPECT_EQ(look->shape, "button primary");
  library.ResetLeft(5);
  library.BtnLevelUp();
  EXPECT_EQ(save.dic_TalentLine_Level.at(5), 20) << "the highest";
}

TEST_F(TalentPanelsTest, HeroesShowWhatTheLibraryChanged) {
  save.dic_HaveItems[kGold] = 1000;
  save.dic_TalentLine_HaveExp[9] = 1000;
  lookAtHero();
  EXPECT_EQ(slot(0)->tx_Level->text, "Lv. 7");
  library.OpenMeFrmRoleSet(9, true);
  library.BtnLevelUp();
  library.BtnCloseSetSave();
  EXPECT_EQ(slot(0)->tx_Level->text, "Lv. 8");
}

TEST_F(TalentPanelsTest, TheFirstTalentLeadsToItsHeroesAndBack) {
  // Gives another hero talent 0, so that the way to the team has someone to mark.
  save.dic_ChKey_TalentID_QualityID["0|1"] = {{"0", 2}};
  library.BtnOpenSet();
  library.ResetLeft(0);
  library.GoToTeam();
  EXPECT_FALSE(library.b_iAmOpen);
  EXPECT_TRUE(UI_TeamEdit::me->chHeadDic.at("0|1")->selectTalentBox->active());
  // The team was reached from the library, so closing it has to bring the library back.
  UI_TeamEdit::me->BtnCloseSet();
  EXPECT_TRUE(library.b_iAmOpen);
}

TEST_F(TalentPanelsTest, OnlyFreeSlotsAskForACoreAndOnlyForAnotherTalent) {
  lookAtHero();
  slot(0)->DoPointerUpTalent();
  UI_TalentWash& choice = *UI_TalentWash::me;
  EXPECT_FALSE(choice.b_Opening) << "it is filled";
  slot(1)->DoPointerUpTalent();
  EXPECT_TRUE(choice.b_Opening);
  EXPECT_FALSE(choice.btn_goWash->clickable);
  EXPECT_EQ(choice.bag->grid->childCount(), 1) << "one suits the hero";
  choice.bag->SelectChoicePannelPage(UI_TalentBookBag::kAll);
  EXPECT_EQ(choice.bag->grid->childCount(), 5) << "without those that are only fragments";
  // The hero carries talent 9 with quality 3. The same talent with quality 2 is still refused: the
  // choice stays open and slot 1 stays empty.
  choice.bag->Choose("9|2");
  choice.BtnGoWash();
  EXPECT_TRUE(choice.b_Opening) << "the hero has that talent";
  EXPECT_EQ(slot(1)->talentID, "");
  EXPECT_TRUE(choice.btn_goWash->clickable);
  choice.bag->SelectChoicePannelPage(UI_TalentBookBag::kRecommended);
  EXPECT_FALSE(choice.btn_goWash->clickable) << "this page doesn't show the chosen core";
}

TEST_F(TalentPanelsTest, TakingACoreOutAsksOnlyWhoCanPayForIt) {
  save.dic_levelOpen["1|6"] = 3;
  lookAtHero();
  slot(0)->DoPointerUpTalent();
  // The price less one comes first, then the exact price. The order matters because the question,
  // once open, would stay open and spoil the check for the poorer player.
  for (const int gold : {kTakeOutGold - 1, kTakeOutGold}) {
    save.dic_HaveItems[kGold] = gold;
    UI_TalentWash::me->BtnDown();
    EXPECT_EQ(UI_PopCom::me->b_iAmOpen, gold == kTakeOutGold);
  }
}

TEST_F(TalentPanelsTest, AGuideFindsTheCoreOfATalentOrElseOneThatSuits) {
  constexpr int kSpite = 12;  // doesn't suit the hero, so it isn't on the first page
  lookAtHero();
  slot(1)->DoPointerUpTalent();
  world.run(1);
  const auto found = [] {
    // No core at all becomes "none", so a failed search shows up as a wrong text and not as a null
    // access.
    const Ref<Object> core = SetClickToTalentBook(kSpite).seen();
    return core ? core->getAbove<UI_TalentBookItem>()->talentKey : "none";
  };
  save.dic_HaveTalentBook.erase("12|4");
  EXPECT_EQ(found(), "27|3");
  // Talent 12 is not on the first page, so the finder must get beyond that page to return its
  // core. Without that core it falls back to the one that suits.
  save.dic_HaveTalentBook["12|4"] = 1;
  EXPECT_EQ(found(), "12|4");
}

TEST_F(TalentPanelsTest, WithoutAPointTheButtonToLearnIsGrey) {
  UI_Genius& tree = *UI_Genius::me;
  for (const bool hasPoint : {false, true}) {
    // `hasPoint` counts as 0 or 1, so level 1 stands for no point and level 2 for the first one.
    save._userLevel = 1 + hasPoint;
    tree.BtnOpenSet();
    const Object& first = tree.object().allBelow<UI_GeniusHead>(false).front()->icon->object();
    EXPECT_EQ(first.get<UI_Description>()->offers()[0].isPossible, hasPoint);
  }
}

TEST_F(TalentPanelsTest, LeadersLearnOneOfALayerAndCanBeginAnew) {
  save._userLevel = 4;  // two points
  UI_Genius& tree = *UI_Genius::me;
  tree.BtnOpenSet();
  tree.PointToUp(1);
  EXPECT_TRUE(save.list_AddedGeniusLine.empty()) << "the layer before it comes first";
  // Rows 0 and 1 use up the two points, so rows 2 and 19 find none left.
  for (const int row : {0, 1, 2, 19}) tree.PointToUp(row);
  EXPECT_EQ(save.list_AddedGeniusLine, (std::vector<int>{0, 1})) << "one of a layer, two in all";
  EXPECT_TRUE(backend.geniusIsChge);
  tree.ResetPoint();
  EXPECT_TRUE(save.list_AddedGeniusLine.empty());
}

}  // namespace
}  // namespace game
