// Two bases: what the opponent fields, buys and defends, and how a clash ends.
#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "battle/enemies/enemy_open_ebase.h"
#include "battle/field/home_ebase.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/setting_panel.h"
#include "battle/hud/ty_mode_ch_head.h"
#include "battle/hud/ui_monster_store.h"
#include "battle/hud/ui_victory.h"
#include "battle/units/tank_ai.h"
#include "data/battle_layout.h"
#include "engine/io/stores.h"
#include "engine/look/look.h"
#include "support/battle_test.h"

namespace game {
namespace {

constexpr int kClashMap = 17;

// A clash begins in one of two ways: beginClash lists the opponent's units itself, while
// enterClash alone uses the team that TYMode_DataManager holds already.
class ClashTest : public BattleTest {
 protected:
  // The mode and the flag for a listed team outlast a battle, so they are put back here; the next
  // test would otherwise begin with them.
  ~ClashTest() override {
    save.ModeSet(0);
    SaveManager::ty_withList = false;
  }
  /// Against these units.
  void beginClash(const std::string& team) {
    SaveManager::ty_withList = true;
    SaveManager::ty_tuyangData = {.name = "L_opponent", .tankIDs = team};
    enterClash();
  }
  void enterClash() {
    account().attempts.clashesToRank = 1;  // paid for
    save.ModeSet(kTwoBases);
    chooseLevel((*save.dataLevelChongTuM)[0], "0|0", LevelMode::ChongTu);
    world.stores().saveFile.set("info_chongtu_over", 1);
    enter(kClashMap);
    // At scale 1 the seconds given to world.run are also seconds of the battle.
    world.clock.setTimeScale(1);
  }
  TYModeManager& opponent() { return *TYModeManager::me; }
  static GameManager& battle() { return *GameManager::gameManager; }
};

TEST_F(ClashTest, TheOpponentFieldsItsTeamUntilTheBaseIsFull) {
  beginClash("11|11|21|11|11|11|11|11|11|11|11");
  // A unit takes one more population than its table says.
  const int cost = (*save.dataTankM)[11].cost + 1;
  world.run(5);
  ASSERT_EQ(battle().mapCubeList_E.size(), 2u);
  EXPECT_EQ(opponent()._popNow, 2 * cost);
  SaveManager::gamePause = true;
  world.run(5);
  EXPECT_EQ(battle().mapCubeList_E.size(), 2u);
  SaveManager::gamePause = false;
  world.run(40);
  EXPECT_LE(opponent()._popNow, 32);
  // The base may stop short of 32 when the next unit doesn't fit. With a cost of 10, for example,
  // anything from 12 to 32 passes.
  EXPECT_GT(opponent()._popNow + cost + 1, 32 - cost);
  // mapCubeList has the cells of the player's units, mapCubeList_E those of the opponent's.
  EXPECT_TRUE(battle().mapCubeList.empty());

  const std::size_t units = battle().mapCubeList_E.size();
  const int population = opponent()._popNow;
  battle().mapCubeList_E[0]->tankAI->SetDamage(1e9f, false, 2, false);
  EXPECT_EQ(battle().mapCubeList_E.size(), units - 1);
  EXPECT_EQ(opponent()._popNow, population - cost) << "what was paid comes back";
  // The population given back doesn't start the buying again, although the team list may have
  // names left.
  world.run(10);
  EXPECT_EQ(battle().mapCubeList_E.size(), units - 1) << "a full base stays as it is";
}

TEST_F(ClashTest, FallenHelpersOfTheOpponentAreForgotten) {
  beginClash("18|18|18");
  // Set by hand, because ChonTuGoBattle refuses to begin while the player has no unit on the
  // field.
  GameManager::b_chongTuStartBattle = true;
  // The helper comes at no fixed second, so the loop asks once a second and gives up after 150.
  for (int i = 0; i < 150 && !battle().summonRole_E; ++i) world.run(1);
  ASSERT_TRUE(battle().summonRole_E);
  const auto coin = [](const TankAI& unit) { return unit.model->get<Model>()->colors; };
  EXPECT_EQ(coin(*battle().summonRole_E), coin(*battle().mapCubeList_E[0]->tankAI)) << "of its side";
  const std::size_t units = battle().mapCubeList_E.size();
  battle().summonRole_E->SetDamage(1e9f, false, 100, false);
  world.run(0.1);
  EXPECT_EQ(battle().mapCubeList_E.size(), units - 1);
  // The helper's cell has to leave the list altogether; an empty entry would break whoever walks
  // through the list.
  for (const Ref<MapCube>& cell : battle().mapCubeList_E) EXPECT_TRUE(cell);
}

TEST_F(ClashTest, AnotherPlayersTeamStandsWhereItStoodAndFightsWithItsOwnThings) {
  // The slot entry reads slot=device key: slot 0 holds 14|2|3, which is looked up in devData
  // below.
  const OwnedWeapon weapon{.attributes = {{"damageWL", 70}, {"range", 12}}, .deviceSlots = {"0=14|2|3"}};
  const calls::PlayerTeam answer{
      .teamData =
          {{"16|2",
            {.weaponKey = "6|5", .level = 12, .tansferID = "At1", .talent = {"12=5|3|4", "13|2", "14|2|un"}}},
           {"11|7", {.weaponKey = "0|5", .level = 3, .talent = {"12|1|9"}}},
           {"9999|1", {.weaponKey = "0|5", .level = 3}}},
      .weaData = {{"6|5", weapon}, {"0|5", weapon}},
      .devData = {{"14|2|3", {.attributes = {{"_float1", 0.5f}, {"level", 2}}}}},
      .lordData = {.genius = {0, 0, 20, 999}},
      .chongtu_place = {"100=16|2", "100=11|7", "7=11|7"}};
  TYMode_DataManager& team = *TYMode_DataManager::me;
  ASSERT_TRUE(team.Cloud_ToGetThisUserData_OverSet(answer));
  EXPECT_EQ(team.inTeamList, (std::vector<std::string>{"16|2", "11|7"})) << "nobody knows the third";
  // The last number of 12=5|3|4 is the level, 4. The other two entries carry no level and count as
  // 1.
  EXPECT_EQ(team.dic_TalentLine_Level.at(12), 4);
  EXPECT_EQ(team.dic_TalentLine_Level.at(13), 1);
  EXPECT_EQ(team.dic_TalentLine_Level.at(14), 1);
  // Of 0, 0, 20 and 999 the repeated 0 and the unknown 999 are dropped.
  EXPECT_EQ(team.list_AddedGeniusLine, (std::vector<int>{0, 20}));

  // Not beginClash, which would switch to a listed team and leave the one just read unused.
  enterClash();
  world.run(6);
  ASSERT_EQ(battle().mapCubeList_E.size(), 2u);
  const MapCube &raised = *battle().mapCubeList_E[0], &ground = *battle().mapCubeList_E[1];
  // Places from 100 on are raised cells, so 100 is raised cell 0. Two heroes claim it: 16|2, known
  // by its level 12, gets it, and 11|7 stands on ground cell 7.
  EXPECT_EQ(raised.mapeCubeName, "0");
  EXPECT_FALSE(raised.isGround());
  EXPECT_EQ(raised.tankAI->_level, 12);
  EXPECT_TRUE(raised.tankAI->ownEffects.has(device((*save.dataDeviceM)[14]._type1)));
  // Each side has its own table of learnt things, and the opponent's must not strengthen the
  // player.
  EXPECT_GT(GameManager::geniusDic_Ebase.at(20), 0);
  EXPECT_EQ(GameManager::geniusDic.at(20), 0) << "the player hasn't learnt it";
  EXPECT_EQ(ground.mapeCubeName, "7");
  EXPECT_EQ(opponent()._popNow, 0) << "such a team is complete already";
  battle().mapCubeList_E[0]->DestroyTank();
  // Nothing was counted when this team was set up, so a loss gives nothing back; otherwise the
  // population would fall below 0.
  EXPECT_EQ(opponent()._popNow, 0);

  EXPECT_FALSE(team.Cloud_ToGetThisUserData_OverSet({}));
  // An empty answer is refused, and it also clears the team read before, so that no former
  // opponent is fought by mistake.
  EXPECT_TRUE(team.inTeamList.empty() && team.list_AddedGeniusLine.empty());
}

TEST_F(ClashTest, TheOtherSideHasAGateOfItsOwn) {
  beginClash("11");
  world.run(5);
  ASSERT_EQ(battle().mapCubeList_E.size(), 1u);
  const Vec3 gate = GetWaypointManager_EBase::me->GetOne(0).front();
  const TankAI& unit = *battle().mapCubeList_E[0]->tankAI;
  // More than 0.9 means that the unit faces its gate to within about 26 degrees.
  EXPECT_GT(glm::dot(unit.model->forward(), glm::normalize(gate - unit.object().position())), 0.9f);

  EnemyOpenEBase::me->GetWayPointSet(1, {}, 0);
  EnemyAI& enemy = *enemies().at(0);
  enemy.object().setPosition(gate - Vec3(10, 0, 0));
  enemy.Call_JituiAtk(unit.object(), 1, 2.5f);
  world.run(0.5);
  // The push takes the enemy from 10 to 6 units before this gate, so it leads back to the gate of
  // the enemy's own side.
  EXPECT_NEAR(glm::distance(enemy.object().position(), gate), 6, 0.5);
}

TEST_F(ClashTest, NobodyIsPlacedOnceItHasBegun) {
  beginClash("11");
  battle().ChonTuGoBattle();
  EXPECT_FALSE(GameManager::b_chongTuStartBattle) << "nobody is there to fight";
  place("13|1", "Px=0");
  EXPECT_EQ(TYMode_DataManager::GetNowPlaceTeam(), std::vector<std::string>{"100=13|1"});
  battle().ChonTuGoBattle();
  EXPECT_TRUE(GameManager::b_chongTuStartBattle);
  EXPECT_FALSE(battle().btn_chongtuGoBattle->object().active());
  // The heads still in the panel are heroes who weren't placed; after the start none of them may
  // be ready.
  const auto waiting = battle().selectTankPanel->allBelow<TankStatus>();
  EXPECT_FALSE(waiting.empty());
  for (const Ref<TankStatus>& head : waiting) EXPECT_FALSE(head->isReady());
}

TEST_F(ClashTest, OreIsGivenOnceToBothSides) {
  beginClash("11");
  world.run(1);
  opponent().AllUserGetORE(6, 300);
  // The same 6 again, so this call adds nothing: both sides have 300, not 600.
  opponent().AllUserGetORE(6, 300);
  EXPECT_EQ(battle()._oreMy, 300);
  EXPECT_EQ(opponent()._ore, 300);
}

TEST_F(ClashTest, MonstersCostOreAndTheirLevelCanBeRaised) {
  beginClash("11");
  world.run(1);
  UI_MonsterStore& store = *UI_MonsterStore::me;
  const auto offers = store.gridMonsterHead->allBelow<UI_MonsterStoreHead>();
  UI_MonsterStoreHead& monster = *offers.at(0);
  monster.Buy();
  EXPECT_EQ(EnemyOpenEBase::_enemyLife, 0) << "there is no ore yet";
  battle().OreChange(false, 1000);
  monster.Buy();
  ASSERT_EQ(EnemyOpenEBase::_enemyLife, 1);
  EXPECT_EQ(battle()._oreMy, 1000 - monster._oreCost);
  const int level = enemies().at(0)->_level;
  EXPECT_EQ(level, TYModeManager::StoreMonsterLevel());
  offers.at(3)->Buy();
  monster.Buy();
  // The fourth offer is no monster but raises the level of those bought after it, by 5.
  EXPECT_EQ(enemies().at(1)->_level, level + 5);

  battle()._gold = 5000;
  for (int i = 0; i < 5; ++i) store.RefreshMonter(false);
  // Five tries at 400 each would cost 2000, but the last two are refused and free: 5000 - 1200 =
  // 3800.
  EXPECT_EQ(battle()._gold, 5000 - 3 * 400) << "three times at most";

  store.BtnOpenStore();
  SettingPanel::me->EscapePressed();
  EXPECT_FALSE(store.storePannel->active());
  EXPECT_GT(SettingPanel::me->object().anchoredPosition().x, 1) << "the menu stays away";
}

TEST_F(ClashTest, TheFallOfTheOtherBaseWinsAndShowsTheOwnOneAgain) {
  beginClash("11");
  world.run(1);
  TYMode_chHead& panel = *opponent().ty_chHeadPannel->get<TYMode_chHead>();
  panel.GoToEnemyBase();
  EnemyOpenEBase::me->GetWayPointSet(0, {}, 0);
  world.run(0.1);
  // The player's own canvas is hidden while the camera looks at the other base; the victory has to
  // bring both back.
  EXPECT_FALSE(battle().mainCanvas.at(0)->drawn);
  // This base has 10 health: 9 leaves it standing with 1, and the next point decides the battle.
  Home_EBase::me->SetDamage(9);
  EXPECT_EQ(GameManager::_victoryID, 0);
  Home_EBase::me->SetDamage(1);
  EXPECT_EQ(GameManager::_victoryID, 1);
  EXPECT_FALSE(panel.cameraInEnemyBase);
  EXPECT_TRUE(battle().mainCanvas.at(0)->drawn);
  world.run(1);
  const EnemyAI& there = *enemies().at(0);
  EXPECT_EQ(there.hpSlider->object().anchoredPosition().x,
            battle().mainCamera->worldToScreen(there.hpPosition->position()).x)
      << "its bar doesn't hang over the other base";
  const std::string shown = battle().victoryPanel->get<UI_Victory>()->tx_get->text;
  EXPECT_TRUE(shown.ends_with("+" + std::to_string(account().bestResults["clash"]))) << shown;
}

TEST_F(ClashTest, AnArmedCommandStaysOnItsOwnSide) {
  beginClash("11");
  ScriptPlayer player;
  player.play("wait 1\nclick skill1");
  EXPECT_TRUE(GameManager::b_userSkillPointer);
  player.play("click btn_goEnemy");
  EXPECT_FALSE(GameManager::b_userSkillPointer) << "it would hit the player's own monsters there";
}

TEST_F(ClashTest, AVictoryTellsWhatItBrings) {
  beginClash("11");
  const int battle = PlayFabManager::me->battleID = 7;
  // The result has to lie in the log before the base falls, because the victory fetches it under
  // this battle's number.
  account().battleLog.ended[battle].items[1] = 1234;  // gold
  world.run(1);
  Home_EBase::me->SetDamage(10);
  world.run(1);
  ASSERT_TRUE(UIManager::uiManager->gainedToast);
  const std::string told = UIManager::uiManager->gainedToast->getBelow<Label>()->text;
  EXPECT_NE(told.find("1 234"), told.npos) << told;
}

TEST_F(ClashTest, LeavesNothingToTheNextBattle) {
  beginClash("11|21");
  world.run(8);
  opponent().ty_chHeadPannel->get<TYMode_chHead>()->GoToEnemyBase();
  // The new battle begins while the camera is still at the other base, the moment when most could
  // be left over.
  begin("1|1");
  EXPECT_FALSE(TYModeManager::me || EnemyOpenEBase::me);
  EXPECT_TRUE(battle().mainCanvas.at(0)->drawn);
  send(0);
  enemies().at(0)->SetDamage(1e9f, 2, {});
  EXPECT_TRUE(enemies().empty()) << "the killed come back in a clash only";
}

TEST_F(ClashTest, AnOpponentThatHoldsOutFirstWins) {
  beginClash("11");
  world.run(1);
  EnemyOpenEBase& waves = *EnemyOpenEBase::me;
  waves.GetWayPointSet(0, {}, 0);
  // All waves count as sent, but the opponent wins only when the last living enemy is gone, too.
  waves._waveOver = waves._waveMax;
  world.run(0.1);
  EXPECT_EQ(GameManager::_victoryID, 0) << "one enemy lives";
  enemies().at(0)->_nameMark = EnemyInput::Mark::Killed;  // doesn't come back
  enemies().at(0)->SetDamage(1e9f, 2, {});
  world.run(0.1);
  // 0 is undecided, 1 the player's victory and 2 the opponent's.
  EXPECT_EQ(GameManager::_victoryID, 2);
}

}  // namespace
}  // namespace game
