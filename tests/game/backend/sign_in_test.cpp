// From the title to the lobby and into battles, whatever goes wrong with the game service on the way.
#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "battle/field/level_start.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/base/state_part.h"
#include "engine/io/files.h"
#include "lobby/lobby_manager.h"
#include "service/local_cloud.h"
#include "service/saved_game.h"
#include "support/world_test.h"
#include "ui/ui_pop_com.h"

namespace game {
namespace {

class SignInTest : public WorldTest {
 protected:
  SignInTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) { player.enter("login"); }

  LocalCloud& service() { return dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()); }
  void reachLobby() { player.play("login sample"); }
  void signInAgain() {
    const Ref<PlayFabManager> last = PlayFabManager::me;
    last->ErrorToRetrun(false);
    while (!PlayFabManager::me || PlayFabManager::me == last) world.frame();
  }

  ScriptPlayer player;
};

TEST_F(SignInTest, FillsThePlayersState) {
  OwnedWeapon& weapon = service().account().weapons["17|2|14"];
  weapon.deviceSlots = {"0|1|1", "freez", ""};
  weapon.attributes["jinglian"] = 2;
  weapon.attributes.erase("ratetime");
  reachLobby();

  const SaveManager& state = *SaveManager::me;
  EXPECT_EQ(state.dic_HaveItems.at(20), 1260);
  EXPECT_EQ(int(state.dic_HaveItems.size()), state.dataItemM->Count()) << "every item has a count";
  EXPECT_EQ(state.inTeamList.size(), 8u);
  EXPECT_EQ(state.inBagChList.size(), 4u);
  EXPECT_EQ(state.dic_ChKey_Level.at(state.inTeamList[2]), 7) << "the level of its position";
  EXPECT_EQ(state.dic_ChKey_Level.at(state.inBagChList[0]), 1);
  EXPECT_EQ(state.dic_levelOpen.at("1|3"), 2);
  EXPECT_EQ(state.dic_taskMainLine_overCount.at(2), 1);
  EXPECT_EQ(state.jetLagMinutes, kTimeZone);
  EXPECT_TRUE(PlayFabManager::me->dic_postType_content.contains("pub_talentBoxPer"));

  EXPECT_EQ(state.dic_WeaKey_SlotID_DevKey.at("17|2|14"), (OrderedMap<int, std::string>{{0, "0|1|1"}}));
  EXPECT_EQ(state.dic_weaKey_JingLianLevel.at("17|2|14"), 2);
  EXPECT_EQ(state.dic_WeaKey_Att.at("17|2|14").at("ratetime"), 3.5f);
  EXPECT_EQ(state.dic_WeaKey_Att.at("17|2|14").at("damageWL"), 78);
}

