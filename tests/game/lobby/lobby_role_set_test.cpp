// Who stands on the podium of the lobby.
#include "lobby/lobby_role_set.h"

#include "data/state/run_state.h"
#include "engine/look/look.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_level.h"
#include "support/lobby_test.h"

namespace game {
namespace {

class LobbyHeroesTest : public LobbyTest {
 protected:
  // The key is static and outlives the fixture, so without this the next test would begin with the
  // hero chosen here.
  ~LobbyHeroesTest() override { RunState::lobbyRoleKey.clear(); }
  /// The model, of which every hero has his own.
  std::shared_ptr<const ModelShape> shown() {
    world.run(0.1);
    const Ref<Model> model = heroes.rolePoint->getBelow<Model>(false);
    // An empty podium gives null, which the tests compare like any other shape.
    return model ? model->shape : nullptr;
  }
  LobbyRoleSet& heroes = *LobbyRoleSet::me;
};

TEST_F(LobbyHeroesTest, TheChosenOneElseSomebodyOfTheTeam) {
  RunState::lobbyRoleKey = "26|3";
  heroes.RoleToLobby();
  const auto bram = shown();
  RunState::lobbyRoleKey = "9|1";
  heroes.RoleToLobby();
  const auto hobb = shown();
  EXPECT_NE(hobb, bram);
  // The key names nobody in the team, so RoleToLobby falls back on the one who already stands
  // there.
  RunState::lobbyRoleKey = "77|1";  // dismissed
  heroes.RoleToLobby();
  EXPECT_EQ(shown(), hobb) << "nobody has to leave the podium for that";
  // The chosen key is still 77|1, and now 9|1 is out of the team too, so the podium has to change
  // hands.
  save.inTeamList = {"0|1"};
  heroes.RoleToLobby();
  EXPECT_NE(shown(), hobb);
  save.inTeamList.clear();
  heroes.RoleToLobby();
  EXPECT_EQ(shown(), nullptr);
}

TEST_F(LobbyHeroesTest, NobodyIsThereTwice) {
  ASSERT_TRUE(heroes.object().getBelow<Model>(false)) << "two pass by";
  for (int row = 0; row < 31; ++row) {
    const std::string hero = RunState::lobbyRoleKey = std::to_string(row) + "|1";
    // The hero is entered under his own row before RoleToLobby looks for him, whatever heroes the
    // test's account has.
    save.dic_ChKey_TankLine[hero] = row;
    heroes.RoleToLobby();
    const auto chosen = shown();
    for (const Ref<Model>& passer : heroes.object().allBelow<Model>(false)) EXPECT_NE(passer->shape, chosen);
  }
}

TEST_F(LobbyHeroesTest, OthersPassByOnTheLandOfEachChapter) {
  Object& camera = *LobbyManager::me->camera_home;
  for (const Ref<Object>& view : UI_Level::me->views) {
    camera.setPosition({9999, 0, 0});  // on the way there, with nothing in sight
    world.run(2);
    camera.setPosition(view->position());
    world.run(2);
    // Counted anew at each view, and only by the horizontal place on the screen: passers beyond
    // its left or right edge don't count, however near they are.
    int seen = 0;
    for (int i = 0; i < heroes.object().childCount(); ++i) {
      const Ref<Object> passer = heroes.object().child(i);
      const float x = camera.get<Camera>()->worldToScreen(passer->position()).x;
      seen += passer->name() == "passer" && x > 0 && x < world.ui().visibleSize().x;
    }
    EXPECT_EQ(seen, 2) << view->name();
  }
}

}  // namespace
}  // namespace game
