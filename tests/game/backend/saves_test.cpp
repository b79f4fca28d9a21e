// Saves to the game service, with an open ear for what the player is told.
#include <nlohmann/json.hpp>

#include "service/local_cloud.h"
#include "support/lobby_test.h"
#include "ui/ui_manager.h"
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

TEST_F(SavesTest, RefusedAndLaterChangesStayToBeSaved) {
  constexpr int kTalent = 5;
  backend.AddTalentLevelToReadyDic(kTalent, 2);
  backend.SaveToServer_TalentLevel();
  world.run(0.1);
  EXPECT_TRUE(backend.talent_LevelIsEditChge) << "there is no experience for it";
  EXPECT_FALSE(backend.talent_LevelIsEditChge.sending);

  Account& account = service.account();
  account.talents[kTalent].experience = 10000;
  backend.SaveToServer_TalentLevel();
  backend.AddTalentLevelToReadyDic(kTalent, 3);  // while the first is on its way
  backend.SaveToServer_TalentLevel();
  world.run(0.1);
  EXPECT_FALSE(backend.talent_LevelIsEditChge);
  EXPECT_TRUE(backend.readyDic_talentLine_newLevel.empty());
  EXPECT_EQ(account.talents.at(kTalent).level, 3);
}

TEST_F(SavesTest, TalentsOfHeroesWhoLeftTheirPlaceAreForgotten) {
  auto& pending = backend.readyDic_ChPointETeamIDEchKey_TalentIDOrPoint;
  const std::string hero = save.inTeamList[1];
  for (const std::string place : {"0=1=", "1=1=", "-1=1="}) pending[place + hero] = {{"20", 1}};
  backend.ch_TalentIsEditChge = true;
  backend.SaveToServer_talentPoint();
  world.run(0.1);
  EXPECT_EQ(pending.size(), 1u);
  EXPECT_TRUE(pending.contains("1=1=" + hero));
  EXPECT_FALSE(backend.ch_TalentIsEditChge.sending);
}

TEST_F(SavesTest, OnlyABetterResultGoesOnTheBoardOfClearedLevels) {
  const struct {
    int layout, teamLevel;
    int onBoard;  ///< afterwards
  } cases[] = {{0, 25, 25}, {0, 30, 25}, {3, 20, 25}, {2, 20, 20}};
  for (const auto& [layout, teamLevel, onBoard] : cases) {
    SaveManager::battleMode = layout;
    backend.b_rankNeedUpData = false;
    backend.SaveRank_TG("1|2", 5000, teamLevel);
    world.run(0.1);
    EXPECT_EQ(save.dic_levelID_TeamLevel.at("1|2"), onBoard) << teamLevel << " in layout " << layout;
    EXPECT_EQ(backend.b_rankNeedUpData, teamLevel == onBoard);
  }
  SaveManager::battleMode = 0;
}

TEST_F(SavesTest, WeaponsGetTheDevicesThatTheServiceGivesThem) {
  auto& slots = save.dic_WeaKey_SlotID_DevKey["17|2|2"];
  slots = {{0, "4|1|1"}};
  service.troubles["ChangeWeaponLvAndLocation"].answers =
      Json{{"17|2|2", "devSlot1:5|1|2"}, {"3|1|1", "1"}, {"6|1|1", "devSlot0:freez"}};
  backend.AddWeaponNewLvToReadyDic("17|2|2", 5);
  backend.SaveToServer_WeaponLvAndLocation(true);
  EXPECT_TRUE(UIManager::toServing);
  world.run(0.1);
  EXPECT_FALSE(UIManager::toServing);
  EXPECT_FALSE(backend.weapon_LvLocationIsChge);
  EXPECT_EQ(slots, (OrderedMap<int, std::string>{{0, "4|1|1"}, {1, "5|1|2"}}));
  EXPECT_FALSE(save.dic_WeaKey_SlotID_DevKey.contains("6|1|1"));
}

TEST_F(SavesTest, SweepsOfTheTowerArePaidAndShown) {
  constexpr int kTickets = 19;
  Account& account = service.account();
  account.levelStars["1|20000"] = 0;
  account.items[kTickets] = save.dic_HaveItems[kTickets] = 100;
  UIManager::openWait = true;
  backend.Server_SaveLevelPata("1|20000", 0, 3);
  world.run(0.1);
  EXPECT_FALSE(UIManager::openWait);
  EXPECT_LT(save.dic_HaveItems.at(kTickets), 100);
  EXPECT_EQ(save.dic_HaveItems.at(kTickets), account.items.at(kTickets));
  EXPECT_TRUE(UI_PopShowItem::me->b_iAmOpen);
  EXPECT_EQ(save.saveChatDetail, "5|2");
}

TEST_F(SavesTest, TasksAreSavedUntilTheConnectionIsGivenUp) {
  backend.SaveToServer_Task({"main|3"});
  EXPECT_TRUE(backend.savedTask);
  world.run(0.1);
  EXPECT_FALSE(backend.savedTask);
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
