// The team screen: heroes move between positions, the list and teams, and positions rise.
#include "battle/hud/ui_job_met_des.h"
#include "features/roster/ui_ch_bag.h"
#include "features/roster/ui_ch_head_point.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "rules/item_rows.h"
#include "rules/weapon_attributes.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/item_cell.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

PANEL(team) {
  game::UI_TeamEdit::me->BtnOpenSet();
}
PANEL(bonds) {
  const game::Ref<game::Object> box = game::UIManager::uiManager->jobMettleDesPannel;
  box->get<game::UI_JobMetDes>()->BtnSelectFirst();
}
PANEL(team_choice) {
  // The list opens without a chosen position only once this level is won.
  game::SaveManager::me->dic_levelOpen["1|6"] = 3;
  game::UI_TeamEdit::me->BtnOpenSet();
  game::UI_TeamEdit::me->BtnOpenChoiceCH(false);
}
PANEL(hero_bag) {
  game::UI_ChBag::me->BtnSetInMy();
}
PANEL(hero_details) {
  game::SaveManager::me->dic_ChKey_TalentID_QualityID["13|1"] = {{"3", 2}};
  game::UI_RoleSet::me->BtnCloseSet();
  game::UI_TeamEdit::me->BtnOpenSet();
  game::UI_TeamEdit::me->chHeadDic.at("13|1")->DownPointer();
}

namespace game {
namespace {

using Keys = std::vector<std::string>;

// Starts each test with the team screen open and level "1|6" won, so heroes may be taken off and
// exchanged. Tests about earlier players erase that level again.
class TeamEditTest : public LobbyTest {
 protected:
  TeamEditTest() {
    save.dic_levelOpen["1|6"] = 3;
    // The reference to the screen is declared further down but is bound before this body runs,
    // after the lobby of the base class has been set up.
    screen.BtnOpenSet();
  }

  Ref<UI_ChHead> head(const std::string& hero) { return screen.chHeadDic.at(hero); }
  Ref<UI_ChHeadPoint> slot(int position) { return screen.uI_chHeadPoints.at(std::size_t(position)); }
  /// The heroes of a team by positions, "" for an empty one.
  Keys layout(int team) {
    Keys heroes;
    for (const auto& [position, teams] : save.dic_ChPoint_teamIDOrChKey) heroes.push_back(teams.at(team));
    while (!heroes.empty() && heroes.back().empty()) heroes.pop_back();
    return heroes;
  }
  // Works on a hero in the open choice list: the first press selects him, the button puts him in
  // the team. For a hero who is standing in the team the same first press opens his page instead.
  void choose(const std::string& hero) {
    head(hero)->DownPointer();
    screen.btn_selectRoleToTeam->press();
  }
  /// Everything that says where heroes are must say the same.
  void expectConsistent() {
    // Gaps are dropped here, because the list for battles has no empty places: {"13|1", "", "9|1"}
    // must equal {"13|1", "9|1"}.
    Keys standing = layout(save._selectTeamID);
    std::erase(standing, "");
    EXPECT_EQ(save.inTeamList, standing) << "battles show the heroes in the order of their positions";
    for (const auto& [hero, shown] : screen.chHeadDic) {
      const bool isInTeam = std::ranges::count(save.inTeamList, hero);
      // A hero is in the team or in the bag, so exactly one of the two counts may be true. Being
      // in both or in neither fails.
      EXPECT_NE(isInTeam, bool(std::ranges::count(save.inBagChList, hero))) << hero;
      EXPECT_EQ(shown->object().isBelow(*screen.team), isInTeam) << hero;
      // Levels belong to positions. A hero has the level of the one he stands on and falls back to
      // 1 when he leaves it.
      EXPECT_EQ(save.dic_ChKey_Level.at(hero), isInTeam ? save.dic_ChPoint_Level.at(shown->_pointID) : 1);
      if (isInTeam) {
        EXPECT_EQ(save.dic_ChPoint_teamIDOrChKey.at(shown->_pointID).at(save._selectTeamID), hero);
      }
    }
    for (int position = 0; position < kPositions; ++position) {
      const bool isFree = save.dic_ChPoint_teamIDOrChKey.at(position).at(save._selectTeamID).empty();
      // The empty marker of a position lies on the team field only while nobody stands there. An
      // occupied position that still shows it, or a free one without it, fails.
      EXPECT_EQ(slot(position)->object().isBelow(*screen.team), isFree) << position;
    }
  }

