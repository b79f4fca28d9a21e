/*
 * Checks what the player's state makes of the content tables and of what this computer has stored,
 * and what it does when the tables are missing. Most tests use the `save` that the player fixture
 * has ready; one creates a second SaveManager beside it to watch the loading. Loading waits for a
 * static flag of BundleManager, so tests set that flag before they create the manager.
 */
#include "data/save_manager.h"

#include "data/mobile_log.h"
#include "engine/content/texts.h"
#include "engine/io/stores.h"
#include "support/player.h"

namespace game {
namespace {

class SaveManagerTest : public PlayerTest {};

TEST_F(SaveManagerTest, DerivesItsListsFromTheTables) {
  EXPECT_EQ(save.gemAttNamas.size(), 17u);
  EXPECT_EQ(save.list_weaAttName.size(), 26u);
  EXPECT_EQ(save.jobList.size(), 8u);
  // Equal sizes mean that no two rows share a key; a duplicate would leave the dictionary smaller
  // than its table.
  EXPECT_EQ(int(save.dataGemDic.size()), save.dataGemM->Count());
  EXPECT_EQ(int(save.dic_taskMainKey_line.size()), save.dataTaskMainM->Count());
  EXPECT_FALSE(save.has_exchangeRate.empty());
  EXPECT_EQ(save._selectTeamID, 1);
  BundleManager::me->CheckTest();  // reports items without a picture
}

// Values are stored through the first manager and directly in the stores, then read by a second
// one. Weapon 7 is followed and dropped again, so only 8 may come back; team 4 differs from the
// default of 1.
TEST_F(SaveManagerTest, WaitsForTheContentAndRemembersWhatThisComputerKeeps) {
  save.SaveNewGameInfoOver(3);
  save.SaveFollowData("weapon", 7, true);
  save.SaveFollowData("weapon", 8, true);
  save.SaveFollowData("weapon", 7, false);
  world.stores().saveFile.set(SignInState::ownKey("selectTeamID"), 4);
  world.stores().preferences.set("lobbyRoleKey", "13|1");

  // While the updater isn't through, the tables must stay unloaded however many frames pass;
  // otherwise content could be read that is about to be replaced.
  BundleManager::b_getInUpdateDirectoryFilesOver = BundleManager::b_getlocalDataOver = false;
  SaveManager& next = world.create("SaveManager")->add<SaveManager>();
  world.run(1);
  EXPECT_FALSE(next.dataTankM);
  BundleManager::b_getInUpdateDirectoryFilesOver = true;
  world.run(1);
  EXPECT_EQ(next.newGameInfoOver, std::vector{3});
  EXPECT_TRUE(next.FollowDataHaveMe("weapon", 8));
  EXPECT_FALSE(next.FollowDataHaveMe("weapon", 7));
  EXPECT_EQ(next._selectTeamID, 4);
  EXPECT_EQ(SaveManager::lobbyRoleKey, "13|1");
}

TEST_F(SaveManagerTest, ShowsTheLastLinesOfTheLogOnTheScreen) {
  mobileLog& onScreen = save.object().add<mobileLog>();
  onScreen.logCount = 3;
  const Ref<Label> label = save.object().getBelow<Label>();
  ASSERT_TRUE(label);
  for (const char* line : {"one", "two", "three", "four"}) log::info(line);
  log::warning("no matter");
  // With room for three lines the first one drops out, and the warning isn't shown at all. Each
  // line brings its line break in front, hence the one at the start.
  EXPECT_EQ(label->text, "\ntwo\nthree\nfour");
  EXPECT_EQ(label->color, Color{});
  expectError("five");
  log::error("five");
  // Red lasts only until the next ordinary line, which sets the default colour again.
  EXPECT_EQ(label->color, (Color{1, 0, 0}));
  log::info("six");
  EXPECT_EQ(label->color, Color{});
}

class WithoutContentTest : public WorldTest {};

// This world has no bundle folders. The flag is up, so loading is tried at once and has to end in
// a reported error and empty lists instead of a crash.
TEST_F(WithoutContentTest, ThePlayersStateReportsThatItsTablesAreMissing) {
  BundleManager::b_getInUpdateDirectoryFilesOver = true;
  world.create("BundleManager")->add<BundleManager>();
  expectError("there is no bundle com/data");
  EXPECT_TRUE(world.create("SaveManager")->add<SaveManager>().jobList.empty());
}

}  // namespace
}  // namespace game
