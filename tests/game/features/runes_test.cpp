// Rune pages: gems go on the board, wake their sets, rise, and make heroes stronger.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "features/roster/ui_team_edit.h"
#include "features/runes/ui_diamond_build.h"
#include "features/runes/ui_diamond_synthetic.h"
#include "features/runes/ui_gem_head.h"
#include "features/runes/ui_rune.h"
#include "features/runes/ui_rune_level_up.h"
#include "features/runes/ui_rune_mettle.h"
#include "features/runes/ui_rune_t_part.h"
#include "lobby/lobby_guide_point.h"
#include "rules/gems.h"
#include "rules/item_rows.h"
#include "service/grants.h"
#include "support/lobby_test.h"
#include "support/meet_account.h"
#include "support/panel_samples.h"
#include "ui/info_image_tip.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

/// Gems of all kinds; the first five share a set of five.
void fillBag() {
  // A world whose client already knows gems keeps its bag, so calling openPage again doesn't
  // replace gems that lie on a page.
  if (!SaveManager::me->dic_GemKey_Exp.empty()) return;
  Account& account = keptAccount();
  account.gems.clear();
  account.items[kRuneEssence] = 500;
  account.items[6] = 64;
  // The level falls as the bag grows: kind 0 is added to an empty bag and gets level 10, kind 18
  // finds nine gems there and gets level 1. Tests below pick gems by place and rely on these ten
  // different levels.
  for (const int kind : {0, 3, 6, 9, 12, 1, 2, 4, 5, 18})
    addGem(account, kind, 10 - int(account.gems.size()));
  // The gems were put into the service's account only; this call brings them to the client, and
  // the half second lets the answer arrive.
  tell(calls::GetUserItems{}, *PlayFabManager::me);
  world().run(0.5);
}
Ref<UI_GemHead> gemIn(const Ref<Object>& grid, int place) {
  return grid->child(place)->get<UI_GemHead>();
}
// The position has to be selected first, because pressing a gem without one places nothing. A
// placed gem leaves the choice grid, so place 0 holds another gem at the next call and a row of
// calls uses up the bag from the front.
void put(const std::string& position) {
  UI_Rune::me->SelectPosition(position);
  gemIn(UI_Rune::me->choiceGrid, 0)->DownPointer();
}
void openPage() {
  fillBag();
  SaveManager::me->newGameInfoOver = {1};  // knows the pictures that explain it
  UI_Rune::me->BtnOpenRuneSet(0);
}

}  // namespace

PANEL(rune_page) {
  openPage();
  for (const char* position : {"father1", "father2", "father3", "father4", "father5"}) put(position);
}
PANEL(rune_page_camp) {
  openPage();
  SaveManager::me->inTeamList.resize(2);  // one less than the bond takes
  // The team was changed behind the page's back, so the page must be reset before the states of
  // its camps fit the two heroes left.
  UI_Rune::me->ResetRunePannel(0);
  UI_Rune::me->mettleHeads[0]->DownPointer();
}
PANEL(rune_page_explained) {
  UIManager::uiManager->infoImageTip->BtnCallImageInfo(1);
}
PANEL(gem_bench) {
  openPage();
  UI_DiamondBuild::me->ButtonInSet();
}
PANEL(gem_merge) {
  openPage();
  UI_DiamondSynthetic::me->BtnOpenSet();
  gemIn(UI_DiamondSynthetic::me->grid, 4)->DownPointer();
}
PANEL(gem_risen) {
  openPage();
  // Declared outside the lambda because the key is needed after it; the gem of level 5 is only
  // there to be used, so its key is dropped.
  std::string young;
  meetAccount([&](Account& account) {
    young = addGem(account, 0, 1);
    addGem(account, 0, 5);
  });
  UI_Rune_LevelUp::me->CallMe(young);
  // The page is switched before a gem is pressed, since it changes the order of the grid and with
  // it which gem stands at place 0.
  UI_Rune_LevelUp::me->SetWeaChoicePannelPage(1);
  gemIn(UI_Rune_LevelUp::me->grid, 0)->DownPointer();
  UI_Rune_LevelUp::me->Btn_Cloud_LevelUp();
}
PANEL(gem_feeding) {
  openPage();
  UI_Rune_LevelUp::me->CallMe(UI_Rune::gems(true).back());
  gemIn(UI_Rune_LevelUp::me->grid, 1)->DownPointer();
}

