// The map of the invasion, and the way from it into a battle.
#include "rules/invasion.h"

#include <filesystem>
#include <fstream>

#include "engine/io/stores.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/invasion/ui_jin_ji_mo_wu_point.h"
#include "lobby/lobby_manager.h"
#include "service/local_cloud.h"
#include "support/lobby_test.h"
#include "support/panel_samples.h"
#include "ui/ui_manager.h"

namespace game {
namespace {

// Drives the invasion's map by a clock that the tests set, from loading it to choosing an invader,
// leaving for the team and coming back. Days are counted from the beginning of one campaign and
// may be fractions: day 13.5 still belongs to the first invasion, day 14.1 to the next. CallMe
// loads the map in the background, so the points are read after world.run. Later tests disturb the
// loading, let an invasion end under an open map, or feed the map from a file.
void goToDay(double day) {
  gameClock().setWallClock(campaignBegin(60).plusSeconds(day * 86400));
}
std::vector<Ref<UI_JinJiMoWuPoint>> invaders() {
  return UI_JinJiMoWu::me->pointParent->allBelow<UI_JinJiMoWuPoint>();
}

}  // namespace

PANEL(invasion) {
  goToDay(4);
  UI_JinJiMoWu::me->CallMe();
}
PANEL(invader) {
  goToDay(4);
  UI_JinJiMoWu::me->CallMe();
  world().run(0.5);
  invaders().front()->object().get<Button>()->press();
}
PANEL(invasion_over) {
  goToDay(1);
  UI_JinJiMoWu::me->CallMe();
  world().run(0.5);
  // The map is first seen while the invasion runs and then again half a day before its end, when
  // the result is known and the reward can be asked for.
  goToDay(13.5);
  UI_JinJiMoWu::me->CallMe();
  world().run(0.5);
  UI_JinJiMoWu::me->Server_GetEndItem();
}

namespace {

class InvasionPanelTest : public LobbyTest {
 protected:
  UI_JinJiMoWu& map = *UI_JinJiMoWu::me;
};

TEST_F(InvasionPanelTest, AnInvaderLeadsToItsBattle) {
  goToDay(4);
  map.CallMe();
  world.run(0.5);
  ASSERT_GT(invaders().size(), 4u);
  // Kept as plain numbers, because the point is pressed again later, after the map has been loaded
  // anew.
  const int point = invaders()[1]->myData._point, row = invaders()[1]->myData._dataLine;
  map.DoPointer(point);
  // The level's key is made from the invader's row: row 7 would give 1|60007.
  EXPECT_EQ(save._getLevelID, "1|" + std::to_string(60000 + row));
  EXPECT_EQ(save._jinjiMode_EnemyPointID, point);
  const int scene = save._sceneID;
  // Pressing the same point again must not pick another scene.
  for (int i = 0; i < 5; ++i) map.DoPointer(point);
  EXPECT_EQ(save._sceneID, scene) << "the same place";

  save._getLevelID.clear();
  // A hundredth of a day is 864 seconds, enough for the map's data to be out of date. The press
  // then loads it first, and the level is chosen when the answer is there.
  goToDay(4.01);
  map.DoPointer(point);
  EXPECT_EQ(save._getLevelID, "") << "first the news";
  world.run(0.5);
  EXPECT_NE(save._getLevelID, "");
  LobbyManager::me->LevelToTeamEdit();
  EXPECT_FALSE(map.iAmOpen);
  world.run(0.5);
  LobbyManager::me->TeamEditExitAndGoLevel();
  world.run(0.5);
  EXPECT_TRUE(map.iAmOpen);
  EXPECT_EQ(LobbyManager::me->lv_jinjiMoWuPannel->anchoredPosition(), Vec2(0, 0));
}

TEST_F(InvasionPanelTest, EachInvaderCanBePressedOnTheZoomedMap) {
  goToDay(4);
  map.CallMe();
  world.run(0.5);
  for (const char* const button : {"btn_closer", "btn_farther"}) {
    map.object().find(button)->get<Button>()->press();
    world.run(0.5);
    for (const Ref<UI_JinJiMoWuPoint>& invader : invaders()) {
      Vec2 at{0, 0};
      ASSERT_TRUE(world.ui().screenPointOf(invader->object(), at)) << button << ' ' << invader->myData._point;
      const std::vector<Ref<Object>> there = world.ui().hits(at);
      ASSERT_FALSE(there.empty());
      // The topmost object at the invader's middle must belong to the invader itself; a neighbour
      // or a frame lying over it would take the press.
      EXPECT_TRUE(there[0]->isBelow(invader->object())) << button << ' ' << invader->myData._point;
    }
  }
}

TEST_F(InvasionPanelTest, ClosedHalfwayItOpensAgain) {
  goToDay(4);
  // One late answer, three refusals in a row, and one answer that is lost.
  for (const LocalCloud::Trouble& trouble : {LocalCloud::Trouble{.frames = 100, .calls = 1},
                                             {.refuses = true, .calls = 3},
                                             {.drops = true, .calls = 1}}) {
    localCloud().troubles["GetJinJiData"] = trouble;
    map.lastGetDataTime.clear();
    map.CallMe();
    world.run(0.1);
    // Closed while the question is under way and opened again at once; the map must neither wait
    // for ever nor stay without data.
    map.BtnCloseSet();
    map.CallMe();
    world.run(12);
    EXPECT_FALSE(backend.playerWaits());
    EXPECT_FALSE(map.lastGetDataTime.empty());
    map.BtnCloseSet();
  }
  EXPECT_GT(invaders().size(), 4u);
}

TEST_F(InvasionPanelTest, AMapOfTheLastInvasionIsLoadedAnew) {
  goToDay(13.5);
  map.CallMe();
  world.run(0.5);
  EXPECT_TRUE(map.b_isWin);
  goToDay(14.1);
  // The reward belongs to an invasion that is over by now, so the press has to bring the new map
  // and no result.
  map.Server_GetEndItem();
  world.run(0.5);
  EXPECT_FALSE(map.b_isWin);
  EXPECT_FALSE(map.showEndRank->activeSelf());

  goToDay(27.5);
  meetAccount([](const Account&) {});
  map.CallMe();
  world.run(0.5);
  EXPECT_TRUE(map.b_isWin || map.b_isFailure);
  goToDay(28.1);
  world.run(2);
  EXPECT_FALSE(map.b_isWin || map.b_isFailure) << "nobody has pressed anything";
}

TEST_F(InvasionPanelTest, AnotherServiceMayTellIt) {
  const std::string folder = world.stores().folder();
  std::filesystem::create_directories(folder + "release");
  const auto publish = [&](const std::string& text) {
    std::ofstream(folder + "release/JJ-GetData-166") << text;
    map.lastGetDataTime.clear();
    map.CallMe();
    // Runs until nothing is waited for, but for at most 400 steps of 0.05 seconds, so an answer
    // that fails to come ends in a failed check and not in an endless loop.
    for (int i = 0; i < 400 && UIManager::waitsUnderWay > 0; ++i) world.run(0.05);
    EXPECT_EQ(UIManager::waitsUnderWay, 0);
  };
  map.server = "file://" + folder.substr(0, folder.size() - 1);
  publish(
      R"({"home": [{"_remainHp": 999, "_allHp": 1000, "nextStartDate": "2027/03/01 00:00:00"}], "rizhi": [], "mowu": [
    {"_point": 24, "_remainHp": 700, "_allHp": 1000, "_level": 29, "_remainMinutes": 10080,
     "rank": "{\"a\": {\"allDamage\": 100, \"username\": \"A\"}, \"b\": {\"allDamage\": 200, \"username\": \"B\"}}"},
    {"_point": 25, "_remainHp": 5, "_allHp": 9, "_level": 1, "_remainMinutes": 10081, "rank": null},
    {"_point": 99, "_remainHp": 5, "_allHp": 9, "_remainMinutes": 10}]})");
  // 999 of 1000 is 99.9%, and it is cut off, not rounded up to a full 100%.
  EXPECT_EQ(map.tx_topGetPer->text, "99%");
  EXPECT_EQ(map.tx_enemyRemain->text, "2") << "one is too far to be seen";
  ASSERT_EQ(invaders().size(), 1u);
  EXPECT_NEAR(glm::length(invaders()[0]->object().anchoredPosition()), 6 * 12, 0.1);
  EXPECT_EQ(invaders()[0]->tx_rankTop_Name->text, "B");
  // B leads with 200 damage against A's 100, and 200 of the invader's 1000 are 20%.
  EXPECT_EQ(invaders()[0]->tx_rankTop_Per->text, "20%");

  publish(R"({"home": []})");
  EXPECT_EQ(invaders().size(), 1u) << "the last whole one stays";
}

// Levels 30 and 60 are where the mark changes, so both sides of 30 and of 60 are tried. Point 25
// gets 4 even at level 10.
TEST(Invaders, AreMarkedByLevel) {
  const struct {
    int point, level, quality;
  } cases[] = {{24, 29, 1}, {24, 30, 2}, {24, 59, 2}, {24, 60, 3}, {25, 10, 4}, {60, 10, 1}};
  for (const auto& [point, level, quality] : cases)
    EXPECT_EQ(GetQualitySp(point, level), quality) << point << ' ' << level;
}

}  // namespace
}  // namespace game
