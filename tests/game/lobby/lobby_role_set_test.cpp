// Who stands on the podium of the lobby.
#include "lobby/lobby_role_set.h"

#include "data/state/run_state.h"
#include "engine/look/look.h"
#include "support/lobby_test.h"

namespace game {
namespace {

class LobbyHeroesTest : public LobbyTest {
 protected:
  ~LobbyHeroesTest() override { RunState::lobbyRoleKey.clear(); }
  /// The model's colours, which every hero has of his own.
  std::string shown() {
    world.run(0.1);
    const Ref<Model> model = heroes.rolePoint->getBelow<Model>(false);
    return model ? model->colors : "";
  }
  LobbyRoleSet& heroes = *LobbyRoleSet::me;
};

TEST_F(LobbyHeroesTest, TheChosenOneElseSomebodyOfTheTeam) {
  RunState::lobbyRoleKey = "26|3";
  heroes.ShowOwnHero();
  const std::string bram = shown();
  RunState::lobbyRoleKey = "9|1";
  heroes.ShowOwnHero();
  const std::string hobb = shown();
  EXPECT_NE(hobb, bram);
  RunState::lobbyRoleKey = "77|1";  // dismissed
  heroes.ShowOwnHero();
  EXPECT_EQ(shown(), hobb) << "nobody has to leave the podium for that";
  save.inTeamList = {"0|1"};
  heroes.ShowOwnHero();
  EXPECT_NE(shown(), hobb);
  save.inTeamList.clear();
  heroes.ShowOwnHero();
  EXPECT_EQ(shown(), "");
}

}  // namespace
}  // namespace game
