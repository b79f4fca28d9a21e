// The boxes that all features share.
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "features/rewards/ui_out_7_day.h"
#include "features/store/ui_store_head.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_description.h"
#include "ui/ui_description_manager.h"
#include "ui/ui_get_way.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_buy.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_com_need_item.h"
#include "ui/ui_pop_long.h"
#include "ui/ui_pop_show_item.h"
#include "ui/ui_post_manger.h"

namespace game {
namespace {

const std::vector<Reward> kRewards = rewardsIn("1|3200=20|60=w17|2=t2|3=g3|2=d|3=r15|4");

/// What a caller would do when the player agrees.
void closeWith(const Ref<Button>& button, const Ref<Object>& box) {
  // Listeners add up, so the old ones go first and a press does nothing but close the box.
  button->onClick.clear();
  button->onClick.add(box, [box] { UIManager::uiManager->SetClosePannel(box); });
}

PANEL(message) {
  closeWith(UI_PopCom::me->buttonOK, UI_PopCom::me->object());
  UI_PopCom::me->CallPopCom("The last wave of this level has never been beaten. Go there anyway?",
                            "Go there");
}
PANEL(message_two_buttons) {
  closeWith(UI_PopCom::me->buttonOther, UI_PopCom::me->object());
  closeWith(UI_PopCom::me->buttonOK, UI_PopCom::me->object());
  UI_PopCom::me->CallPopComTwoButton("Break down <color=gold>7 items</color>? This can't be undone.",
                                     "Dismantle", "Keep", "Dismantle");
}
PANEL(message_forced) {
  UIManager::CallOverPop(LG::St("L_tip_networker"), LG::St("L_queding"));
}
PANEL(message_rewards) {
  UI_PopCom::me->CallItemShow(kRewards, "In this box:", LG::St("L_queding"), "Harbour chest");
}
PANEL(rewards) {
  // Called before the rewards are handed over, so that the panel starts from a closed box.
  UI_PopShowItem::me->BtnCloseSet();
  UI_PopShowItem::me->CallItemShowCom(kRewards, "", LG::St("L_queding"));
}
PANEL(many_rewards) {
  UI_PopShowItem::me->BtnCloseSet();
  UI_PopShowItem::me->CallItemShowCom(std::vector<Reward>(24, {.row = 8, .number = 12'500}), "From 24 boxes",
                                      LG::St("L_queding"));
}
PANEL(needed_items) {
  closeWith(UI_PopComNeedItem::me->buttonOK, UI_PopComNeedItem::me->object());
  UI_PopComNeedItem::me->CallNeedItemCom("12|5", "", "7|1", "1|99000", "", "Raises Ysmay to the second rank.",
                                         LG::St("L_jihuo"), "Promotion");
}
PANEL(long_text) {
  std::string text;
  for (int i = 1; i <= 40; ++i)
    text += "Core " + std::to_string(i) + ": 2.5% in every box, 5% in large ones.<br>";
  UI_PopLong::me->CallMe(LG::St("L_gongshi"), text);
}
// Builds by hand the parts of a store slot that are handed to the buying box: count label, icon
// and frame. The limit goes in twice, as what remains of the offer and as the limit of the
// purchase; 0 sets no limit.
void openOffer(int item, int price, int limit) {
  const Ref<Object> slot = world().create("slot");
  const Ref<UI_StoreHead> offer = slot->add<UI_StoreHead>();
  offer->tx_count = world().create("count", slot)->add<Label>();
  offer->tx_count->text = "x5";
  offer->im_icon = world().create("icon", slot)->add<Image>();
  offer->im_icon->sprite = (*SaveManager::me->dataItemM)[43].icon;
  offer->im_qualityBG = world().create("frame", slot)->add<Image>();
  offer->im_qualityBG->sprite = Lookups::GetQualityBgFrID(3);
  offer->_remain = limit;
  UI_PopBuy::me->CallPopBuy(item, price, {.des = "item_exp_des", ._buyLimit = limit}, offer);
}
PANEL(buying) {
  closeWith(UI_PopBuy::me->btn_buy, UI_PopBuy::me->object());
  openOffer(20, 80, 0);
}
PANEL(where_to_get) {
  // Only guides with a name here can be offered as ways, and the second table says which level has
  // to be won before a way opens.
  LobbyGuidePoint::me->dic_guideID_Name = {{2, "Adventure"}, {3, "Tasks"}, {28, "Lightspire"}};
  UI_GetWay::me->dic_showID_needLevelLine = {{3, 4}, {28, 20005}};
  UI_GetWay::me->CallSetMe(1);
}

PANEL(notice) {
  PlayFabManager::me->dic_postType_content["postContent"] = LG::St("L_notice");
  UI_PostManger::me->CallMe("postContent");
}
PANEL(settings) {
  UIManager::uiManager->main->find("btn_Setting")->get<Button>()->press();
}

/// An icon in the lobby, pressed.
void describe(Vec2 place, const std::function<void(UI_Description&)>& fill) {
  // The icon is placed from the middle of the canvas while the pointer counts from its corner,
  // hence the added half size. The description is then opened directly, without waiting for the
  // pointer to rest or for a press.
  const Ref<Object> icon = world().create("icon", UIManager::uiManager->trendCanvas->object());
  icon->setRect({.position = place, .size = {96, 96}});
  fill(icon->add<UI_Description>());
  world().input().movePointer(place + Canvas::kSize / 2.f);
  world().frame();
  UI_DescriptionManager::me->OpenDescription(icon->get<UI_Description>(), false);
}

PANEL(item_description) {
  describe({-200, 100}, [](UI_Description& icon) {
    icon.type = "item";
    icon._line = 20;
    icon.des = LG::St("item_exp_des");
  });
}
PANEL(talent_description_at_the_corner) {
  describe({860, -480}, [](UI_Description& icon) { icon.SetTalentDes(4, 3, 4, "4|4", {}); });
}

class BoxesTest : public LobbyTest {
 protected:
  static std::string textOf(const Ref<Button>& button) { return button->object().getBelow<Label>()->text; }
  // Asks whether the box can be seen rather than whether its object is active.
  static bool isOpen(const Behaviour& box) { return !isHidden(box.object()); }
};

TEST_F(BoxesTest, RewardsAppearOneByOneBeforeTheBoxCanBeLeft) {
  UI_PopShowItem& box = *UI_PopShowItem::me;
  // Item 999 has no row. Both errors have to be announced, and the reward is then left out, so
  // five entries give four icons.
  expectError("找不到的行数:999");
  expectError("has no row 999");
  box.CallItemShowCom(rewardsIn("3|100=w3|2=999|1=t2|1=g0|3"), "", "OK");
  // Time is counted in frames of a sixtieth of a second. The button must therefore appear after 61
  // to 65 frames.
  const int frames = world.clock.frame();
  while (isHidden(box.buttonOK->object())) world.frame();
  const float seconds = float(world.clock.frame() - frames) / 60;
  EXPECT_GT(seconds, 1.0f);
  EXPECT_LT(seconds, 1.1f);

  ASSERT_EQ(box.destroysGrid->childCount(), 4);
  const auto text = [&](int icon, const char* label) {
    return box.destroysGrid->child(icon)->find(label)->get<Label>()->text;
  };
  // With 999 left out, the icons are item 3, weapon 3, t2 and g0. The number after the bar is read
  // by kind: an amount of 100 for the item, quality 2 for the weapon, which shows a name instead
  // of a count, and a level for g0.
  EXPECT_EQ(text(0, "tx_count"), "100");
  EXPECT_EQ(text(1, "tx_count"), "");
  EXPECT_EQ(text(1, "tx_title"), LG::St((*save.dataWeaponM)[3].name));
  EXPECT_EQ(box.destroysGrid->child(1)->find("im_quality")->get<Image>()->sprite,
            Lookups::GetQualityBgFrID(2));
  EXPECT_EQ(text(2, "tx_count"), "1");
  EXPECT_EQ(text(3, "tx_count"), "Lv. 3");
}

TEST_F(BoxesTest, APressBringsAllRewardsThatAreStillToCome) {
  UI_PopShowItem& box = *UI_PopShowItem::me;
  // Button down and up come without a frame between them, so the box has to notice a press that is
  // over by the time it looks.
  const auto press = [&] {
    world.input().pressButton(0, true);
    world.input().pressButton(0, false);
    world.run(0.2);
  };
  box.CallItemShowCom(std::vector<Reward>(50, {.row = 1, .number = 1}), "", "OK");
  // This press comes straight after the opening and must not skip anything: 1.2 seconds later
  // fewer than ten of the 50 icons are there. The same press repeated at that point brings all 50
  // and the button.
  press();
  world.run(1);
  EXPECT_LT(box.destroysGrid->childCount(), 10) << "a double click had opened it";
  press();
  EXPECT_EQ(box.destroysGrid->childCount(), 50);
  EXPECT_FALSE(isHidden(box.buttonOK->object()));
}

TEST_F(BoxesTest, RewardsOfTwoCallsAndOfABoxOpenedAgainAreAllSeen) {
  UI_PopShowItem& rewards = *UI_PopShowItem::me;
  rewards.CallItemShowCom(rewardsIn("1|1=2|1=3|1"), "", "OK");
  world.run(0.7);
  // The second call comes while the first is still showing, so it has to wait its turn. Its two
  // rewards and its "Next" caption appear only after the button has been pressed on the first
  // three.
  rewards.CallItemShowCom(rewardsIn("4|1=5|1"), "", "Next");
  EXPECT_TRUE(isHidden(rewards.buttonOK->object())) << "the first ones still come";
  world.run(2);
  EXPECT_EQ(rewards.destroysGrid->childCount(), 3);
  rewards.buttonOK->press();
  world.run(2);
  EXPECT_EQ(rewards.destroysGrid->childCount(), 2);
  EXPECT_EQ(textOf(rewards.buttonOK), "Next");
  UIManager::uiManager->SetAllPannelClose();
  EXPECT_FALSE(isOpen(rewards)) << "it would cover the way that the player chose";

  UI_PopCom& box = *UI_PopCom::me;
  box.CallItemShow(rewardsIn("1|1=2|1=3|1"), "", "OK", "");
  // Closing at once ends a call whose icons are still to come. Only the two rewards of the next
  // call may then appear, not a mixture of up to five.
  box.BtnCloseSet();
  box.CallItemShow(rewardsIn("4|1=5|1"), "", "OK", "");
  world.run(1);
  EXPECT_EQ(box.destroysGrid->childCount(), 2);
  EXPECT_FALSE(isHidden(*box.destroysGrid));
}

TEST_F(BoxesTest, TheMessageBoxShowsTheWaysOutOfEachForm) {
  UI_PopCom& box = *UI_PopCom::me;
  // Lists the active buttons in a fixed order, each followed by a space, and adds "behind" if a
  // press on the background works too. A form without that ends in a space, as in "buttonOK ".
  const auto ways = [&] {
    std::string shown;
    for (const Ref<Button>& way : {box.buttonOK, box.buttonOther, box.btn_close, box.btn_closeSmall}) {
      if (way->object().active()) shown += way->object().name() + ' ';
    }
    return shown + (box.btn_BG->working() ? "behind" : "");
  };
  // The same box goes through all three forms without being closed, so each call has to undo what
  // the one before it switched on. The forced form leaves the player just one button, yet
  // BtnCloseSet still closes it.
  box.CallPopComTwoButton("", "Yes", "No");
  EXPECT_EQ(ways(), "buttonOK buttonOther btn_closeSmall behind");
  EXPECT_EQ(textOf(box.buttonOther), "No");
  box.CallPopCom("", "OK");
  EXPECT_EQ(ways(), "buttonOK btn_close behind");
  EXPECT_EQ(box.tx_title->text, LG::St("L_thishi"));
  box.CallForcePopCom("", "OK");
  EXPECT_EQ(ways(), "buttonOK ");
  EXPECT_TRUE(isOpen(box));
  box.BtnCloseSet();
  EXPECT_FALSE(isOpen(box));
}

TEST_F(BoxesTest, TheResourceBarComesBackAfterItsItemsWereAskedFor) {
  const UI_GoldExpPannel& bar = *LobbyManager::me->goldExpCom;
  const std::vector<Ref<Object>> before = bar.shownBoxes();
  UI_PopComNeedItem& box = *UI_PopComNeedItem::me;
  // The second call comes while the bar is already narrowed to one item. If the box noted the
  // bar's state again at that moment, closing would bring back one item instead of the full set.
  for (const char* item : {"12|5", "7|1"}) {
    box.CallNeedItemCom(item, "", "", "", "", "", "OK", "");
    EXPECT_EQ(bar.shownBoxes().size(), 1);
  }
  box.BtnCloseSet();
  EXPECT_EQ(bar.shownBoxes(), before);
}

TEST_F(BoxesTest, CountsToBuyFollowPriceHoldingAndLimit) {
  struct Case {
    int holding, price, limit;
    const char *atFirst, *atMost;  ///< count, price and holding, then the buttons that can be pressed
  };
  // The most that can be bought is the holding divided by the price, cut by the limit. 17 / 5
  // gives 3, which a limit of 2 lowers to 2. A holding of 2 can't pay a price of 3, so the count
  // stays at 1 and no button works. A limit of 1 leaves only the buy button.
  const Case cases[] = {
      {17, 5, 2, "1: 5 / 17 add max minus buy", "2: 10 / 17 minus buy"},
      {17, 5, 0, "1: 5 / 17 add max minus buy", "3: 15 / 17 minus buy"},
      {2, 3, 0, "1: 3 / 2", "1: 3 / 2"},
      {100, 1, 1, "1: 1 / 100 buy", "1: 1 / 100 buy"},
  };
  UI_PopBuy& box = *UI_PopBuy::me;
  const auto shown = [&] {
    std::string text = box.tx_selectCount->text + ": " + box.tx_needCount->text;
    if (box.btn_add->clickable) text += " add";
    if (box.btn_addMax->clickable) text += " max";
    if (box.btn_minus->clickable) text += " minus";
    if (box.btn_buy->clickable) text += " buy";
    return text;
  };
  for (const Case& offer : cases) {
    // Item 20 is what the offer is paid with, so this sets the second number of "5 / 17".
    save.dic_HaveItems[20] = offer.holding;
    openOffer(20, offer.price, offer.limit);
    EXPECT_EQ(shown(), offer.atFirst);
    box.btn_addMax->press();
    EXPECT_EQ(shown(), offer.atMost);
    // One more step at the maximum must change neither the count nor the buttons.
    box.btn_add->press();
    EXPECT_EQ(shown(), offer.atMost);
  }
  box.CloseSet();
  // The count is static and would otherwise carry over from the last offer to the next one.
  EXPECT_EQ(UI_PopBuy::_selectBuyCount, 1);
}

TEST_F(BoxesTest, TalentsTellTheirValueAtEachQualityAndLevel) {
  // The rows are changed on a copy that takes the table's place in the save, which leaves the
  // table that was there before as it was.
  const auto talents = std::make_shared<TalentDataClassObject>(*save.dataTalent);
  save.dataTalent = talents;
  TalentDataClass& talent = talents->Table.Rows[0];
  talent.des = "[f1] damage, [f2]";
  talent._att = "0.05|0.06|0.08|0.1|0.15";
  talent._oneLvAtt = "0.005|0.005|0.01|0.01|0.02";
  // Returns nothing if the part is found and the whole description if not, so that a failing check
  // prints the text that was really made.
  const auto describes = [&](int level, int quality, const char* part) {
    const std::string text = UI_DescriptionManager::GetTalentDes(talent, 0, level, quality);
    return text.find(part) != std::string::npos ? "" : text;
  };
  // Quality 3 picks the fourth entry of both lists: 0.1 plus three steps of 0.01 for the levels
  // above the first is 13%. The second placeholder shows the single step, 1%. Quality 9 lies
  // beyond the list and takes the last entry, 0.15.
  EXPECT_EQ(describes(4, 3, ">+13%<"), "");
  EXPECT_EQ(describes(4, 3, ">1%<"), "");
  EXPECT_EQ(describes(1, 9, ">15%<"), "");
  // A list with a single entry serves all qualities, so quality 4 still finds 0.2.
  talent._att = "0.2";
  EXPECT_EQ(describes(1, 4, ">+20%<"), "");
}

TEST_F(BoxesTest, AnIconExplainsItselfUntilSomethingElseIsPressed) {
  UI_PopShowItem::me->CallItemShowCom(rewardsIn("1|100"), "", "OK");
  world.run(2);
  const auto click = [&](const Object& at) {
    Vec2 point{0, 0};
    // A failed ASSERT returns only from the lambda, which therefore has to return void; the test
    // itself would go on.
    ASSERT_TRUE(world.ui().screenPointOf(at, point));
    world.input().movePointer(point);
    world.input().pressButton(0, true);
    world.input().pressButton(0, false);
    world.run(0.1);
  };
  click(*UI_PopShowItem::me->destroysGrid->child(0));
  EXPECT_TRUE(isOpen(*UI_DescriptionManager::me));
  EXPECT_EQ(UI_DescriptionManager::me->tx_des->text, LG::St((*save.dataItemM)[1].des));
  // The title explains nothing, so a press on it counts as one made elsewhere and closes the
  // explanation.
  click(UI_PopShowItem::me->tx_title->object());
  EXPECT_FALSE(isOpen(*UI_DescriptionManager::me));
}

TEST_F(BoxesTest, WhereAClickHasAnotherUseIconsExplainThemselvesWithoutIt) {
  const Ref<Object> icon = world.create("icon", UIManager::uiManager->trendCanvas->object());
  icon->setRect({.size = {96, 96}});
  icon->add<Image>();
  int clicks = 0, panels = 0;
  icon->add<Button>().onClick.add(icon, [&] { ++clicks; });
  UI_Description& explains = icon->add<UI_Description>();
  explains.des = "A device";
  explains.heldHere = [] { return true; };
  explains.opensInstead = [&] { ++panels; };
  // Short presses of 0.1 seconds count as clicks and those of 0.6 as held. The 0.4 seconds after
  // the release are too short for the resting pointer to open the explanation again.
  const auto hold = [&](double seconds) {
    world.input().pressButton(0, true);
    world.run(seconds);
    world.input().pressButton(0, false);
    world.run(0.4);
  };

  world.input().movePointer(Canvas::kSize / 2.f);
  // The explanation has to open somewhere between 0.4 and 0.6 seconds of rest; these two checks
  // frame that moment.
  world.run(0.4);
  EXPECT_FALSE(isOpen(*UI_DescriptionManager::me));
  world.run(0.2);
  EXPECT_TRUE(isOpen(*UI_DescriptionManager::me)) << "the pointer rests";
  hold(0.1);
  EXPECT_FALSE(isOpen(*UI_DescriptionManager::me));
  EXPECT_EQ(clicks, 1) << "reading takes no click away";
  hold(0.6);
  EXPECT_EQ(panels, 1);
  EXPECT_EQ(clicks, 1) << "a held press is no click";
  hold(0.1);
  EXPECT_EQ(clicks, 2);

  // Leaving the icon and coming back starts the wait afresh. Leaving closes the explanation
  // without a press, and the panel count stays at 1.
  world.input().movePointer({0, 0});
  world.run(0.1);
  world.input().movePointer(Canvas::kSize / 2.f);
  world.run(0.6);
  EXPECT_TRUE(isOpen(*UI_DescriptionManager::me));
  world.input().movePointer({0, 0});
  world.run(0.1);
  EXPECT_FALSE(isOpen(*UI_DescriptionManager::me));
  EXPECT_EQ(panels, 1);
}

TEST_F(BoxesTest, PlacesAreKeptForRewardsThatAreStillToCome) {
  UI_PopShowItem& box = *UI_PopShowItem::me;
  // Three places are held in effectGrid, with no button to leave by. Once the flag is set and the
  // real icons are handed over, the places go and the three rewards stand in destroysGrid.
  box.CallGetObjectPrioShow(3);
  world.run(1);
  EXPECT_EQ(box.effectGrid->childCount(), 3);
  EXPECT_FALSE(box.buttonOK->object().active());
  backend.talentBoxIsGetOver = true;
  box.CallGetObjectShow(box.CreatIcons(rewardsIn("t1|2=t2|3=t3|4")), "OK");
  world.run(2);
  EXPECT_EQ(box.effectGrid->childCount(), 0);
  EXPECT_EQ(box.destroysGrid->childCount(), 3);
  EXPECT_FALSE(isHidden(box.buttonOK->object()));
}

TEST_F(BoxesTest, ExplanationsStandWhereThereIsRoom) {
  EXPECT_FLOAT_EQ(UI_DescriptionManager::RoomFor(1334), 636);
  EXPECT_NEAR(UI_DescriptionManager::RoomFor(1600), 761.3f, 0.05f);
  // Four corners and the middle, so that the box has to give way in both directions.
  for (const Vec2 place : {Vec2(-900, 480), Vec2(900, 480), Vec2(-900, -480), Vec2(900, -480), Vec2(0, 0)}) {
    describe(place, [](UI_Description& icon) { icon.SetTalentDes(4, 3, 4, "4|4", {}); });
    const Object& box = UI_DescriptionManager::me->object();
    // The position is the box's top left corner: it reaches right by its width and down by its
    // height. Both ends have to stay within 960 to the sides and 540 up and down from the middle.
    const Vec2 corner = Vec2(box.localPosition()), size = box.rectSize();
    EXPECT_TRUE(corner.x >= -960 && corner.x + size.x <= 960 && corner.y <= 540 && corner.y - size.y >= -540)
        << place.x << ' ' << place.y << ": " << corner.x << ' ' << corner.y;
  }
}

}  // namespace
}  // namespace game
