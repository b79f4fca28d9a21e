// The first chapter as a new player plays it: with nothing but what its levels pay.
#include <algorithm>
#include <nlohmann/json.hpp>
#include <optional>

#include "app/battle_player.h"
#include "data/save_manager.h"
#include "engine/base/state_part.h"
#include "engine/io/stores.h"
#include "rules/item_rows.h"
#include "rules/positions.h"
#include "service/local_cloud.h"
#include "support/battle_test.h"

namespace game {
namespace {

class FirstLevelsTest : public testing::Test {
 protected:
  // Silences the printed log alone; the listener below still turns errors into failures.
  FirstLevelsTest() { log::setPrinted(false); }
  ~FirstLevelsTest() override { log::setPrinted(true); }

  void openProgram() {
    forgetTemplates();  // as a new process does
    // The same folder is used each time, so a program opened again finds what the last one saved.
    program_.emplace(WorldSettings{.dataFolder = stores_.folder(), .bundleFolders = {"assets/bundles"}});
    player_.enter("login");
    player_.play("login");
  }

  /// Everybody who waits at home joins the team.
  void fillTeam() {
    player_.play("click btn_team\nwait 1");
    while (!SaveManager::me->inBagChList.empty()) {
      // Opens entry 0 each time, because whoever joins leaves the list and the next one moves up.
      // The loop ends when nobody is left.
      player_.play("click im_open 0\nwait 1\nclick btn_selectRoleToTeam\nwait 1");
    }
    player_.play("click btn_close in UI_TeamEdit\nwait 1");
  }

  /// As high as the experience carries all of them.
  void raiseTeam() {
    const SaveManager& save = *SaveManager::me;
    const int team = int(save.inTeamList.size()), before = save.dic_ChPoint_Level.at(0);
    int level = before;
    const auto price = [&](int target) {
      // The price of raising all positions to the target together, so that the first ones don't
      // use up what the others need.
      PositionLevels raised;
      for (int position = 0; position < team; ++position) raised[position] = target;
      return experienceToRaise(save.dic_ChPoint_Level, raised, target).value();
    };
    while (price(level + 1) <= save.dic_HaveItems.at(kExperience)) ++level;
    player_.play("click btn_team\nwait 1");
    for (int position = 0; position < team; ++position) {
      player_.play("click ch_head " + std::to_string(position) + "\nwait 0.6");
      // One click raises by one level: from 1 to 3 takes two clicks for each position.
      for (int raises = before; raises < level; ++raises) player_.play("click btn_levelUp");
      player_.play("click btn_close in UI_RoleSet\nwait 0.6");
    }
    player_.play("click btn_close in UI_TeamEdit\nwait 1");
    // The last position is the first to fall short if the experience had been counted wrongly.
    EXPECT_EQ(save.dic_ChPoint_Level.at(team - 1), level);
  }

  void winNextLevel() {
    // Without an opened level the way into the battle leads through other buttons than later on.
    const bool isFirst = SaveManager::me->dic_levelOpen.empty();
    player_.play(isFirst ? "click btn_cores\nwait 0.5\nclick btn_auto\nclick btn_creat"
                         : "click btn_battle\nwait 0.5\nclick btn_goBattle");
    player_.play("until shown btn_pause within 20\nwait 0.5");
    BattlePlayer(player_, Manner::Clever).playToTheEnd();
    player_.play("expect battle.result == won\nuntil shown btn_lobby within 20\nwait 1");
  }

  /// In no order.
  static nlohmann::json belongings() {
    // Written out and read back as plain JSON, which sorts its keys, so two states compare equal
    // however their entries were ordered. The order within lists still counts.
    const Json player = describeState("player");
    return nlohmann::json::parse(
        Json{player["items"], player["levels"], player["positions"], player["teams"]}.dump());
  }

  // Declared before the program, so the stores outlive it when the members are destroyed.
  Stores stores_;
  std::optional<World> program_;  ///< while it runs
  ScriptPlayer player_;
  log::Listener listener_{[](log::Level level, const std::string& line) {
    if (level == log::Level::Error) ADD_FAILURE() << line;
  }};
};

TEST_F(FirstLevelsTest, AreWonWithWhatTheyPay) {
  openProgram();
  for (int level = 0; level < 5; ++level) {
    SCOPED_TRACE("level " + std::to_string(level));
    // Level 0 is fought without them; the others join once it has been won.
    if (level == 1) fillTeam();
    if (SaveManager::me->dic_levelOpen.contains(kClearedToRaise)) raiseTeam();
    winNextLevel();
    // Levels 1, 2 and 4 go back through the lobby. After 0 and 3 the program is closed and opened
    // again instead.
    if (level % 3 != 0) {
      player_.play("click btn_lobby\nlogin");
      if (level == 1) player_.play("type inputUserName Wren\nclick btn_setOver\nwait 0.5");
      continue;
    }
    const auto before = belongings();  // the program is closed while the victory is shown
    // The old program has to be gone before the next one opens the same folder, as if the player
    // had quit.
    program_.reset();
    openProgram();
    // The reward must have been saved by the time the victory was shown, not when the player
    // leaves that screen.
    EXPECT_EQ(belongings(), before);
    if (level > 0) player_.play("until shown captain_level\nclick btn_ok in captain_level");
  }
  const Account& account = keptAccount();
  EXPECT_TRUE(account.bestResults.contains("cleared 1|0")) << "a first victory counts on the leaderboard";
}

}  // namespace
}  // namespace game
