// The player's language, name and e-mail address, and what levels open.
#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "battle/hud/ui_dialogue.h"
#include "content/bundle_manager.h"
#include "engine/io/stores.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "features/mail/ui_mail.h"
#include "features/runes/ui_rune.h"
#include "features/runes/ui_rune_gem_des.h"
#include "features/tasks/ui_task.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_new_game_mask.h"
#include "lobby/ui_set_name.h"
#include "lobby/ui_setting.h"
#include "service/local_cloud.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/lg.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

PANEL(player_name) {
  game::UI_SetName::me->BtnOpenSet();
}
PANEL(email_address) {
  game::world().findComponent<game::UI_BlindEmail>()->BtnOpenSet();
}

namespace game {
namespace {

class SettingsTest : public LobbyTest {
 protected:
  // The language is static and one of the tests changes it, so each test begins by setting it
  // again.
  SettingsTest() { LG::SetLanguage("English"); }
};

TEST_F(SettingsTest, AnotherLanguageBeginsWithANewSignIn) {
  UI_Setting& settings = *world.findComponent<UI_Setting>();
  settings.btn_language_english->press();
  EXPECT_FALSE(settings.btn_goChangeLanguage->clickable);
  settings.btn_language_chinese->press();
  // Pressing a language only selects it. PlayFabManager::language and the stored value change with
  // the button that confirms, and the new sign-in waits for the popup's OK.
  EXPECT_TRUE(settings.btn_goChangeLanguage->clickable);
  EXPECT_EQ(PlayFabManager::language, "English");
  settings.btn_goChangeLanguage->press();
  EXPECT_EQ(PlayFabManager::language, "Chinese");
  EXPECT_EQ(world.stores().saveFile.get("Language_MyGame", ""), "Chinese");
  UI_PopCom::me->buttonOK->press();
  EXPECT_FALSE(PlayFabManager::me->enabled());
}

TEST_F(SettingsTest, EscapeClosesWhatIsOnTop) {
  // A closed panel isn't destroyed or switched off but moved to kParked, so its position tells
  // whether it is open. The second of running time lets it get there.
  const auto closes = [&](const Behaviour& panel) {
    world.input().pressKey("Escape");
    world.run(1);
    return panel.object().anchoredPosition().x == Canvas::kParked;
  };
  UI_Mail::me->BtnOpenSet();
  UI_SetName::me->BtnOpenSet();
  world.run(1);
  // While a text field has the focus, Escape belongs to it: the first press takes the focus away
  // and the second closes the panel.
  world.ui().focus = UI_SetName::me->inputUserName;
  EXPECT_FALSE(closes(*UI_SetName::me)) << "only the typing ends";
  EXPECT_TRUE(closes(*UI_SetName::me));
  // The mail was opened first and lies below, so it has to stay in place until an Escape of its
  // own.
  EXPECT_EQ(UI_Mail::me->object().anchoredPosition().x, 0);
  EXPECT_TRUE(closes(*UI_Mail::me));
  UIManager::uiManager->SetOpenPannel_LastSibling(UI_Rune::me->gemDesBagPannel);
  world.run(1);
  EXPECT_TRUE(closes(*UI_Rune::me->gemDesBagPannel->get<UI_Rune_GemDes>()));
  UI_PopShowItem::me->CallItemShowCom(rewardsIn("1|100"), "", "L_queding");
  world.run(3);
  EXPECT_TRUE(closes(*UI_PopShowItem::me));
  UI_PopCom::me->CallPopComTwoButton("Sure?", "Yes", "No");
  // Without its small close button the box insists on one of its two answers, so Escape must leave
  // it open. The next call brings the button back, and then Escape works.
  UI_PopCom::me->btn_closeSmall->object().setActive(false);
  world.run(1);
  EXPECT_FALSE(closes(*UI_PopCom::me)) << "it isn't an answer";
  UI_PopCom::me->CallPopComTwoButton("Sure?", "Yes", "No");
  world.run(1);
  EXPECT_TRUE(closes(*UI_PopCom::me));
  UI_PopCom::me->CallItemShow(rewardsIn("1|100"), "", "OK", "Spoils");
  world.run(1);
  EXPECT_TRUE(closes(*UI_PopCom::me));

  UI_Dialogue::me->dialogueDataObj = BundleManager::me->GetDialogueData("lobby_4");
  UI_Dialogue::me->StartAction();
  world.run(1);
  ASSERT_TRUE(UI_Dialogue::me->dialoging);
  // A dialogue has several pages and one Escape needn't end it, so the key is pressed more often
  // than this one has pages.
  for (int pages = 0; pages < 10; ++pages) {
    world.input().pressKey("Escape");
    world.run(1);
  }
  EXPECT_FALSE(UI_Dialogue::me->dialoging);

  UI_Mail::me->BtnOpenSet();
  const Ref<Object> list = world.create("list", UI_Mail::me->object());
  list->setRect({.size = {200, 40}});
  DropDown& choice = list->add<DropDown>();
  choice.options = {"one", "two"};
  world.frame();
  choice.open();
  world.frame();
  // An open list counts as the topmost thing even inside a panel: the first Escape folds it up and
  // leaves the mail, the second closes the mail.
  EXPECT_FALSE(closes(*UI_Mail::me));
  EXPECT_FALSE(choice.isOpen());
  EXPECT_TRUE(closes(*UI_Mail::me));
}

TEST_F(SettingsTest, CoverTheResourcesThatAnotherPanelRaised) {
  const Object& resources = LobbyManager::me->goldExpCom->object();
  // Opening the tasks lifts the resources among their siblings, and closing them doesn't have to
  // put them back. The settings must therefore come to the front themselves when they open.
  UI_Task::me->BtnOpenSet();
  UI_Task::me->BtnCloseSet();
  UIManager::uiManager->main->find("btn_Setting")->get<Button>()->press();
  const Ref<Object> settings = world.findComponent<UI_Setting>()->object().parent();
  EXPECT_EQ(settings->anchoredPosition().x, 0);
  // Sibling indexes can be compared only under the same parent, where the later one is drawn on
  // top.
  EXPECT_EQ(settings->parent(), resources.parent());
  EXPECT_GT(settings->siblingIndex(), resources.siblingIndex());
}

TEST_F(SettingsTest, AnAccountGetsAnAddress) {
  UI_BlindEmail& panel = *world.findComponent<UI_BlindEmail>();
  panel.email_regId->set("mara@harbour.net");
  panel.email_regPassword->set("lantern");
  panel.Btn_BlindEmail();
  // Long enough for the service's answer to be stored in the account on this device, but too short
  // for the new sign-in, which follows within the next two seconds.
  world.run(0.1);
  EXPECT_EQ(SignInState::LoadAccount()->email, "mara@harbour.net");
  world.run(2);
  EXPECT_FALSE(PlayFabManager::me->enabled()) << "it is used to sign in at once";
}

TEST_F(SettingsTest, AnAccountHasOneAddress) {
  // The first address is given past the panel, straight to the service, so that the panel's
  // attempt is already the second one and gets refused.
  tell(calls::AddEmailAddress{"mara@harbour.net", "lantern"}, backend);
  UI_BlindEmail& panel = *world.findComponent<UI_BlindEmail>();
  panel.email_regId->set("marrow@harbour.net");
  panel.email_regPassword->set("lantern");
  panel.Btn_BlindEmail();
  world.run(0.1);
  EXPECT_EQ(UI_PopCom::me->tx_des->text, LG::St("L_youkeyiblindmail"));
}

TEST_F(SettingsTest, TheServiceDecidesAboutNames) {
  Account& account = keptAccount();
  const int owned = account.items.at(20);
  account.profile.name = "Marrow";
  UI_SetName& panel = *UI_SetName::me;
  // `paid` is the sum since the start, not the price of one case: the first two names cost
  // nothing, the third costs 200, and asking for the same name again leaves it at 200.
  const struct {
    std::string name;
    int paid;
  } cases[] = {{"a|b|c", 0}, {"Al", 0}, {"Wren", 200}, {"Wren", 200}};
  // The game takes the name for one it may set, yet the service still charges 200, since it goes
  // by its own account.
  LobbyManager::me->b_newGameCanSetUserName = true;  // only what the game believes
  for (const auto& [name, paid] : cases) {
    panel.inputUserName->set(name);
    panel.BtnSetOver();
    world.run(0.2);
    EXPECT_EQ(account.items.at(20), owned - paid) << name;
    EXPECT_TRUE(paid > 0 || panel.inputUserName->hasFocus()) << "who was refused types on";
  }
  EXPECT_EQ(account.profile.name, "Wren");
  EXPECT_EQ(PlayFabManager::userName, "Wren");
}

TEST_F(SettingsTest, WhatALevelOpensIsAnnouncedOnce) {
  // An announcement needs three things: the level is in the news, the entry waits for that level,
  // and no guide for a defeat is due. In the last case 1|5 is won but the entry waits for 6, so it
  // stays locked.
  const struct {
    std::vector<std::string> news;
    int level, failGuide;
    bool isAnnounced, isLocked;
  } cases[] = {
      {{"1|5"}, 5, 0, true, false},
      {{"1|5"}, 5, 4, false, false},  // next time: now the player is led to what helps
      {{}, 5, 0, false, false},
      {{"1|5"}, 6, 0, false, true},
  };
  for (const auto& [news, level, failGuide, isAnnounced, isLocked] : cases) {
    SCOPED_TRACE(std::to_string(level) + ", " + std::to_string(news.size()) + " news");
    save.news = news;
    save._failGuideID = failGuide;
    // The save is shared by all the cases, so an announcement left over from the one before would
    // count for this one.
    save.dic_tipBillboards_guideID.clear();
    const Ref<Object> entry = world.create("entry", UIManager::uiManager->main);
    UI_NewGameMask& mask = entry->add<UI_NewGameMask>();
    mask.leveLine = level;
    mask.modeName = "L_kunnan";
    world.frame();
    EXPECT_EQ(!save.dic_tipBillboards_guideID.empty(), isAnnounced);
    // The mask lies over a locked entry and switches itself off once the level is won, so active
    // means locked.
    EXPECT_EQ(entry->activeSelf(), isLocked);
  }
  UI_NewGameMask& late = world.create("late", UIManager::uiManager->main)->add<UI_NewGameMask>();
  // No level has this number, so the mask lowers it to the last row of the table; otherwise the
  // entry could never open.
  late.leveLine = 999;
  world.frame();
  EXPECT_EQ(late.leveLine, save.dataLevelM->Count() - 1) << "the end of the story opens what comes later";
}

TEST_F(SettingsTest, ANewEntryIsMarkedUntilItIsPressed) {
  save.news = {"1|5"};
  // Round one has the news and gets the mark. Round two has none, but the mark stays because
  // nobody has pressed yet; now the button is pressed, and round three is unmarked. Each round
  // builds new objects, so the mark has to be remembered outside them.
  for (const bool isMarked : {true, true, false}) {
    const Ref<Object> way = world.create("way", UIManager::uiManager->main);
    Button& button = way->add<Button>();
    const Ref<Object> point = world.create("redPoint", way);
    point->setActive(false);
    // The mask sits below the button that leads to it, and has to find both the button and its red
    // point from there.
    UI_NewGameMask& mask = world.create("entry", way)->add<UI_NewGameMask>();
    mask.leveLine = 5;
    mask.modeName = "L_kunnan";
    world.frame();
    EXPECT_EQ(point->activeSelf(), isMarked);
    if (save.news.empty()) button.press();
    save.news.clear();
  }
}

TEST_F(SettingsTest, AnEntryCanAlsoWaitForTheCaptainsLevel) {
  constexpr int kNeeded = 6;
  LobbyManager::me->userLvUpAniDoing = true;  // the level was reached in the last battle
  // Level 5 is won in both rounds, so only the captain decides: at 5 the entry stays locked and
  // silent, at exactly 6 it opens and is announced.
  for (const int captain : {kNeeded - 1, kNeeded}) {
    save._userLevel = captain;
    save.dic_tipBillboards_guideID.clear();
    const Ref<Object> entry = world.create("entry", UIManager::uiManager->main);
    UI_NewGameMask& mask = entry->add<UI_NewGameMask>();
    mask.leveLine = 5;
    mask.captainLevel = kNeeded;
    mask.modeName = "L_kunnan";
    world.run(0.5);
    EXPECT_EQ(entry->activeSelf(), captain < kNeeded);
    EXPECT_EQ(save.dic_tipBillboards_guideID.empty(), captain < kNeeded);
  }
}

}  // namespace
}  // namespace game