namespace {

class RunesTest : public LobbyTest {
 protected:
  RunesTest() { openPage(); }
  Account& account() { return keptAccount(); }
  // Reads the total of page 0; at() throws when the page has no totals yet, so a missing entry
  // isn't mistaken for a bonus of zero.
  float physicalDamage() { return save.dic_RuneID_AllAtt.at(0).at(save.gemAttNamas[3]); }

  // Bound before the constructor body calls openPage, so UI_Rune::me must exist as soon as
  // LobbyTest has been built.
  UI_Rune& page = *UI_Rune::me;
};

TEST_F(RunesTest, PicturesExplainThePageOnce) {
  const InfoImageTip& tip = *UIManager::uiManager->infoImageTip;
  // Closes the page first, so that each call is a new opening, and returns whether the pictures
  // are visible after it.
  const auto opensWithPictures = [&] {
    page.BtnCloseRuneSet();
    page.BtnOpenRuneSet(0);
    return !isHidden(tip.object());
  };
  // The fixture marked the pictures as seen; without clearing that, no opening here would show
  // them.
  save.newGameInfoOver.clear();
  // An opening during the guide must not count as having seen the pictures, or the next
  // expectation would fail.
  LobbyGuidePoint::guideDoing = true;
  EXPECT_FALSE(opensWithPictures()) << "the guide goes on";
  LobbyGuidePoint::guideDoing = false;
  EXPECT_TRUE(opensWithPictures());
  UIManager::uiManager->SetAllPannelClose();
  EXPECT_TRUE(isHidden(tip.object()));
  EXPECT_FALSE(page.b_iAmOpen) << "the way home leads past them";
  // The pictures have been shown once by now, so this opening comes without them.
  EXPECT_FALSE(opensWithPictures());
}

TEST_F(RunesTest, ASetOfFiveWakesAndStays) {
  gemIn(page.choiceGrid, 0)->DownPointer();
  EXPECT_TRUE(save.dic_RuneID_Pos[0].empty()) << "no position is chosen";

  for (const char* position : {"father1", "father2", "father3", "father4", "father5"}) put(position);
  EXPECT_EQ(save.dic_RuneID_AwakeSets.at(0), std::vector<int>{11});
  EXPECT_GE(physicalDamage(), 0.12f) << "the set raises physical damage";
  const std::vector<Ref<Object>>& lines = page.tPart1->gemLineList;
  for (int line = 0; line < 8; ++line) EXPECT_EQ(lines[std::size_t(line)]->activeSelf(), line < 4) << line;
  EXPECT_EQ(page.tPart1->GetFatherTransform("father2")->_awakedSetID, 11);

  // The key is copied before the page is closed, to follow the same gem through the service's
  // account and through its removal.
  const std::string second = save.dic_RuneID_Pos[0].at("father2");
  page.BtnCloseRuneSet();
  world.run(1);
  EXPECT_EQ(account().runePages.at(0).gems.at("father2"), second);
  EXPECT_EQ(account().runePages.at(0).sets, std::vector<int>{11});
  EXPECT_TRUE(account().gems.at(second).isFitted);

  page.BtnOpenRuneSet(0);
  page.SelectPosition("father2");
  page.TakeDownGem();
  EXPECT_TRUE(save.dic_RuneID_AwakeSets.at(0).empty());
  // The entry stays in the table with the value false; at() would throw if taking the gem down
  // erased it.
  EXPECT_FALSE(save.dic_GemKey_InTeam.at(second));
  // Ten gems less the four still on the page: gems(true) leaves out those that are fitted.
  EXPECT_EQ(UI_Rune::gems(true).size(), 6u);
}

TEST_F(RunesTest, AGemExplainsItselfUnderThePointer) {
  // Gives the interface a moment to lay out the grid before a screen position is asked of it.
  world.run(0.1);
  Vec2 point{0, 0};
  ASSERT_TRUE(world.ui().screenPointOf(*page.choiceGrid->child(0), point));
  world.input().movePointer(point);
  // The pointer has to rest on the gem for a while before its description is read.
  world.run(0.7);
  EXPECT_TRUE(UI_DescriptionManager::me->tx_title->text.starts_with("Coral Lv. 10"));
  EXPECT_NE(UI_DescriptionManager::me->tx_des->text.find("Swordfish"), std::string::npos);
}

TEST_F(RunesTest, AMarkFindsAllGemsOfItsSet) {
  // Collects the gems anew at each call, because pressing a mark changes what the grid shows.
  const auto shown = [this] { return page.choiceGrid->allBelow<UI_GemHead>(false); };
  const std::size_t all = shown().size();
  const Ref<Button> northWind = page.setMarks->child(10)->get<Button>();  // of five gems
  northWind->press();
  const std::size_t found = shown().size();
  EXPECT_GE(found, 5u);
  EXPECT_LT(found, all);
  for (const Ref<UI_GemHead>& gem : shown()) EXPECT_EQ(gemKeyOf(gem->key).sets[2], 11) << gem->key;
  // A second press on the same mark lifts the filter, and the count returns to that of the whole
  // bag.
  northWind->press();
  EXPECT_EQ(shown().size(), all);
}

TEST_F(RunesTest, CampsOfThoseWhoWearThePageLeadToTheirBonds) {
  UI_Rune_MettleHead& watch = *page.mettleHeads[0];
  UI_Rune_MettleHead& sails = *page.mettleHeads[1];
  EXPECT_EQ(watch.status, "awake");
  EXPECT_EQ(sails.status, "lock");
  // With the team cut to two heroes the first bond is no longer awake but can be woken, which is
  // the state the button to the team needs.
  save.inTeamList.resize(2);
  page.ResetRunePannel(0);
  EXPECT_EQ(watch.status, "canAwake");

  const Ref<Button> toTeam = page.mettleDesPannel->get<UI_Rune_MettleDes>()->btn_Awake;
  // The locked bond is tried first, as its button must leave the page open; the press for the
  // other one closes it and opens the team.
  sails.DownPointer();
  toTeam->press();
  EXPECT_TRUE(page.b_iAmOpen) << "there are too few heroes to choose from";
  watch.DownPointer();
  toTeam->press();
  EXPECT_FALSE(page.b_iAmOpen);
  EXPECT_TRUE(UI_TeamEdit::me->iAmOpen);

  page.BtnOpenRuneSet(3);
  EXPECT_FALSE(watch.object().activeSelf()) << "nobody wears this page";
}

TEST_F(RunesTest, AGemRisesOnItsPlace) {
  put("father7");
  const std::string highest = save.dic_RuneID_Pos[0].at("father7");
  EXPECT_EQ(UI_Rune::GetGemLevel(highest), 10);
  page.SelectPosition("father8");
  // The gem of level 10 went to father7, so nine remain at places 0 to 8 and the last of them is
  // the one of level 1.
  gemIn(page.choiceGrid, 8)->DownPointer();  // of level 1
  const std::string gem = save.dic_RuneID_Pos[0].at("father8");

  UI_Rune_LevelUp& feeding = *UI_Rune_LevelUp::me;
  feeding.CallMe(gem);
  // Pressed with no gem chosen as food, this must leave the key as it was.
  feeding.btn_levelUp->press();
  world.run(1);
  EXPECT_EQ(feeding.selectKey, gem) << "nothing is chosen";
  gemIn(feeding.grid, 0)->DownPointer();
  // Turning to the other order moves the gems in the grid, so the choice has to belong to the gem
  // and not to its place.
  feeding.SetWeaChoicePannelPage(1);  // what is chosen stays so
  feeding.btn_levelUp->press();
  world.run(1);
  // A gem gets another key when it rises. The rune page, selectKey and the table of fitted gems
  // must all move to the new key, or the gem would be lost from its position.
  const std::string risen = save.dic_RuneID_Pos[0].at("father8");
  EXPECT_NE(risen, gem);
  EXPECT_EQ(feeding.selectKey, risen);
  // Ten gems less the one that was fed; the risen gem replaces its old entry instead of adding
  // one.
  EXPECT_EQ(save.dic_GemKey_Exp.size(), 9u);
  EXPECT_TRUE(save.dic_GemKey_InTeam.at(risen));
  feeding.BtnCleseMe();
  EXPECT_EQ(page.tPart1->GetFatherTransform("father8")->gem->key, risen);
}

TEST_F(RunesTest, RoughGemsComeFirstOrLast) {
  // This is the second rough gem: the one of kind 18 and level 1 from fillBag is the other, which
  // gives the digits 1 and 3 below.
  meetAccount([](Account& account) { addGem(account, kFeedingGem, 3); });
  UI_Rune_LevelUp& feeding = *UI_Rune_LevelUp::me;
  feeding.CallMe(UI_Rune::gems(true, true).front());
  // Writes one character per gem in the order of the grid. There are ten, since the bag now holds
  // eleven and the gem being fed isn't offered as food.
  const auto levelsOfRough = [&] {
    std::string levels;  // "-" for another gem
    for (const Ref<UI_GemHead>& gem : feeding.grid->allBelow<UI_GemHead>(false)) {
      const bool isRough = gemKeyOf(gem->key).kind == kFeedingGem;
      levels += isRough ? std::to_string(UI_Rune::GetGemLevel(gem->key)) : "-";
    }
    return levels;
  };
  EXPECT_EQ(levelsOfRough(), "13--------");
  feeding.BtnPageQuality(false);
  EXPECT_EQ(levelsOfRough(), "--------13");
  feeding.BtnPageQuality(true);
  EXPECT_EQ(levelsOfRough(), "13--------");
  // Only the order of the levels turns round, from 13 to 31; the rough gems stay in front as
  // BtnPageQuality(true) left them.
  feeding.SetWeaChoicePannelPage(1);
  EXPECT_EQ(levelsOfRough(), "31--------");
}

TEST_F(RunesTest, ChipsBecomeGems) {
  UI_DiamondBuild& bench = *UI_DiamondBuild::me;
  bench.ButtonInSet();
  world.run(0.5);
  // A gem takes 10 chips, so 64 chips make 6 gems and leave the 4 that are counted below.
  EXPECT_TRUE(bench.gridText->text.ends_with(": 6")) << "as many as there are chips for";
  bench.startButton->press();
  world.run(0.3);
  EXPECT_TRUE(bench.makingPanel->object().activeSelf());
  EXPECT_FALSE(bench.takeAllButton->object().activeSelf());
  world.run(1);
  // The chips are already paid while the gems are still on the bench; only taking them raises the
  // bag from 10 to 16.
  EXPECT_EQ(save.dic_HaveItems.at(6), 4);
  EXPECT_EQ(save.dic_GemKey_Exp.size(), 10u) << "not taken yet";
  bench.takeAllButton->press();
  world.run(0.5);
  EXPECT_EQ(save.dic_GemKey_Exp.size(), 16u);
  EXPECT_TRUE(bench.startButton->object().activeSelf());
}

TEST_F(RunesTest, LuckRaisesAGem) {
  UI_DiamondSynthetic& merging = *UI_DiamondSynthetic::me;
  merging.BtnOpenSet();
  gemIn(merging.grid, 9)->DownPointer();
  EXPECT_EQ(UI_Rune::GetGemLevel(merging.selectKey), 1);
  merging.btn_merge->press();
  // The second press falls into the merge that is already running, and the gem still ends at level
  // 2, not 3.
  merging.btn_merge->press();
  merging.BtnCloseSet();
  EXPECT_FALSE(isHidden(merging.object())) << "stays until it is done";
  world.run(1.5);
  // Read through selectKey again, because a gem that rises gets a new key and the selection has to
  // follow it.
  EXPECT_EQ(UI_Rune::GetGemLevel(merging.selectKey), 2);
  EXPECT_EQ(save.dic_HaveItems.at(kRuneEssence), 480);
  EXPECT_TRUE(merging.maskPannel->activeSelf());
  EXPECT_EQ(merging.tx_maskCount->text, "3");
}

}  // namespace
}  // namespace game
