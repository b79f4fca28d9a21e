// Settings, gift codes, the notice and the hints of the lobby.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "engine/io/stores.h"
#include "engine/io/web.h"
#include "engine/sound/sound.h"
#include "features/rewards/ui_gm_gift_package.h"
#include "lobby/lobby_guide_point.h"
#include "support/file_server.h"
#include "support/lobby_test.h"
#include "ui/ui_get_way.h"
#include "ui/ui_is_on.h"
#include "ui/ui_manager.h"
#include "ui/ui_page.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_com_need_item.h"
#include "ui/ui_pop_show_item.h"
#include "ui/ui_post_manger.h"

namespace game {
namespace {

class LobbyWidgetsTest : public LobbyTest {
 protected:
  // The switch is static and would stay on for the tests that follow.
  ~LobbyWidgetsTest() override { SaveManager::closeBtext = false; }

  // Gives an empty reference where the scene has no such switch, which the test of the settings
  // uses to tell the scenes apart.
  Ref<UI_IsOn> settingOf(int type) {
    for (const Ref<UI_IsOn>& setting : UIManager::uiManager->object().allBelow<UI_IsOn>()) {
      if (setting->_typeID == type) return setting;
    }
    return {};
  }
};

TEST_F(LobbyWidgetsTest, SettingsWorkAtOnceAndAreRemembered) {
  // Setting 1 works the other way round: switching it off sets closeBtext. Setting 5 off takes the
  // music down to -80.
  settingOf(1)->toggle->set(false);
  settingOf(5)->toggle->set(false);
  EXPECT_TRUE(SaveManager::closeBtext);
  EXPECT_EQ(world.sound().mixer("MusicVolume"), -80);
  settingOf(1)->toggle->set(true);
  EXPECT_FALSE(SaveManager::closeBtext);

  const auto enter = [&](const std::string& scene) {
    // The bundle is held in a variable until the scene has loaded and run for a moment.
    const auto bundle = world.assets().openByName("scene/" + scene);
    const auto load = world.loadScene(scene);
    while (!load->done) world.frame();
    world.run(0.1);
  };
  for (const char* scene : {"lobby", "login"}) {
    SCOPED_TRACE(scene);
    // Turned up before each scene, so that -80 afterwards can only come from the remembered
    // setting.
    world.sound().setMixer("MusicVolume", 0);
    enter(scene);
    EXPECT_EQ(world.sound().mixer("MusicVolume"), -80);
    if (!settingOf(1)) continue;  // only the lobby has the switches
    EXPECT_TRUE(settingOf(1)->toggle->isOn());
    EXPECT_FALSE(settingOf(5)->toggle->isOn());
  }
  // With the saved switches gone, the scene has to fall back to full volume instead of leaving the
  // mixer as the last scene set it.
  world.stores().saveFile.remove("IsOn");
  enter("login");
  EXPECT_EQ(world.sound().mixer("MusicVolume"), 0) << "the settings were cleared";
}

TEST_F(LobbyWidgetsTest, GiftCodesPayOnce) {
  // The player's items are fetched before the first code, so that their arrival isn't counted as a
  // gain.
  tell(calls::GetUserItems{}, save);
  world.run(0.1);
  const Ref<UI_GMGiftPackage> gifts = UIManager::uiManager->object().getBelow<UI_GMGiftPackage>();
  // Adds up the change over all items held after the code; an item that wasn't there before counts
  // from 0. A refused code therefore gives 0.
  const auto redeem = [&](const std::string& code) {
    const auto before = save.dic_HaveItems;
    gifts->inputField->set(code);
    gifts->BtnGetGMGiftPackge();
    world.run(3);
    int gained = 0;
    for (const auto& [item, count] : save.dic_HaveItems)
      gained += count - (before.contains(item) ? before.at(item) : 0);
    return gained;
  };
  EXPECT_EQ(redeem("short@g"), 0);
  EXPECT_EQ(redeem("sail@gone"), 0);
  EXPECT_GT(redeem("salt@gift"), 0);
  EXPECT_TRUE(UI_PopShowItem::me->b_iAmOpen);
  EXPECT_EQ(redeem("salt@gift"), 0);
}

TEST_F(LobbyWidgetsTest, TheNoticeShowsItsPictureOnceItIsThere) {
  FileServer server;
  // The first file merely begins like a PNG, the second arrives but is no picture, and
  // "missing.png" isn't served at all.
  server.serve("good.png", {.bytes = "\x89PNG and so on"});
  server.serve("bad.png", {.bytes = "<html>"});
  UI_PostManger& notice = *UI_PostManger::me;
  const SpriteRef before = notice.im_postTitle->sprite;
  const auto callWith = [&](const std::string& file) {
    notice.url_image = server.address() + file;
    notice.CallMe("postContent");
    EXPECT_EQ(notice.im_postTitle->tint.r, notice.color_loading.r);
    // The tint goes back to 1 when the loading has ended, well or badly. Only the web is driven
    // here, for at most 500 steps, so a load that never ends fails the check below instead of
    // hanging the test.
    for (int i = 0; i < 500 && notice.im_postTitle->tint.r != 1; ++i) world.web().frame(0.01);
    EXPECT_EQ(notice.im_postTitle->tint.r, 1);
  };
  // The failures come first, while the notice still has its first picture to keep.
  for (const char* file : {"bad.png", "missing.png"}) {
    callWith(file);
    EXPECT_EQ(notice.im_postTitle->sprite, before) << file;
  }
  callWith("good.png");
  EXPECT_NE(notice.im_postTitle->sprite, before);
}

TEST_F(LobbyWidgetsTest, TheLightGoesToTheChosenTab) {
  const Ref<Object> row = world.create("row", UIManager::uiManager->trendCanvas->object());
  const Ref<Object> light = world.create("light", row);
  const Ref<Image> picture = light->add<Image>();
  std::vector<Ref<Object>> tabs;
  for (const char* name : {"all", "new"}) {
    const Ref<Object> tab = tabs.emplace_back(world.create(name, row));
    tab->add<Button>();
    // The text gives each tab a child of its own, so index 0 shows that the light was put before
    // it and not just added at the end.
    world.create("text", tab);
    UI_Page& page = tab->add<UI_Page>();
    page.pageType = PageType::other;
    page.selecLight = picture;
    page.b_firstSibling = true;
  }
  // The pages need a frame to start before their buttons are pressed.
  world.frame();
  for (const Ref<Object>& tab : tabs) {
    tab->get<Button>()->press();
    EXPECT_EQ(light->parent(), tab);
    EXPECT_EQ(light->siblingIndex(), 0);
  }
}

TEST_F(LobbyWidgetsTest, WaysToAnItemKeepTheirPlaces) {
  LobbyGuidePoint::me->dic_guideID_Name = {{2, "two"}, {41, "forty-one"}};
  UI_GetWay& hints = *UI_GetWay::me;
  hints.dic_showID_needLevelLine = {{41, 20005}};
  hints.CallSetMe(1);  // 25, 2, 41 and 42
  // Way 25 has no name here, so its place is switched off and not filled by the next one. Way 2
  // has no level to win and is open. Way 41 needs 20005, shown as floor 6 of Lightspire, and
  // offers no button to go there.
  EXPECT_FALSE(hints.childWays[0]->active());
  EXPECT_TRUE(hints.childWays[1]->active());
  EXPECT_EQ(hints.childWays[2]->find("tx_notOpen")->get<Label>()->text, "Win Lightspire, floor 6 first");
  EXPECT_TRUE(isHidden(*hints.childWays[2]->find("btn_go")));
  EXPECT_FALSE(hints.tx_notHaveTip->object().active());
}

TEST_F(LobbyWidgetsTest, WaysBeginAtOnceFromRewardsThatWereLookedAt) {
  const std::vector<Reward> rewards = rewardsIn("1|300=2|300");
  const std::pair<const Behaviour*, std::function<void()>> boxes[] = {
      {&*UI_PopShowItem::me, [&] { UI_PopShowItem::me->CallItemShowCom(rewards, "", "OK"); }},
      {&*UI_PopCom::me, [&] { UI_PopCom::me->CallItemShow(rewards, "", "OK", ""); }},
  };
  // Both boxes that show rewards are tried, since either could cover the way chosen. Each must be
  // hidden half a second after the press, with exactly one step noted.
  for (const auto& [box, show] : boxes) {
    show();
    world.run(2);
    UI_GetWay::me->CallSetMe(1);
    UI_GetWay::me->childWays[1]->find("btn_go")->get<Button>()->press();
    world.run(0.5);
    EXPECT_TRUE(isHidden(box->object()));
    EXPECT_EQ(LobbyGuidePoint::me->clickSave.size(), 1);
  }
}

TEST_F(LobbyWidgetsTest, NeededItemsThatAreMissingAreRed) {
  save.dic_HaveItems[12] = 3;
  save.dic_HaveItems[7] = 9;
  UI_PopComNeedItem& box = *UI_PopComNeedItem::me;
  // The cells are in the order of the arguments. 3 held of 5 is too few and turns red, 9 of 1
  // stays white. The empty second cell and the fourth, which asks for 0, are hidden, but item 3
  // still counts among the IDs.
  box.CallNeedItemCom("12|5", "", "7|1", "3|0", "", "", "", "");
  const auto color = [&](int cell) {
    return box.iconGrid->child(cell)->find("tx_count")->get<Label>()->color;
  };
  EXPECT_LT(color(0).b, 0.5f);
  EXPECT_EQ(color(2).b, 1);
  EXPECT_FALSE(box.iconGrid->child(1)->active());
  EXPECT_FALSE(box.iconGrid->child(3)->active());
  EXPECT_EQ(box.needItemIDs, (std::vector{12, 7, 3}));
  EXPECT_EQ(box.buttonOK->object().get<Image>()->shape, "button off");
  // Exactly as many as needed is enough: 3 of 3 turns the button back on.
  box.CallNeedItemCom("12|3", "", "7|1", "", "", "", "", "");
  EXPECT_EQ(box.buttonOK->object().get<Image>()->shape, "button primary");
}

}  // namespace
}  // namespace game
