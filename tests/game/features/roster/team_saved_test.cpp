// What the player changes on the team is still there after the next sign-in.
#include <nlohmann/json.hpp>

#include "app/script/script_player.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/state_part.h"
#include "features/roster/ui_team_edit.h"
#include "service/local_cloud.h"
#include "support/meet_account.h"
#include "support/world_test.h"

namespace game {
namespace {

class TeamSavedTest : public WorldTest {
 protected:
  TeamSavedTest() : WorldTest({.bundleFolders = {"assets/bundles"}}) { player.enter("login"); }

  LocalCloud& service() { return localCloud(); }
  void play(const std::string& script) { player.play(script); }

  ScriptPlayer player;
};

TEST_F(TeamSavedTest, WithTheFirstAnswersLost) {
  // The answers of these four functions stay lost until troubles is cleared below, so the edits in
  // the script are made without a reply from the service.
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
    click btn_nickname
    wait 0.5
    type inputUserName "Tern"
    click btn_setOver
    wait 0.5
    click btn_close in UI_RoleSet
    wait 1
  )");
  // The key is taken while the edited hero is still selected; it finds him in the described state
  // and in the lock table later on.
  const std::string hero = UI_TeamEdit::me->selectChKey;
  play("click btn_close in UI_TeamEdit\nwait 12");
  // The 12 seconds before this run without answers, the 20 after it with them, so that pending
  // changes can settle before the state is taken.
  service().troubles.clear();
  play("wait 20");
  // The whole player state is kept and compared after the second login, so a difference in a field
  // that isn't checked by name fails too.
  const Json before = describeState()["player"];
  EXPECT_EQ(before["positions"]["1"]["level"], 10);
  EXPECT_EQ(before["heroes"][hero]["name"], "Tern");
  EXPECT_TRUE(before["teams"]["1"].contains("8"));

  PlayFabManager::me->ErrorToRetrun(false);
  play("wait 1\nlogin");
  EXPECT_EQ(describeState()["player"], before);
  EXPECT_EQ(SaveManager::me->dic_chKey_LockStatus.at(hero), 1);
}

TEST_F(TeamSavedTest, PositionsAreBoughtOnce) {
  // Both values are set on the service's account before the login, which is when the client loads
  // them.
  service().account().positions[9].isOpen = false;
  service().account().levelStars["1|9"] = 3;
  play("login sample\nclick btn_team\nwait 1");
  const int gold = SaveManager::me->dic_HaveItems.at(1);
  play("click uI_chHeadPoints 9\nwait 1\nclick buttonOK in pop_com\nwait 1");
  EXPECT_EQ(SaveManager::me->dic_HaveItems.at(1), gold - 5000);
  EXPECT_EQ(service().account().items.at(1), gold - 5000);
  // The same click now opens the choice of heroes; a second payment would leave gold - 10000.
  play("click uI_chHeadPoints 9\nwait 1");
  EXPECT_TRUE(UI_TeamEdit::me->b_ChChoiceIsOpen) << "it can be filled now";
  EXPECT_EQ(service().account().items.at(1), gold - 5000);
}

}  // namespace
}  // namespace game