TEST_F(SignInTest, ReadsAllThatADayAndTheStoresCanHold) {
  service().troubles["GetDay"].answers = Json::parse(R"({"dailyPackage": {
    "package": {
      "3": {"count": "6", "canGet": 1, "data": {"name": "L_queding", "day1_itemLine": 24, "other": 1}},
      "4": {"count": 7, "data": {"day1_itemLine": 24}},
      "5": {"count": 1}
    },
    "saveTime": {
      "AdBox": {"lastTime": "2030/01/02 03:04:05", "_noCDCountRemain": 2},
      "jinjiMoWu": {"buyCount": 2, "deadBoxRewardOverPoints": {"7": true}},
      "chall": {"remainCount": 1}
    }}})");
  service().troubles["GetStoreData"].answers = Json::parse(R"({
    "randomStoreItem": [4, "2"], "lastTime": "2030/01/02 03:04:05",
    "limitDiamondStoreItem": {"3": 1}, "limitSeasonStoreItem": {},
    "limitPackStoreItem": {"month": {"8": 2}}, "DataPack": [1]})");
  service().troubles["RefeshHeroStoreList"].answers = Json::parse(R"({
    "lastTime": "2030/01/02 03:04:05", "nowTime": "2030/01/02 03:04:05", "getArray": [
      {"tankLine": 3, "quality": 1, "disposition": 2, "needItem": 50},
      {"tankLine": 3, "quality": 1, "disposition": 2, "needItem": 51}]})");
  reachLobby();

  const SaveManager& state = *SaveManager::me;
  EXPECT_EQ(state.dic_dailyLine_Status,
            (OrderedMap<int, TextMap>{
                {3, {{"day1_itemLine", "24"}, {"name", "OK"}, {"count", "6"}, {"canGet", "1"}}}}));
  EXPECT_EQ(state.dic_saveTime_data,
            (TextMap{{"ADBox_1_lastTime", "2030/01/02 03:04:05"}, {"ADBox_1_noCDCountRemain", "2"}}));
  EXPECT_EQ(state._buyJinJiTicketCount, 2);
  EXPECT_EQ(state.list_jinjiPointDeadBoxGetOver, std::vector{7});
  EXPECT_EQ(state.hasChallData->dump(), R"({"remainCount":1})");
  EXPECT_EQ(state.list_RandomStoreLines, (std::vector{4, 2}));
  EXPECT_EQ(state.saveRandomStoreLastTime, "2030-01-02 03:04:05");
  EXPECT_EQ(state.dic_GiftPackLimitStoreLine_Remain.at("month").at(8), 2);
  EXPECT_TRUE(state.storeDataGetOver);
  ASSERT_EQ(state.dic_heroStoreLine_NeedItem.size(), 2u) << "equal offers are two offers";
  for (const auto& [offer, item] : state.dic_heroStoreLine_NeedItem) {
    EXPECT_TRUE(offer.starts_with("3|1|2|")) << offer;
  }
}

TEST_F(SignInTest, GemsAndHandbookCountWithoutTheirPanels) {
  Account& account = service().account();
  account.runePages[0] = {.name = "Storm", .gems = {{"father1", "0|2=1_7_11"}}};
  for (int row = 0; row < 10; ++row) {
    enterHandbook(account.handbook["role"], row, 2);
    awakenHandbook(account.handbook["role"], row, 0);
  }
  reachLobby();
  const SaveManager& state = *SaveManager::me;
  EXPECT_EQ(state.dic_RuneID_AllAtt.at(0).at(state.gemAttNamas[2]), (*state.dataGemM)[2]._damageWL);
  EXPECT_EQ(state.dic_handBookAtt_Float.at("hpUP"), 0.02f);
}

const std::vector<std::pair<const char*, LocalCloud::Trouble>> kTroubles{
    {"late", {.frames = 100, .calls = 1}},
    {"refused", {.refuses = true, .calls = 1}},
    {"lost", {.drops = true, .calls = 1}},
    {"null", {.answers = JsonValue(), .calls = 1}},
};

TEST_F(SignInTest, ReachesTheLobbyThroughEveryTrouble) {
  reachLobby();
  const Json before = describeState("player");
  std::vector<std::pair<const char*, LocalCloud::Trouble>> troubles = kTroubles;
  troubles.push_back({"unreadable", {.answers = Json("{]"), .calls = 1}});
  for (const char* function :
       {"GetPost", "SeasonOverSetData", "LoadHaveRole", "GetUserItems", "GetLevelOpenData", "GetDay",
        "GetWeek", "GetStoreData", "RefeshHeroStoreList", "GetTaskData"}) {
    for (const auto& [name, trouble] : troubles) {
      SCOPED_TRACE(std::string(function) + " " + name);
      signInAgain();
      service().troubles[function] = trouble;
      reachLobby();
      ASSERT_EQ(describeState("player"), before);
    }
  }
}

TEST_F(SignInTest, TellsThePlayerWhenTheServiceIsGone) {
  reachLobby();
  signInAgain();
  service().troubles["GetPost"].refuses = true;
  world.run(3);
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  const Ref<PlayFabManager> first = PlayFabManager::me;
  UI_PopCom::me->buttonOK->press();
  reachLobby();
  EXPECT_FALSE(first);
}

TEST_F(SignInTest, ADamagedSavedGameTellsItsReasonAndAWayOn) {
  reachLobby();
  signInAgain();
  writeFile(savedGameFile(), std::string(5000, 'x'));
  world.run(3);
  ASSERT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_EQ(UI_PopCom::me->tx_des->text, LG::St("L_save_nocopy"));
  UI_PopCom::me->buttonOK->press();
  world.run(3);
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);
  reachLobby();
}

