// Boxes of talent cores, the show of what they held, and what cores are used up for.
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "features/store/talent_boxes.h"
#include "features/store/talent_boxes_choice.h"
#include "features/store/ui_show_get_talent.h"
#include "features/store/ui_store.h"
#include "features/talents/core_picker.h"
#include "features/talents/ui_talent.h"
#include "features/talents/ui_talent_level_up.h"
#include "features/talents/ui_talent_synthetic.h"
#include "rules/item_rows.h"
#include "service/saved_game.h"
#include "support/lobby_test.h"
#include "support/meet_account.h"
#include "support/panel_samples.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

// Buys talent boxes, turns the cards that show their contents, and uses up cores in the conversion
// panel. The cores are written straight into save, while purchases and conversions are settled on
// the service's account, so a test that needs both sides to agree sets both. The cloud's troubles
// table delays or refuses a call by name to test the waiting and the messages. Waits are in world
// time, and checks between them catch the show half way.
constexpr char kHero[] = "13|1";

void ownCores() {
  SaveManager& save = *SaveManager::me;
  // Keys are talent and quality: "12|4" is talent 12 in quality 4. It is the one locked core, and
  // "0|2" the one with enough copies for a conversion.
  save.dic_HaveTalentBook = {{"0|2", 3}, {"9|2", 1}, {"12|4", 1}, {"27|3", 2}};
  save.dic_talentID_LockStatus = {{"12|4", 1}};
  save.dic_ChKey_TalentID_QualityID[kHero] = {{"9", 2}};
  save.dic_TalentLine_Level[9] = 3;
  save.dic_HaveItems[kCoreEssence] = 100;
}
void improveCore() {
  ownCores();
  // Walks the way a player would: the hero's head chooses the hero, the first point his talent,
  // and the last call opens the panel for that choice. The order can't be changed.
  UI_RoleSet::me->BtnCloseSet();
  UI_TeamEdit::me->BtnOpenSet();
  UI_TeamEdit::me->chHeadDic.at(kHero)->DownPointer();
  UI_Talent::me->allPoints.at(0)->DoPointerUpTalent();
  UI_TalentLevelUp::me->OpenSetHead();
}
Ref<ui_ShowGetTalentChild> card(std::size_t number) {
  return UI_ShowGetTalent::me->ui_showChilds.at(number);
}

}  // namespace

PANEL(core_boxes) {
  // The counts have to be in place before ResetBaoDiShow and the opening of the page.
  StoreState::me->dic_saveTime_data = {{"TXTalentBox_BaoDiCount", "12"}, {"TXTalentBox_BaoDiGet", "19"}};
  UI_Store::me->ResetBaoDiShow();
  UI_TalentBoxes::me->BtnOpenSet();
}
PANEL(sure_core) {
  UI_SetBaoDiTalentBag::me->CallBag(UI_SetBaoDiTalentBag::kToChoose);
  UI_SetBaoDiTalentBag::me->SelectMe(2);
}
PANEL(possible_cores) {
  UI_SetBaoDiTalentBag::me->CallBag(1);
}
PANEL(core_quality) {
  improveCore();
}
PANEL(core_conversion) {
  ownCores();
  UI_TalentSynthetic::me->BtnOpenSet();
}

