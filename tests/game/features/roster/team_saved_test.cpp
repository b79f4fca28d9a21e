// What the player changes on the team is still there after the next sign-in.
#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/state_part.h"
#include "features/roster/ui_role_set.h"
#include "features/roster/ui_team_edit.h"
#include "lobby/lobby_manager.h"
#include "service/local_cloud.h"
#include "support/world_test.h"

namespace game {
namespace {

class TeamSavedTest : public WorldTest {
 protected:
  TeamSavedTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) { player.enter("login"); }

  LocalCloud& service() { return dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud()); }
  void play(const std::string& script) { player.play(script); }

  ScriptPlayer player;
};

TEST_F(TeamSavedTest, WithTheFirstAnswersLost) {
  for (const char* function :
       {"ChangeRoleLocation", "ChangeRoleLevels", "SetRoleNickName", "SetLockStatus"}) {
    service().troubles[function].drops = true;
  }
  play(R"(
    login sample
    click btn_team
    wait 1
    click uI_chHeadPoints 8
    wait 1
    click btn_selectRoleToTeam
    wait 1
    click ch_head 1
    wait 1
    click btn_levelUp
    wait 0.5
    click btn_levelUp
    click myLock
    wait 0.5
    click btn_close in UI_RoleSet
    wait 1
  )");
  const std::string hero = UI_TeamEdit::me->selectChKey;
  SaveManager::me->dic_ChKey_NickName[hero] = PlayFabManager::me->readyDic_chKey_NickName[hero] = "Tern";
  PlayFabManager::me->b_nickNameIsChge = true;
  play("click btn_close in UI_TeamEdit\nwait 12");
  service().troubles.clear();
  play("wait 20");

  const Account& account = service().account();
  EXPECT_EQ(account.positions.at(1).level, 10);
  EXPECT_EQ(account.positions.at(1).heroes[0], hero);
  EXPECT_FALSE(account.positions.at(8).heroes[0].empty());
  EXPECT_EQ(account.items.at(2), SaveManager::me->dic_HaveItems.at(2));
  EXPECT_TRUE(account.heroes.at(hero).isLocked);
  EXPECT_EQ(account.heroes.at(hero).nickName, "Tern");
}

}  // namespace
}  // namespace game