/// Whoever goes to battle leaves the lobby before the service has answered.
TEST_F(SignInTest, BattlesCountThoughTheirTicketsMeetTrouble) {
  reachLobby();
  for (const auto& [name, trouble] : kTroubles) {
    SCOPED_TRACE(name);
    service().account().battles.clear();
    service().troubles["CheckTickets"] = trouble;
    PlayFabManager::me->CheckTickets(LevelMode::Normal, 1, 6);
    world.run(11);
    EXPECT_EQ(service().account().battles, (OrderedMap<std::string, int>{{"1|6", 1}}));
  }
  reachLobby();

  service().troubles["CheckTickets"].refuses = true;
  PlayFabManager::me->CheckTickets(LevelMode::Normal, 1, 6);
  chooseStoryLevel("1|6");
  BundleManager::me->GoBattle(SaveManager::me->_sceneID);
  world.run(3);
  ASSERT_FALSE(LobbyManager::me);
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen) << "nobody tells the player that the battle doesn't count";
  UI_PopCom::me->buttonOK->press();
  reachLobby();
}

/// Each is paid, won, and told to the service while it is in trouble.
TEST_F(SignInTest, ResultsAreSavedAndRewardedOnceThroughEveryTrouble) {
  struct Battle {
    const char* function;
    LevelMode mode;
    int difficulty, line;
    const char* level;
  };
  constexpr Battle kBattles[] = {
      {"SaveLevelOpen", LevelMode::Normal, 1, 6, "1|6"},
      {"SaveLevelChongTu", LevelMode::ChongTu, 0, 0, "0|0"},
      {"SaveLevelXunHuan", LevelMode::XunHuan, 1, 0, "1|40000"},
      {"SaveLevelSeason", LevelMode::Season, 1, 50000, "1|50000"},
      {"SaveLevelPata", LevelMode::PaTa, 1, 0, "1|20000"},
      {"SaveLevelJinJi", LevelMode::JinJi, 1, 0, "1|60000"},
  };
  reachLobby();
  for (const Battle& battle : kBattles) {
    for (const auto& [name, trouble] : kTroubles) {
      SCOPED_TRACE(std::string(battle.function) + " " + name);
      SaveManager& save = *SaveManager::me;
      Account& account = service().account();
      account.items[18] = account.items[19] = account.items[47] = 1000;  // tickets
      account.attempts.clashes = 3;
      account.levelStars.erase(battle.level);
      save.levelMode = battle.mode;
      PlayFabManager::me->CheckTickets(battle.mode, battle.difficulty, battle.line);
      world.run(0.1);
      for (const auto& [item, count] : account.items) save.dic_HaveItems[item] = count;

      service().troubles[battle.function] = trouble;
      if (trouble.answers) expectError("服务器保存[通关收益]失败！");
      PlayFabManager::me->SaveLevelToData(battle.level, 3, 0);
      world.run(12);  // the lobby sends what got lost again
      EXPECT_FALSE(PlayFabManager::saveLevelDataDoing);
      EXPECT_TRUE(PlayFabManager::me->list_DroppedSaveLevelID_Star.empty());
      EXPECT_TRUE(account.levelStars.contains(battle.level));
      if (trouble.answers) continue;  // the next look at the items finds the rewards
      for (const auto& [item, count] : account.items) {
        EXPECT_EQ(save.dic_HaveItems.at(item), count) << "of item " << item;
      }
    }
  }

  SaveManager::me->levelMode = LevelMode::Normal;
  PlayFabManager::me->CheckTickets(LevelMode::Normal, 1, 6);
  PlayFabManager::me->SaveLevelToData("1|6", 1, 0);
  world.run(0.1);
  const OrderedMap<int, int> items = service().account().items;
  signInAgain();
  reachLobby();
  EXPECT_EQ(SaveManager::me->dic_levelOpen.at("1|6"), 3) << "a later win with one star takes none away";
  for (const auto& [item, count] : items) EXPECT_EQ(SaveManager::me->dic_HaveItems.at(item), count);
}

}  // namespace
}  // namespace game