  UI_TeamEdit& screen = *UI_TeamEdit::me;
};

TEST_F(TeamEditTest, HeroesComeAndGoByPresses) {
  ASSERT_EQ(layout(1), Keys({"13|1", "0|1", "9|1"}));
  // Position 4 is picked by hand although 3 is free, so the gap before it must remain.
  slot(4)->PointerMe();
  choose("16|2");
  EXPECT_EQ(layout(1), Keys({"13|1", "0|1", "9|1", "", "16|2"}));
  expectConsistent();

  // The button that takes a hero off is used in edit mode. Position 1 becomes free, the others
  // don't close up.
  screen.toggle_edit->set(true);
  head("0|1")->btn_downMe->press();
  EXPECT_EQ(layout(1), Keys({"13|1", "", "9|1", "", "16|2"}));
  expectConsistent();

  screen.BtnOpenChoiceCH(false);  // nobody is selected: the next free position
  // Both 1 and 3 are free now, and the one nearest the front is filled.
  choose("26|3");
  EXPECT_EQ(layout(1), Keys({"13|1", "26|3", "9|1", "", "16|2"}));
  expectConsistent();

  head("9|1")->DownPointer();  // opens the hero, who stays selected
  UI_RoleSet::me->BtnCloseSet();
  screen.BtnOpenChoiceCH(false);
  // The hero at position 2 is still selected, so the newcomer takes his place although position 3
  // is free.
  choose("0|1");
  EXPECT_EQ(layout(1), Keys({"13|1", "26|3", "0|1", "", "16|2"}));
  expectConsistent();
  EXPECT_TRUE(backend.teamIsEditChge);
}

TEST_F(TeamEditTest, TheListSaysInWhosePlaceAHeroComes) {
  slot(3)->PointerMe();
  EXPECT_EQ(screen.tx_choice->shownText(), "Choose a hero");
  screen.BtnCloseChoiceCH();
  for (int position = 3; position < kPositions; ++position) {
    // A price closes a position until it is bought. With everything from 3 on closed, the three
    // heroes already fill the team.
    save.dic_ChPoint_Price[position] = 1000;
    screen.ResetChPoint(position);
  }
  // Makes him the one with the lowest level, whom the list then offers for exchange. The newcomer
  // must land on his position, 1.
  head("0|1")->_level = 4;
  screen.BtnOpenChoiceCH(false);  // nobody is selected, and the team is full
  EXPECT_EQ(screen.tx_choice->shownText(), "In " + head("0|1")->tx_name->text + "'s place");
  choose("16|2");
  EXPECT_EQ(layout(1), Keys({"13|1", "16|2", "9|1"}));
  expectConsistent();
}

TEST_F(TeamEditTest, ABondCountsTheHeroesOfTheTeam) {
  UI_JobMetDes& bonds = *UIManager::uiManager->jobMettleDesPannel->get<UI_JobMetDes>();
  const int inTeam = int(save.inTeamList.size());
  int ofClasses = 0, ofCamps = 0;
  for (const Ref<UI_JobMetDesIcon>& bond : bonds.icons) {
    // The count is one label shared by all bonds, so it is read before the next bond overwrites
    // it.
    bonds.SetDesAndLight(*bond);
    (bond->iAmJob ? ofClasses : ofCamps) += std::stoi(bonds.count->text);
  }
  // A hero has one class and one camp. The counts over all classes therefore add up to the size of
  // the team, and so do those over all camps; a hero counted twice or left out breaks a sum.
  EXPECT_EQ(ofClasses, inTeam);
  EXPECT_EQ(ofCamps, inTeam);
}

TEST_F(TeamEditTest, EachChoiceFillsTheNextFreePosition) {
  for (const char* const hero : {"16|2", "26|3"}) {
    // The list is opened again for each hero without a position being picked, so the free ones are
    // filled from the front: 3, then 4.
    screen.BtnOpenChoiceCH(false);
    choose(hero);
  }
  EXPECT_EQ(layout(1), Keys({"13|1", "0|1", "9|1", "16|2", "26|3"}));
  expectConsistent();
}

TEST_F(TeamEditTest, HelpersOfABattleAreNoHeroesOfThePlayer) {
  const Keys before = save.inBagChList;
  // The helper is put straight into the map of heroes. Sorting anew must pass over him, or he
  // would turn up in the bag.
  save.dic_ChKey_TankLine["35|0|9999"] = 35;
  save.sortHeroes();
  EXPECT_EQ(save.inBagChList, before);
}

TEST_F(TeamEditTest, BuyingAPositionAsksFirst) {
  save.dic_levelOpen["1|4"] = 3;
  save.dic_ChPoint_Price[6] = 1000;
  // One coin less than the price: no question appears, and the panel that tells where gold comes
  // from is moved to the middle. With exactly 1,000 the question comes and names the price.
  save.dic_HaveItems[kGold] = 999;
  screen.ResetChPoint(6);
  slot(6)->PointerMe();
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen) << "not what can only be refused";
  EXPECT_EQ(UI_GetWay::me->object().anchoredPosition(), Vec2(0, 0)) << "tells where to get gold";
  save.dic_HaveItems[kGold] = 1000;
  slot(6)->PointerMe();
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_NE(UI_PopCom::me->tx_des->text.find(groupedDigits(1000)), std::string::npos);
}

TEST_F(TeamEditTest, LookingAtAHeroInTheListChangesNothing) {
  slot(3)->PointerMe();
  head("16|2")->DownPointer();
  // Opening and closing the page must not lose the selection. The button below puts the same hero
  // on position 3 without him being pressed again.
  UI_Left::me->btn_RoleSet->press();
  EXPECT_TRUE(UI_RoleSet::me->iAmOpen);
  EXPECT_FALSE(UI_RoleSet::me->box_LvUpAndReset->active()) << "only positions have levels";
  UI_RoleSet::me->BtnCloseSet();
  screen.btn_selectRoleToTeam->press();
  EXPECT_EQ(layout(1), Keys({"13|1", "0|1", "9|1", "16|2"}));
  expectConsistent();
}

TEST_F(TeamEditTest, EachTeamKeepsItsLayout) {
  // The outer key is the position, the inner one the team. "13|1" stands at 0 in the first team
  // and at 3 in the second, so his head has to move when the team changes.
  save.dic_ChPoint_teamIDOrChKey[3][2] = "13|1";
  save.dic_ChPoint_teamIDOrChKey[5][2] = "16|2";
  save.dic_levelOpen.erase("1|6");  // heroes can't be taken off by hand yet
  const Keys first = layout(1);
  // Changing teams must clear the field even though the player can't yet take anybody off, so it
  // can't depend on that permission.
  screen.ChangeTeamID(2);
  expectConsistent();
  EXPECT_EQ(save.inTeamList, Keys({"13|1", "16|2"}));
  EXPECT_EQ(layout(1), first);
  // Looking at another team is no edit, so nothing is marked for sending.
  EXPECT_FALSE(backend.teamIsEditChge);
  screen.ChangeTeamID(1);
  expectConsistent();
  EXPECT_EQ(save.inTeamList, first);
  EXPECT_EQ(layout(2), Keys({"", "", "", "13|1", "", "16|2"}));
}

TEST_F(TeamEditTest, EarlyPlayersOnlyAddHeroes) {
  save.dic_levelOpen.erase("1|6");
  const Keys before = layout(1);
  // Before the level is won neither taking off nor opening the list without a position has an
  // effect. Only picking a free position still leads to the list.
  head("0|1")->DownMe();
  screen.BtnOpenChoiceCH(false);
  EXPECT_FALSE(screen.b_ChChoiceIsOpen);
  EXPECT_EQ(layout(1), before);
  slot(3)->PointerMe();
  choose("16|2");
  EXPECT_EQ(layout(1).size(), before.size() + 1);
  expectConsistent();
}

TEST_F(TeamEditTest, PositionsRiseForExperience) {
  head("0|1")->DownPointer();
  // Pays for one rise and leaves the next one short by a point: 219 minus 100 is 119, and 120 are
  // needed.
  save.dic_HaveItems[2] = 100 + 119;
  screen.LevelUp();
  EXPECT_EQ(save.dic_ChPoint_Level[1], 11);
  EXPECT_EQ(save.dic_ChKey_Level["0|1"], 11);
  EXPECT_EQ(save.dic_HaveItems[2], 119);
  // The new level is also noted for sending, under the position and not under the hero.
  EXPECT_EQ(backend.readyDic_chPoint_level.at(1), 11);
  screen.LevelUp();  // 120 are needed
  EXPECT_EQ(save.dic_ChPoint_Level[1], 11);

  save.dic_HaveItems[2] = 1'000'000;
  // Far more calls than the limit lets through, with enough experience for them, so the level must
  // stop at the limit and not for want of means.
  for (int i = 0; i < 50; ++i) screen.LevelUp();
  EXPECT_EQ(save.dic_ChPoint_Level[1], 26)
      << "20 above the team, whose levels sum up to 10 + 10 + 25 + 10 + 7";
  save.dic_levelOpen.erase("1|4");
  const int held = save.dic_HaveItems[2];
  // A stronger team lifts the limit over it, so the refusal that follows hangs on the level just
  // erased. Experience must stay untouched as well.
  save.dic_ChPoint_Level[0] = 50;
  screen.LevelUp();
  EXPECT_EQ(save.dic_HaveItems[2], held);
}

TEST_F(TeamEditTest, SomeLevelsMakeHeroesDearer) {
  screen.BtnCloseSet();
  // These are the usual costs, read before the level is chosen; the increased ones are measured
  // against them.
  const std::string cost = head("13|1")->tx_cost->text, all = screen.tx_allPop->text;
  save.levelMode = LevelMode::Challenge;
  // Pairs the first part of a hero's key with what is added to his cost: "13|1" becomes dearer by
  // 2, and so does the sum of the team.
  save.list_DownPopRoles = {{13, 2}};
  LobbyManager::me->LevelToTeamEdit();
  EXPECT_TRUE(screen.iAmOpen);
  EXPECT_EQ(std::stoi(head("13|1")->tx_cost->text), std::stoi(cost) + 2);
  EXPECT_EQ(std::stoi(screen.tx_allPop->text), std::stoi(all) + 2);
  screen.btn_close->press();
  EXPECT_FALSE(screen.iAmOpen);
  // The increase lasts only as long as the screen is open for that level.
  EXPECT_EQ(head("13|1")->tx_cost->text, cost);
}

TEST_F(TeamEditTest, LeadershipMakesHeroesCheaperHereAsInBattle) {
  constexpr int kLightRifles = 3;
  const auto shown = [&] {  // on the head and beside the chosen hero
    // The screen is closed and opened again so that the costs are worked out from the current
    // save. Picking position 3 then brings up the list with the hero.
    screen.BtnCloseSet();
    screen.BtnOpenSet();
    slot(3)->PointerMe();
    head("16|2")->DownPointer();
    return Keys{head("16|2")->tx_cost->text, screen.teamOneCost->text};
  };
  constexpr int kHorizon = 44;  // a rifle of 2 population
  save.dic_chKey_WeaKey["16|2"] = "44|4|1";
  // The attributes have to lie under the same key that the hero's weapon names, or the cost
  // couldn't take the rifle into account.
  save.dic_WeaKey_Att["44|4|1"] = newWeaponAttributes((*save.dataWeaponM)[kHorizon], 4);
  EXPECT_EQ(shown(), Keys({"5", "5"}));
  save.list_AddedGeniusLine = {kLightRifles};
  EXPECT_EQ(shown(), Keys({"4", "4"}));
}

TEST_F(TeamEditTest, ClassesFilterTheHeroes) {
  slot(3)->PointerMe();
  const auto shown = [&] {
    Keys heroes;
    for (const Ref<UI_ChHead>& each : screen.choiceGrid->allBelow<UI_ChHead>()) {
      // A filter hides heads without taking them out of the grid, so those that aren't active are
      // skipped.
      if (each->object().activeSelf()) heroes.push_back(each->chkey);
    }
    return heroes;
  };
  EXPECT_EQ(shown().size(), 2u);
  screen.SelectChoicePannelPage(head("26|3")->_idJob);
  EXPECT_EQ(shown(), Keys({"26|3"}));
  EXPECT_EQ(screen.selectChKey, "26|3") << "whom the button means";
  screen.SelectChoicePannelPage(head("0|1")->_idJob);
  EXPECT_EQ(shown(), Keys());
  EXPECT_TRUE(screen.tx_noRoleTip->object().active());
  // The hero chosen before is hidden by the filter now. With an empty list the button must do
  // nothing instead of adding him unseen.
  screen.btn_selectRoleToTeam->press();
  EXPECT_EQ(layout(1), Keys({"13|1", "0|1", "9|1"}));
  screen.SelectChoicePannelPage(0);
  EXPECT_EQ(shown().size(), 2u);
}

TEST_F(TeamEditTest, TheHeroBagShowsTheBestFirstAndGivesAllHeadsBack) {
  screen.BtnCloseSet();
  // Puts him ahead of the heroes before him by position; among equals the position decides.
  head("0|1")->_level = 14;
  save.dic_HaveTalentBook = {{"20|3", 1}};
  UI_ChBag::me->BtnSetInMy();
  const std::vector<Ref<UI_ChHead>> heads = screen.choiceGrid->allBelow<UI_ChHead>();
  // The bag borrows the heads of the team screen and shows them in its grid, those of the team
  // included, so there must be as many as the player has heroes.
  EXPECT_EQ(heads.size(), save.dic_ChKey_TankLine.size());
  EXPECT_EQ(heads.at(0)->chkey, "0|1");
  EXPECT_EQ(heads.at(1)->chkey, "13|1") << "the others in the order of their positions";
  EXPECT_TRUE(std::ranges::any_of(heads, [](const auto& each) { return each->redPoint->activeSelf(); }))
      << "somebody has room for the core";
  constexpr int kNobodysClass = 99;
  screen.SelectChoicePannelPage(kNobodysClass);
  EXPECT_TRUE(UI_ChBag::me->object().find("tx_noRoleTip")->active());
  screen.SelectChoicePannelPage(0);
  head("16|2")->DownPointer();
  UI_RoleSet::me->BtnCloseSet();
  UI_ChBag::me->BtnSetColse();
  // Every head of the team must be back on its position once the bag is closed, even after a
  // filter and a visit to a hero's page.
  expectConsistent();
  screen.BtnOpenSet();
  slot(3)->PointerMe();
  choose("16|2");
  expectConsistent();
}

TEST_F(TeamEditTest, HeroesWithTheWantedCoreAreMarked) {
  screen.BtnCloseSet();
  // Only the number before "=" names the kind of core, so "12=a" matches the wanted 12 while "4"
  // doesn't.
  save.dic_ChKey_TalentID_QualityID = {{"13|1", {{"12=a", 3}}}, {"0|1", {{"4", 3}}}};
  screen.frmTalentHomeTalentLine = 12;
  screen.BtnOpenSet();
  EXPECT_TRUE(head("13|1")->selectTalentBox->active());
  EXPECT_FALSE(head("0|1")->selectTalentBox->active());
  screen.BtnCloseSet();
  EXPECT_FALSE(head("13|1")->selectTalentBox->active());
  // Closing forgets the wanted core, so the next visit to the screen marks nobody.
  EXPECT_EQ(screen.frmTalentHomeTalentLine, -1);
}

TEST_F(TeamEditTest, NewRunePagesFillTheGaps) {
  save.dic_RuneID_Name = {{0, "First"}, {3, "Fourth"}};
  screen.AwakeDropRune();
  head("0|1")->DownPointer();
  // The choice counts entries of the list, not page numbers: entry 1 is the second page, whose
  // number is 3.
  screen.rune_DropCom->set(1);
  EXPECT_EQ(save.dic_Ch_RuneID["0|1"], 3);
  screen.AddNewRune();
  // A new page takes the lowest free number, 1 and not 4, and is chosen for the hero at once. Page
  // 3 keeps its name.
  EXPECT_EQ(save.dic_Ch_RuneID["0|1"], 1);
  EXPECT_EQ(save.dic_RuneID_Name.at(3), "Fourth");
  // Three pages exist by now and five are the most, so only two of these calls add one.
  for (int i = 0; i < 5; ++i) screen.AddNewRune();
  EXPECT_EQ(save.dic_RuneID_Name.size(), 5u);
}

}  // namespace
}  // namespace game
