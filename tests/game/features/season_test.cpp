// The Deep, from the floor to the battle.
#include "rules/season.h"

#include "backend/calls/items.h"
#include "engine/io/stores.h"
#include "features/season/ui_season.h"
#include "features/season/ui_season_over_show.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

// Opens the season page through its button in the lobby, with the given number of floors won.
// Floors are stored as levels from 50000 on: for 5 floors the keys are 1|50000 to 1|50004.
void openSeason(int floorsWon) {
  SaveManager& save = *SaveManager::me;
  for (int floor = 0; floor < floorsWon; ++floor)
    save.dic_levelOpen["1|" + std::to_string(50000 + floor)] = 0;
  // Written into the client's data only; the service keeps its own count of attempts in the
  // account.
  save.hasSeasonData = {.number = 40, .attempts = 2};
  world().stores().saveFile.set("lastSeasonTitleDate", save.GetLocalNowDay());
  if (UI_PopCom::me->b_iAmOpen) UI_PopCom::me->BtnCloseSet();
  UIManager::uiManager->main->find("btn_season")->get<Button>()->press();
}

PANEL(season_floor) {
  openSeason(5);
}
PANEL(season_monsters) {
  openSeason(60);
  // The service decides whether a try may start, so its account needs attempts of its own besides
  // those openSeason gave the client.
  keptAccount().season.attempts = 3;
  UI_Season::me->GoModeCheck();
  UI_PopCom::me->buttonOK->press();
}
PANEL(season_strengths) {
  openSeason(5);
  UI_Season::me->ShowAtt();
  UI_Season::me->btn_selecAtts[0]->press();
}
PANEL(season_map) {
  openSeason(60);
  UI_Season::me->ShowAtt();
  // Two strengths have to be chosen before GoShowMap leads on to the maps.
  UI_Season::me->btn_selecAtts[1]->press();
  UI_Season::me->btn_selecAtts[2]->press();
  UI_Season::me->GoShowMap();
  UI_Season::me->btn_selecMaps[1]->press();
}
PANEL(season_rules) {
  openSeason(5);
  UI_Season::me->CallSeasonTittleMp();
}
PANEL(season_over) {
  openSeason(5);
  UI_Season::me->ui_SeasonOverShow->CallMe(
      {.floors = 45, .place = 412, .diamonds = 300, .newDevices = 2, .ownDevices = 1});
}

class SeasonPanelTest : public LobbyTest {
 protected:
  Account& account() { return keptAccount(); }
  // Asks for a try, confirms the question and waits for the service to answer; after it the page
  // with the enemies is open.
  void start() {
    ui.GoModeCheck();
    UI_PopCom::me->buttonOK->press();
    world.run(0.5);
  }
  UI_Season& ui = *UI_Season::me;
};

TEST_F(SeasonPanelTest, ATryLeadsThroughItsPagesIntoOneBattle) {
  addHero("11|1");  // stands on the ground
  openSeason(0);
  world.run(0.5);
  start();
  ASSERT_TRUE(ui.mp_selecEnemy->activeSelf());
  // The attempt is paid when the try starts, before a battle is entered.
  EXPECT_EQ(account().season.attempts, 2);
  const std::string first = ui.selecLevelData.waveData;
  ui.BtnReShowEnmey();
  const std::string second = ui.selecLevelData.waveData;
  EXPECT_NE(second, first);
  ui.BtnReShowEnmey();
  EXPECT_EQ(ui.selecLevelData.waveData, second) << "other enemies come once";

  ui.ShowAtt();
  // Three offers are pressed but only two are taken. Pressing the first again then gives it back,
  // which leaves one and keeps the way to the maps shut until offer 3 fills the gap.
  for (const int offer : {0, 1, 2}) ui.btn_selecAtts[std::size_t(offer)]->press();
  EXPECT_EQ(save._seasonRoleAttID.size(), 2u);
  ui.btn_selecAtts[0]->press();
  ui.GoShowMap();
  EXPECT_TRUE(ui.mp_selecAtt->activeSelf()) << "one is missing";
  ui.btn_selecAtts[3]->press();
  ui.GoShowMap();

  // The rewards are copied before a map is chosen. The raise must start from these plain amounts
  // each time; if it started from the shown ones, a second press would raise them twice.
  const OrderedMap<std::string, int> plain = save.getLevelItems;
  const Ref<Button> map = ui.btn_selecMaps[0];
  map->press();
  const OrderedMap<std::string, int> chosen = save.getLevelItems;
  map->press();
  EXPECT_EQ(save.getLevelItems, chosen) << "chosen twice it counts once";
  // The row of the map is known only after the press, so the gain is read here and not earlier.
  const float gain = (*ui.dataSeasonAtt_Map)[save._seasonMapDataLine]._upPer;
  EXPECT_EQ(chosen.at("1|1200"), raisedReward(plain.at("1|1200"), gain));
  ui.btn_goBattle->press();
  world.run(0.5);
  EXPECT_TRUE(save.inBattle);
  // Entering the battle uses up the prepared try, so it can't lead into a second one.
  EXPECT_FALSE(account().season.isPrepared);
}

TEST_F(SeasonPanelTest, AnAttemptThatIsGivenUpIsLost) {
  openSeason(0);
  world.run(0.5);
  start();
  EXPECT_TRUE(ui.isHeard);
  // During a try the button to close only asks; the confirmation leads back to the first page, and
  // the paid attempt isn't returned.
  ui.BtnCloseSet();
  EXPECT_FALSE(ui.isHeard);
  EXPECT_TRUE(ui.mp_selecEnemy->activeSelf()) << "asks first";
  UI_PopCom::me->buttonOK->press();
  EXPECT_TRUE(ui.mp_ready->activeSelf());
  EXPECT_EQ(account().season.attempts, 2);
}

TEST_F(SeasonPanelTest, ADayThatBeginsMeanwhileBringsAttemptsAndTheNextSeason) {
  // The season ends five seconds from now, so the 8.5 seconds that follow run past its end with
  // the page open.
  world.clock.setWallClock(seasonOverTime(40).plusSeconds(-5));
  meetAccount([](Account& player) { player.season = {.number = 40, .attempts = 0}; });
  UIManager::uiManager->main->find("btn_season")->get<Button>()->press();
  world.run(0.5);
  const std::string name = ui.tx_seasonName->text;
  world.run(8);
  EXPECT_NE(ui.tx_seasonName->text, name);
  EXPECT_EQ(save.hasSeasonData.attempts, kSeasonAttempts);
}

TEST_F(SeasonPanelTest, TheEndOfASeasonIsToldInTheLobby) {
  world.clock.setWallClock(seasonOverTime(40).plusSeconds(-5));
  meetAccount([](Account& player) {
    player.season = {.number = 40};
    // A floor won with 0 stars still counts: the entry alone makes the result 1 floor.
    player.levelStars["1|" + std::to_string(kSeasonClimb.first)] = 0;
  });
  world.run(8);
  // The result of the season comes along with the answer to an ordinary call, so no special
  // request is needed here.
  tell(calls::GetAllAutoItem{}, PlayFabManager::me);  // whatever the player does next
  world.run(1);
  EXPECT_EQ(save.hasSeasonData.last.floors, 1);
  EXPECT_TRUE(UIManager::uiManager->main->find("btn_season")->find("redPoint")->activeSelf());
}

}  // namespace
}  // namespace game
