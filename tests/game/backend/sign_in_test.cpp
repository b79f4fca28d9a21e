// From the title to the lobby, with the player's state filled on the way.
#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "lobby/lobby_manager.h"
#include "service/local_cloud.h"
#include "support/world_test.h"

namespace game {
namespace {

class SignInTest : public WorldTest {
 protected:
  SignInTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) { player.enter("login"); }

  LocalCloud& service() { return dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()); }
  void reachLobby() {
    for (int frame = 0; frame < 1200 && !LobbyManager::me; ++frame) world.frame();
    ASSERT_TRUE(LobbyManager::me);
    world.run(0.1);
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
  EXPECT_TRUE(PlayFabManager::me->dic_postType_content.contains("pub_talentBoxPer"));

  EXPECT_EQ(state.dic_WeaKey_SlotID_DevKey.at("17|2|14"), (OrderedMap<int, std::string>{{0, "0|1|1"}}));
  EXPECT_EQ(state.dic_weaKey_JingLianLevel.at("17|2|14"), 2);
  EXPECT_EQ(state.dic_WeaKey_Att.at("17|2|14").at("ratetime"), 3.5f);
  EXPECT_EQ(state.dic_WeaKey_Att.at("17|2|14").at("damageWL"), 78);
}

TEST_F(SignInTest, BeginsAgainWhenAnAnswerFails) {
  service().troubles["GetLevelOpenData"].refuses = true;
  const Ref<PlayFabManager> first = PlayFabManager::me;
  reachLobby();
  EXPECT_FALSE(first);
  EXPECT_EQ(SaveManager::me->inTeamList.size(), 8u) << "nothing is left of the first attempt";
  EXPECT_EQ(SaveManager::me->dic_levelOpen.size(), 6u);
}

}  // namespace
}  // namespace game
