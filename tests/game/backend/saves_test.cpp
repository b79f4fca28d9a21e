// Saves to the game service, with an open ear for what the player is told.
#include <nlohmann/json.hpp>

#include "service/local_cloud.h"
#include "support/lobby_test.h"
#include "ui/ui_pop_com.h"
#include "ui/ui_pop_show_item.h"

namespace game {
namespace {

class SavesTest : public LobbyTest {
 protected:
  SavesTest() { save.FixItemZero(); }
  LocalCloud& service = dynamic_cast<LocalCloud&>(backend.cloud());
};

TEST_F(SavesTest, BoxesAreOpenedAfterAFailureToo) {
  constexpr int kPurse = 24, kGold = 1;
  const int purses = save.dic_HaveItems.at(kPurse), gold = save.dic_HaveItems.at(kGold);
  service.troubles["OpenBox"] = {.frames = 30, .refuses = true};
  backend.SaveToServer_OpenBox(kPurse);
  world.run(0.1);
  service.troubles.clear();
  world.run(2);
  EXPECT_EQ(save.dic_HaveItems.at(kPurse), 0);
  EXPECT_EQ(save.dic_HaveItems.at(kGold), gold + purses * 2000);
  EXPECT_TRUE(UI_PopShowItem::me->b_iAmOpen);
  EXPECT_EQ(backend._networkReconnectCount, 0);
}

TEST_F(SavesTest, TasksAreSavedUntilTheConnectionIsGivenUp) {
  backend.SaveToServer_Task({"main|3"});
  EXPECT_TRUE(save.savedTask);
  world.run(0.1);
  EXPECT_FALSE(save.savedTask);
  EXPECT_FALSE(UI_PopCom::me->b_iAmOpen);

  service.troubles["SaveTaskMain"].refuses = true;
  backend.SaveToServer_Task({"main|3"});
  world.run(1);
  EXPECT_TRUE(UI_PopCom::me->b_iAmOpen);
  EXPECT_EQ(service.account().tasks.at("main|3").count, 1);

  const Ref<SaveManager> old = save;
  UI_PopCom::me->buttonOK->press();
  world.run(1);
  EXPECT_FALSE(old) << "the player signs in again";
}

}  // namespace
}  // namespace game