namespace {

class CoreBoxesTest : public LobbyTest {
 protected:
  CoreBoxesTest() {
    ownCores();
    // Sets both copies, because the service decides by its own. Seven keys pay for the box of five
    // and leave two.
    account.items[kCoreKeys] = save.dic_HaveItems[kCoreKeys] = 7;
  }
  // Has to stay above account, which is initialised from it.
  LocalCloud& cloud = localCloud();
  Account& account = cloud.account();
  UI_TalentBoxes& page = *UI_TalentBoxes::me;
  UI_ShowGetTalent& show = *UI_ShowGetTalent::me;
};

TEST_F(CoreBoxesTest, FiveCardsAreTurnedOneAfterTheOther) {
  page.BtnOpenSet();
  page.boxes[4]->BuyBox();
  EXPECT_TRUE(show.iAmOpen);
  world.run(2);
  EXPECT_EQ(account.items[kCoreKeys], 2);
  // One press turns the cards in sequence: two seconds later the first is open and the fifth is
  // not. The close button stays hidden until the show is through.
  show.BtnOpenAll();
  world.run(2);
  EXPECT_TRUE(card(0)->front->activeSelf());
  EXPECT_FALSE(card(4)->front->activeSelf());
  EXPECT_FALSE(show.btn_close->object().activeSelf());
  world.run(3);
  EXPECT_TRUE(show.btn_close->object().activeSelf());
  show.BtnCloseSet();
  EXPECT_TRUE(UIManager::uiManager->trendCanvas->drawn);
}

TEST_F(CoreBoxesTest, AnEarlyPressWaitsAndARefusalClosesTheShow) {
  // Holds back one answer. The card is pressed after 0.8 seconds, is still closed at 1.2, and has
  // turned by 2.7 without a second press, so the early press was remembered.
  cloud.troubles["BuyTalentBox"] = {.frames = 90, .calls = 1};
  page.boxes[2]->BuyBox();
  world.run(0.8);
  card(2)->OpenMe();
  world.run(0.4);
  EXPECT_FALSE(card(2)->front->activeSelf());
  world.run(1.5);
  EXPECT_TRUE(card(2)->front->activeSelf());
  EXPECT_FALSE(UIManager::openWait);
  show.BtnCloseSet();

  // The game still believes it has keys and sends the call, so the refusal comes from the service
  // and closes the show.
  account.items[kCoreKeys] = 0;  // the game doesn't know yet
  page.boxes[2]->BuyBox();
  world.run(1);
  EXPECT_FALSE(show.iAmOpen);
  EXPECT_TRUE(UIManager::uiManager->trendCanvas->drawn);
}

TEST_F(CoreBoxesTest, WithoutTheServiceTheShowMakesRoomForTheMessage) {
  // Without a number of calls the refusal lasts, so trying again doesn't help and the message must
  // come up.
  cloud.troubles["BuyTalentBox"] = {.refuses = true};
  page.boxes[2]->BuyBox();
  world.run(0.5);
  EXPECT_TRUE(show.iAmOpen);
  world.run(5);
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_FALSE(show.iAmOpen);
  EXPECT_TRUE(UIManager::uiManager->trendCanvas->drawn);
}

TEST_F(CoreBoxesTest, OnceTheDiskHasRoomTheShowGoesOn) {
  cloud.troubles["BuyTalentBox"] = {.refuses = true, .reason = SavedGameError::kDiskFull};
  page.boxes[2]->BuyBox();
  world.run(1);
  EXPECT_FALSE(show.iAmOpen) << "makes room for the message";
  // Has to happen before the button is pressed, because pressing it lets the purchase go through
  // after all.
  cloud.troubles.clear();
  UI_PopCom::me->buttonOK->press();
  world.run(2);
  // The show opens again by itself, and its cards can be turned as usual.
  ASSERT_TRUE(show.iAmOpen);
  card(2)->OpenMe();
  world.run(1);
  EXPECT_TRUE(card(2)->front->activeSelf());
}

TEST_F(CoreBoxesTest, AChestTellsWhatItCanHoldWithoutAChoice) {
  UI_SetBaoDiTalentBag& talents = *UI_SetBaoDiTalentBag::me;
  page.BtnOpenSet();
  // The same panel serves two purposes. Opened from a chest it just explains the cores; opened
  // from the store it lets the player choose one, so the button has to be set on each opening.
  page.boxes[0]->im_chest->object().get<Button>()->press();
  EXPECT_FALSE(talents.btn_select->object().activeSelf());
  talents.grid->allBelow<UI_TalentBookItem>().at(1)->button->press();
  EXPECT_FALSE(talents.tx_des->text.empty());
  talents.BtnCloseSet();
  UI_Store::me->BtnSetBaoDi();
  EXPECT_TRUE(talents.btn_select->object().activeSelf());
}

TEST_F(CoreBoxesTest, ThreeCoresAreChosenAndTakenBack) {
  UI_TalentSynthetic& panel = *UI_TalentSynthetic::me;
  // Gives the service just the three cores that the conversion should use up; any others would be
  // missing there.
  account.talentBooks = {{"0|2", {.count = 3}}};
  panel.BtnOpenSet();
  world.run(0.1);
  const auto press = [&](std::size_t icon) {
    panel.picker->coreGrid->allBelow<UI_TalentBookItem>().at(icon)->button->press();
  };
  press(0);  // locked
  EXPECT_TRUE(panel.picker->chosen().empty());
  press(1);
  // Pressing a core in its slot takes it back out.
  panel.picker->slots[0]->getBelow<UI_TalentBookItem>()->button->press();
  EXPECT_TRUE(panel.picker->chosen().empty());
  // Four clicks for three slots: the fourth must change nothing.
  for (int quick = 0; quick < 4; ++quick) {
    clickOn(panel.picker->coreGrid->allBelow<UI_TalentBookItem>().at(2)->button->object());
  }
  EXPECT_EQ(panel.picker->chosen().size(), 3u);
  panel.BtnTalentSysnthetic();
  // A second press while the first is under way must not spoil the conversion.
  panel.BtnTalentSysnthetic();
  world.run(2);
  EXPECT_TRUE(panel.picker->chosen().empty());
  EXPECT_EQ(account.talentBooks.at("0|2").count, 0);
}

TEST_F(CoreBoxesTest, CoresThatWereJustUnlockedCanBeUsedUp) {
  meetAccount([](Account& player) { player.talentBooks = {{"0|2", {.count = 3, .isLocked = true}}}; });
  UI_LockManager& lock = *UI_DescriptionManager::me->talentBox->getBelow<UI_LockManager>();
  // The lock acts on the core it was last set to, so this comes before the click.
  lock.ResetLockStatus("0|2");
  lock.ClickMe();
  UI_TalentSynthetic& panel = *UI_TalentSynthetic::me;
  panel.BtnOpenSet();
  for (int i = 0; i < 3; ++i) {
    // Searches the grid again for each of the three and stops after one press, so no icon from
    // before the last press is used.
    for (const Ref<UI_TalentBookItem>& core : panel.picker->coreGrid->allBelow<UI_TalentBookItem>()) {
      if (core->talentKey != "0|2") continue;
      core->button->press();
      break;
    }
  }
  ASSERT_EQ(panel.picker->chosen().size(), 3u);
  panel.BtnTalentSysnthetic();
  world.run(2);
  // The service has used up the cores, so it knew of the unlocking too and not just the game.
  EXPECT_EQ(account.talentBooks.at("0|2").count, 0);
}

}  // namespace
}  // namespace game
