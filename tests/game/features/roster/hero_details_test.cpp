// What can be done with a single hero: class changes, names, and letting him go.
#include "backend/ask.h"
#include "backend/calls/load.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_lock_manager.h"
#include "features/roster/ui_pop_role_des.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_talent_deportation.h"
#include "features/roster/ui_tansfer.h"
#include "features/roster/ui_team_edit.h"
#include "features/talents/ui_talent.h"
#include "features/talents/ui_talent_book_bag.h"
#include "features/talents/ui_talent_wash.h"
#include "lobby/ui_set_name.h"
#include "lobby/ways_to_grow.h"
#include "rules/item_rows.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_com_need_item.h"

namespace game {
namespace {

constexpr int kEmblem = 57;  ///< of gunners

void lookAt(const std::string& hero) {
  // The details page may still be open for somebody else. Closing it first lets the press on the
  // head open it for this hero. The hero needs a head on the team screen, or at() throws.
  UI_RoleSet::me->BtnCloseSet();
  UI_TeamEdit::me->BtnOpenSet();
  UI_TeamEdit::me->chHeadDic.at(hero)->DownPointer();
}

}  // namespace

PANEL(hero_class) {
  SaveManager& save = *SaveManager::me;
  save.dic_HaveItems[kEmblem] = 18;
  save.dic_HaveItems[64] = 12;
  // One step is already taken, so the page shows a passed step beside those that are still open.
  save.dic_ChKey_tansfer["13|1"] = "At1";
  lookAt("13|1");
  UI_Left::me->ShowPage(UI_Left::Class);
}
PANEL(who_a_hero_is) {
  UI_PopRoleDes::me->CallPopRoleDes(33);
}
PANEL(hero_name) {
  lookAt("13|1");
  UI_SetName::me->CallSetName(UI_SetName::kHero);
}

namespace {

/// Some days into the game, as the service knows it.
class HeroDetailsTest : public LobbyTest {
 protected:
  Account& account() { return keptAccount(); }
  // Finds a step on the class page as it stands, so the hero has to be opened first. The name
  // joins path and stage: "Bt3" is the third step of path B. Without a match the result is empty,
  // and since callers use it at once, the name must exist for that hero.
  Ref<UI_TansferPoint> step(const std::string& type) {
    for (const Ref<UI_TansferPath>& path : UI_Tansfer::me->paths) {
      for (const Ref<UI_TansferPoint>& point : path->points) {
        if (point->myType == type) return point;
      }
    }
    return {};
  }
  /// One of the service's heroes, who is in no team.
  std::string spareHero() {
    const std::string hero = "25|1|10";
    tell(calls::GetUserItems{}, backend);
    world.run(0.5);
    // The account already owns this hero. Adding him here gives him a head in the game too, after
    // the answer has been taken in, so that later changes can be checked on both sides.
    UI_TeamEdit::me->GetNewHero(hero);
    return hero;
  }
};

TEST_F(HeroDetailsTest, ANameIsForWhomItWasAsked) {
  lookAt("13|1");
  UI_SetName& panel = *UI_SetName::me;
  panel.CallSetName(UI_SetName::kHero);
  panel.inputUserName->set("Sparrow");
  // The selection moves on while the panel is open. The name must go to the hero who was selected
  // when CallSetName() ran; the whole map is compared, so a second entry would show.
  UI_TeamEdit::me->selectChKey = "24|0|1|1";  // somebody in the tavern
  panel.BtnSetOver();
  EXPECT_EQ(save.dic_ChKey_NickName, (OrderedMap<std::string, std::string>{{"13|1", "Sparrow"}}));
  UI_Left::me->CallLeftSet(HeroView::Store);
  EXPECT_FALSE(UI_Left::me->btn_nickname->activeSelf());
}

TEST_F(HeroDetailsTest, ANameIsSavedAtOnce) {
  const std::string hero = spareHero();
  UI_TeamEdit::me->selectChKey = hero;
  UI_SetName::me->CallSetName(UI_SetName::kHero);
  UI_SetName::me->inputUserName->set("Sparrow");
  UI_SetName::me->BtnSetOver();
  // No world time passes after BtnSetOver(), so the name can't be left waiting for a later save.
  EXPECT_EQ(account().heroes.at(hero).nickName, "Sparrow");
}

TEST_F(HeroDetailsTest, OnlyTheNextStepsCanBeTaken) {
  lookAt("13|1");
  // Without a class, both paths offer their first step and nothing beyond it.
  EXPECT_TRUE(step("At1")->b_showBtn);
  EXPECT_TRUE(step("Bt1")->b_showBtn);
  EXPECT_FALSE(step("At2")->b_showBtn);
  // At the second step of path B only the third is left: the passed ones are closed, and so is the
  // whole other path.
  save.dic_ChKey_tansfer["13|1"] = "Bt2";
  UI_Tansfer::me->ResetMe();
  for (const char* const closed : {"At1", "At2", "Bt1", "Bt2"})
    EXPECT_FALSE(step(closed)->b_showBtn) << closed;
  EXPECT_TRUE(step("Bt3")->b_showBtn);
  EXPECT_EQ(step("Bt3")->tx_name->text, "Grenadier III");
}

TEST_F(HeroDetailsTest, AStepTellsWhatItsSkillDoesAtTheHerosLevel) {
  lookAt("13|1");
  save.dic_ChKey_Level["13|1"] = 11;
  // The level was changed behind the page's back, so it has to write its texts anew. The ten
  // levels above the first add 30 points to the skill's 300%.
  UI_Tansfer::me->ResetMe();
  const std::string text = step("Bt3")->tx_des->text;
  EXPECT_NE(text.find("330%"), text.npos) << "300% at level 1: " << text;
}

TEST_F(HeroDetailsTest, AStepIsPaidAndShownAtOnce) {
  const std::string hero = spareHero();
  account().items = {{1, 2000}, {56, 5}, {63, 10}};
  save.dic_HaveItems[1] = 2000;
  save.dic_HaveItems[63] = 10;
  // The game believes in four emblems although the account has five, so the refusal must come from
  // the game's own count. These values are set after spareHero(), whose answer from the service
  // could replace them.
  save.dic_HaveItems[56] = 4;
  UI_TeamEdit::me->BtnCloseSet();
  UI_ChBag::me->BtnSetInMy();
  UI_TeamEdit::me->chHeadDic.at(hero)->DownPointer();
  UI_Left::me->ShowPage(UI_Left::Class);
  // The press only asks; the step is paid for when the popup with the needed items is confirmed.
  step("At1")->btn_active->press();
  UI_PopComNeedItem::me->buttonOK->press();
  world.run(0.5);
  EXPECT_FALSE(save.dic_ChKey_tansfer.contains(hero)) << "one emblem is missing";
  EXPECT_FALSE(canChangeClass(hero));
  save.dic_HaveItems[56] = 5;
  EXPECT_TRUE(canChangeClass(hero));
  step("At1")->btn_active->press();
  UI_PopComNeedItem::me->buttonOK->press();
  world.run(0.5);
  EXPECT_EQ(save.dic_ChKey_tansfer.at(hero), "At1");
  EXPECT_EQ(save.dic_HaveItems[1], 0);
  EXPECT_TRUE(UI_TeamEdit::me->chHeadDic.at(hero)->im_tansfer->object().activeSelf());
  // Giving the class up returns the medals and all 2,000 of item 1, and the hero stands without a
  // class again.
  UI_Tansfer::me->btn_reset->press();
  UI_PopCom::me->buttonOK->press();
  world.run(0.5);
  EXPECT_FALSE(save.dic_ChKey_tansfer.contains(hero));
  EXPECT_EQ(save.dic_HaveItems[63], 10);
  EXPECT_EQ(save.dic_HaveItems[1], 2000);
  const std::string told = UIManager::uiManager->gainedToast->getBelow<Label>()->text;
  EXPECT_NE(told.find("Bronze Medal"), told.npos) << "what comes back is named: " << told;
}

TEST_F(HeroDetailsTest, WhoeverIsNeededStays) {
  const std::string hero = spareHero();
  UI_TalentDeportation& farewell = *UI_TalentDeportation::me;
  // Says whether the farewell gets as far as its question. The popup is closed first, so one left
  // open by an earlier attempt can't count as an answer.
  const auto asks = [&] {
    UI_PopCom::me->BtnCloseSet();
    farewell.BtnDeportation();
    return UI_PopCom::me->b_iAmOpen;
  };
  UI_ChBag::me->BtnSetInMy();
  UI_TeamEdit::me->chHeadDic.at(hero)->DownPointer();
  const UI_RoleSet& page = *UI_RoleSet::me;
  const Ref<Image> look = page.btn_depor->object().get<Image>();
  // The lock is a toggle: the first press protects the hero and greys the button, the second frees
  // him again.
  page.myLock->ClickMe();
  EXPECT_FALSE(asks());
  EXPECT_EQ(look->shape, "button off");
  page.myLock->ClickMe();
  EXPECT_EQ(look->shape, "button danger");
  // Position 4 of team 6, which isn't the team being shown. A place in any team must keep the
  // hero, not just one in the selected team.
  save.dic_ChPoint_teamIDOrChKey[4][6] = hero;
  EXPECT_FALSE(asks()) << "on the sixth team";
  save.dic_ChPoint_teamIDOrChKey[4][6] = "";
  ASSERT_TRUE(asks());
  UI_PopCom::me->buttonOK->press();
  world.run(4);
  EXPECT_FALSE(account().heroes.contains(hero));
  EXPECT_FALSE(UI_TeamEdit::me->chHeadDic.contains(hero));
  EXPECT_FALSE(UI_RoleSet::me->iAmOpen);
  // The page of the hero closes with him, but the bag he was picked from stays.
  EXPECT_TRUE(UI_ChBag::me->iAmOpen);
  EXPECT_NO_THROW(UI_TeamEdit::me->SelectChoicePannelPage(1)) << "the others can still be chosen by class";
}

TEST_F(HeroDetailsTest, HeroesAndTeamsGetNames) {
  lookAt("13|1");
  UI_SetName& panel = *UI_SetName::me;
  const auto name = [&](int kind, const char* text) {
    panel.CallSetName(kind);
    panel.inputUserName->set(text);
    panel.BtnSetOver();
  };
  // The bar separates the parts of keys such as "13|1", and a name that contains it isn't taken
  // over.
  name(UI_SetName::kHero, "a|b|c");
  EXPECT_FALSE(save.dic_ChKey_NickName.contains("13|1"));
  name(UI_SetName::kHero, "Old Tern");
  EXPECT_EQ(UI_TeamEdit::me->chHeadDic.at("13|1")->tx_name->text, "Old Tern");
  EXPECT_EQ(backend.readyDic_chKey_NickName.at("13|1"), "Old Tern");
  // An empty name removes the given one, and the head shows the hero's own name again.
  name(UI_SetName::kHero, "");
  EXPECT_EQ(UI_TeamEdit::me->chHeadDic.at("13|1")->tx_name->text, "Juno");
  name(UI_SetName::kTeam, "Night watch");
  EXPECT_EQ(UI_TeamEdit::me->teamIDPageBtns[0]->object().getBelow<Label>()->text, "Night watch");
}

TEST_F(HeroDetailsTest, WhatIsBeingSavedIsCoveredWhenThatTakesLong) {
  lookAt("13|1");
  UI_RoleSet& view = *UI_RoleSet::me;
  const auto covered = [&view] {
    return std::pair(view.mask_btnLvUp->activeSelf(), view.mask_roleRune->activeSelf());
  };
  // Each delay holds for a single call, and the second is twice as long, so the two covers must
  // come off one after the other.
  localCloud().troubles["ChangeRoleLevels"] = {.frames = 60, .calls = 1};
  localCloud().troubles["ChangeRuneDetail"] = {.frames = 120, .calls = 1};
  account().items[kExperience] = 100'000;
  backend.AddChkeyLevelToReadyDic(0, account().positions[0].level + 1, 1);
  backend.readyDic_runeID_name[0] = "Rain";
  // The rune's name is sent only with this flag set, so both changes leave with the one
  // SendChanges() below.
  backend.runeDetailIsChge = true;
  UI_TeamEdit::SendChanges();
  world.run(0.1);
  EXPECT_EQ(covered(), std::pair(false, false)) << "it would flash";
  world.run(0.5);
  EXPECT_EQ(covered(), std::pair(true, true));
  // About 1.5 seconds have passed since sending: the answer delayed by 60 frames is in, the one
  // delayed by 120 isn't. A second later both covers are gone.
  world.run(0.9);
  EXPECT_EQ(covered(), std::pair(false, true));
  world.run(1);
  EXPECT_EQ(covered(), std::pair(false, false));
}

TEST_F(HeroDetailsTest, CoresAreFoundByKindAndQuality) {
  save.dic_HaveTalentBook = {{"7|3", 2}, {"8|2", 1}, {"9|1", 4}, {"2|2", 1}, {"11|4", 1}};
  lookAt("13|1");  // whom talent 2 suits
  UI_Left::me->ShowPage(UI_Left::Talents);
  UI_TalentBookBag& bag = *UI_TalentWash::me->bag;
  const auto shown = [&bag](int page) {
    bag.SelectChoicePannelPage(page);
    std::vector<std::string> keys;
    // The keys are gathered in the order of the grid, so the comparisons below check the sorting
    // as well as the filter.
    for (const Ref<UI_TalentBookItem>& core : bag.grid->allBelow<UI_TalentBookItem>())
      keys.push_back(core->talentKey);
    return keys;
  };
  using Keys = std::vector<std::string>;
  // What suits the hero leads, then quality falls: 4, 3, 2. "9|1" is missing as a fragment, and a
  // count of 2 doesn't show a core twice.
  EXPECT_EQ(shown(UI_TalentBookBag::kAll), Keys({"2|2", "11|4", "7|3", "8|2"})) << "without fragments";
  // Here quality alone leads, so "2|2" loses its place at the front.
  EXPECT_EQ(shown(UI_TalentBookBag::kFinestFirst), Keys({"11|4", "7|3", "8|2", "2|2"}));
  EXPECT_EQ(shown(UI_TalentBookBag::kRecommended), Keys({"2|2"}));
  EXPECT_EQ(shown(2), Keys({"7|3"})) << "survival";
}

}  // namespace
}  // namespace game
