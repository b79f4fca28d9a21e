// Levels, tasks and times.
#include "engine/content/texts.h"
#include "rules/times.h"
#include "service/local_cloud.h"
#include "support/player.h"

namespace game {
namespace {

// Checks what save derives from cleared levels, task events and the clock. Cleared levels live in
// one map under "chapter|layer" with their stars as the value, and the number range of the layer
// tells the modes apart. Tasks are first indexed from their tables by SetTaskToDic and then
// advanced by events. The time tests set the world's clock themselves, so no result depends on
// when they run.
class ProgressTest : public PlayerTest {
 protected:
  // Gives one star to each layer from first to first + count - 1 in chapter 1, so (20000, 3)
  // writes 20000, 20001 and 20002.
  void clearLayers(int first, int count) {
    for (int i = 0; i < count; ++i) save.dic_levelOpen["1|" + std::to_string(first + i)] = 1;
  }
};

TEST_F(ProgressTest, StarsRaiseThePlayersLevel) {
  const std::tuple<int, int, int> cases[] = {{25, 1, 3}, {29, 1, 3}, {30, 1, 4}, {30, 5, 5}, {47, 1, 5}};
  for (const auto& [stars, before, after] : cases) {
    // The first two entries add up to the stars of the case, for example 3 + 22 = 25. Layers 10000
    // and 20000 must not count towards the level, or 25 stars would be 31 and give level 4.
    save.dic_levelOpen = {{"1|3", 3}, {"2|9999", stars - 3}, {"1|10000", 3}, {"1|20000", 3}};
    save._userLevel = before;
    // The result tells whether the level changed. It doesn't fall: a player of level 5 with 30
    // stars, enough for 4, stays at 5.
    EXPECT_EQ(save.AwakeSetUserLevel(), after != before) << stars;
    EXPECT_EQ(save._userLevel, after) << stars;
  }
  // Both read the map of the last case. The challenge total is 3 and not 6, so just one of the two
  // high layers belongs to it.
  EXPECT_EQ(save.GetReMainStar(0), 7);
  EXPECT_EQ(save.GetAllStar_Challenge(), 3);
}

TEST_F(ProgressTest, ClimbsGoOnAboveTheHighestLayer) {
  save.GetNextPataLayer();
  save.GetNextXunHuanLayer();
  save.GetNextSeasonLayer();
  EXPECT_EQ(save._pataNextLayer + save._xunhuanNextLayer + save._seasonNextLayer, 0);
  EXPECT_EQ(save._waveXunHuanSaveOver, 0);

  clearLayers(20000, 3);
  clearLayers(40000, 8);
  // Were it counted, the next layer would be 41 instead of 3.
  save.dic_levelOpen["2|20040"] = 1;  // another chapter is no tower
  save.GetNextPataLayer();
  save.GetNextXunHuanLayer();
  EXPECT_EQ(save._pataNextLayer, 3);
  EXPECT_EQ(save._xunhuanNextLayer, 8);
  EXPECT_EQ(save._waveXunHuanSaveOver, 70);

  clearLayers(20000, save.dataLevelPataM->Count());
  save.GetNextPataLayer();
  // The next layer is then one past the last row, so it can't be used as a row number without a
  // check.
  EXPECT_EQ(save._pataNextLayer, save.dataLevelPataM->Count());  // finished
}

TEST_F(ProgressTest, EventsCountForAllTasksThatWaitForThem) {
  const auto tasks = [](std::vector<TaskDataClass> rows) {
    auto table = std::make_shared<TaskDataClassObject>();
    table->Table.Rows = std::move(rows);
    return table;
  };
  // Needs three events; the daily table holds it in row 1 and the results below are keyed by row.
  const TaskDataClass threeReviews{.type = TaskType::scroreRole, .id = "0", ._needCoun = 3};
  save.dataTaskDailyM = tasks({{.type = TaskType::buyItem, .id = "0", ._needCoun = 1}, threeReviews});
  save.dataTaskWeekM = tasks({{.type = TaskType::scroreRole, .id = "0", ._needCoun = 9}});
  save.dataTaskMainM = save.dataTaskBranchM = tasks({});
  // Empties the indexes, so that they hold nothing but the rows of the tables above.
  save.dic_taskMainKey_line = save.dic_taskBranKey_line = {};
  save.dic_taskDailyKey_line = save.dic_taskWeekKey_line = {};
  save.SetTaskToDic();

  // Four events stop at the 3 that the daily task needs and finish it, while the weekly one, which
  // needs 9, stands at 4. Object "1" matches no task.
  for (int i = 0; i < 4; ++i) save.AddTaskMainAndSave(TaskType::scroreRole, "0");
  save.AddTaskMainAndSave(TaskType::scroreRole, "1");
  save.AddTaskMainAndSave(TaskType::buyItem, "0");  // the service counts these
  EXPECT_EQ(save.dic_taskDailyLine_overCount, (OrderedMap<int, int>{{1, 3}}));
  EXPECT_EQ(save.dic_TaskDaily, (OrderedMap<int, bool>{{1, true}}));
  EXPECT_EQ(save.dic_taskWeekLine_overCount, (OrderedMap<int, int>{{0, 4}}));
  EXPECT_TRUE(save.dic_TaskWeek.empty());

  const std::string key = std::to_string(int(TaskType::scroreRole)) + "=0";
  expectError("关卡表中有重复的类型" + key);
  save.dataTaskBranchM = tasks({threeReviews, threeReviews});
  // Both indexes still hold this key from the first call, and their tables are about to be read
  // again. The branch index needs no emptying, since its table had no rows then.
  save.dic_taskDailyKey_line = save.dic_taskWeekKey_line = {};
  save.SetTaskToDic();
  // Of two equal tasks the first row is kept.
  EXPECT_EQ(save.dic_taskBranKey_line.at(key), 0);
}

TEST_F(ProgressTest, WritesDurations) {
  world.assets().texts().choose("English");
  const auto written = [&](std::string text) {  // with short units, whatever the language calls them
    for (const auto& [term, unit] : {std::pair{"L_tian", "d"}, {"L_xiaoshi", "h"}, {"L_fenzhong", "m"}}) {
      const std::string word = world.assets().texts().text(term);
      if (const auto at = text.find(word); at != std::string::npos) text.replace(at, word.size(), unit);
    }
    return text;
  };
  // Days and hours are left out while they would lead with zero, minutes are not: 1439 is 23 * 60
  // + 59, and 1500 is 1440 + 60 + 0.
  const std::pair<int, const char*> cases[] = {
      {45, "45m"}, {60, "1h0m"}, {1439, "23h59m"}, {1500, "1d1h0m"}, {0, "0m"}};
  for (const auto& [minutes, text] : cases) EXPECT_EQ(written(save.MinutesReturnDate(minutes)), text);
  EXPECT_EQ(written(save.MinutesReturnDateNoMin(59)), "0d0h");
  // Below an hour the minutes are shown, from 60 on days and hours instead.
  EXPECT_EQ(written(save.TimeLeft(59)), "59m");
  EXPECT_EQ(written(save.TimeLeft(60)), "0d1h");

  world.clock.setWallClock(DateTime::of({2026, 3, 1, 17, 0, 0}));  // noon at the player's
  // From 10:58:01 the day before until noon is 1 day, 1 hour, 1 minute and 59 seconds; the seconds
  // are cut off, not rounded.
  EXPECT_EQ(written(save.GetDifferTimeString("2026/02/28 10:58:01")), "1d1h1m");
  EXPECT_EQ(save.GetDifferTimeMinutes("2026-03-01 11:58:01"), 1);
  // Times still to come give negative numbers, and an empty time gives 0.
  EXPECT_EQ(save.GetDifferTimeSecond("2026-03-01 12:01:59"), -119);
  EXPECT_EQ(save.GetDifferTimeMinutes(""), 0);
}

TEST_F(ProgressTest, ComparesTimes) {
  const std::string noon = "2026-03-01 12:00:00", later = "2026/03/01 12:30:59";
  // The first time is subtracted from the second, and the odd 59 seconds are dropped towards zero
  // in both directions.
  EXPECT_EQ(TimeState::TwoDifferTimeMinutes(noon, later), 30);
  EXPECT_EQ(TimeState::TwoDifferTimeMinutes(later, noon), -30);
  // Returns the order of the two times and not a number of seconds: -1 if the first is earlier, 1
  // if it is later, 0 if they are equal or one is empty.
  EXPECT_EQ(TimeState::TwoDifferTimeSeconds(noon, later), -1);
  EXPECT_EQ(TimeState::TwoDifferTimeSeconds(later, noon), 1);
  EXPECT_EQ(TimeState::TwoDifferTimeSeconds(noon, noon), 0);
  EXPECT_EQ(TimeState::TwoDifferTimeSeconds("", noon), 0);
  EXPECT_THROW(TimeState::TwoDifferTimeMinutes("soon", noon), std::invalid_argument);
  EXPECT_EQ(TimeState::JSTimeFixToCsharpTime(later), "2026-03-01 12:30:59");

  // Night begins at 18:00:00 sharp and is over at 23:00:00 sharp.
  for (const auto& [time, isNight] :
       {std::pair{"17:59:59", false}, {"18:00:00", true}, {"22:59:00", true}, {"23:00:00", false}}) {
    world.clock.setWallClock(timeOf(std::string("2026-03-01 ") + time));
    EXPECT_EQ(save.B_NowIsNight(), isNight) << time;
  }

  world.clock.setWallClock(DateTime::of({2026, 3, 1, 17, 0, 0}));
  EXPECT_EQ(save.GetNowJetTime(), noon);  // not measured yet
  // The minutes are subtracted from the clock: noon less 90 is 10:30, and noon less -99 is 13:39.
  save.jetLagMinutes = 90;
  EXPECT_EQ(save.GetNowJetTime(), "2026-03-01 10:30:00");
  save.jetLagMinutes = -99;
  EXPECT_EQ(save.GetNowJetTime(), "2026-03-01 13:39:00");
}

}  // namespace
}  // namespace game
