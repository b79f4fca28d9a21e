// The tables as they come with the game: that they load, and that what the code relies on is in them.
#include "data/tables.h"

#include <fstream>
#include <map>
#include <set>

#include "data/records/dialogues.h"
#include "engine/base/text.h"
#include "engine/content/assets.h"
#include "rules/battle_result.h"
#include "rules/gems.h"
#include "support/world_test.h"

namespace game {
namespace {

// Loads the shipped tables from the bundles and checks the promises that formulas and panels rely
// on without testing them at run time. The constructor fills one Tables object, which the tests
// then walk row by row, following row numbers and keys from one table into another. Rows are
// mostly checked with EXPECT, so that one run names many bad rows. LevelsTest adds the wave
// tables, which are opened level by level from bundles of their own.
class TablesTest : public WorldTest {
 protected:
  TablesTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    for (const char* icons : {"itemcom", "skill", "talent", "rune", "dev", "userskill"}) {
      // Holding the pointers keeps these bundles alive for the whole test.
      open_.push_back(world.assets().openByName(std::string("icon/icon_") + icons));
    }
    data = world.assets().openByName("com/data");
    // The row type differs from table to table, so the lambda is a template that passes it on to
    // the loader.
    forEachTable(tables, [&]<class Row>(TableRef<Row>& table, const char* name) {
      table = world.assets().table<Row>(*data, name);
    });
  }

  std::shared_ptr<Bundle> data;
  Tables tables;

 private:
  std::vector<std::shared_ptr<Bundle>> open_;
};

TEST_F(TablesTest, AllExistAndHaveRows) {
  forEachTable(tables, [](const auto& table, const char* name) {
    // An ASSERT leaves just the lambda, so the tables after a missing one are still checked.
    ASSERT_TRUE(table) << name;
    EXPECT_GT(table->Count(), 0) << name;
  });
}

// An index at or above the count is logged and throws, so ten rows accept 9 and refuse 10. A
// negative index throws as well.
TEST_F(TablesTest, MissingRowsAreLoggedUnderTheNameOfTheTable) {
  UpAttributesClassObject table;
  expectError("UpAttributesClassTable找不到该行，填写的数是否超出表格上限，找不到的行数:0");
  EXPECT_THROW(table[0], std::out_of_range);
  table.Table.Rows.resize(10);
  table.Table.Rows[9]._cost = 5;
  EXPECT_EQ(table[9]._cost, 5);
  expectError("UpAttributesClassTable找不到该行，填写的数是否超出表格上限，找不到的行数:10");
  EXPECT_THROW(table[10], std::out_of_range);
  EXPECT_THROW(table[-1], std::out_of_range);  // without a line in the log
}

/// Formulas look these rows up without asking whether they exist.
TEST_F(TablesTest, AreAsLongAsTheBattleNeeds) {
  // These are counts, not row numbers: 40 covers rows 0 to 39, so a formula that looks up row 40
  // needs 41 here.
  EXPECT_GE(tables.dataTankM->Count(), 40);
  EXPECT_GE(tables.dataTalent->Count(), 71);
  EXPECT_GE(tables.dataDevicePassive->Count(), 63);
  EXPECT_GE(tables.dataGeniusM->Count(), 61);
  EXPECT_GE(tables.dataEnemyM->Count(), 31);
  EXPECT_GE(tables.dataMyM->Count(), 27);
  EXPECT_GE(tables.dataItemM->Count(), 83);
  EXPECT_GE(tables.dataJinJiAtt_Map->Count(), 8);
  EXPECT_GE(tables.dataLevelXunHuanM->Count(), 30);
  EXPECT_GE(tables.dataLevelSeasonM->Count(), 30);
  EXPECT_GE(tables.dataLevelPataM->Count(), 60);  // the last workbench opens on layer 60
}

TEST_F(TablesTest, EmptySkillPlacesDoNothing) {
  for (const auto& triggers :
       {tables.dataSkillTriggerM, tables.dataSkillTriggerWeaponM, tables.dataSkillTriggerTansfer}) {
    EXPECT_EQ((*triggers)[0].triggerIs, TriggerIs::always);
    EXPECT_EQ((*triggers)[0].passives[0].line, 0);
  }
}

TEST_F(TablesTest, HeroesComeWithAWeaponTheyCanUse) {
  for (const TankDataClass& hero : tables.dataTankM->Table.Rows) {
    // The hero names its first weapon by row, and the type of that row must be in the hero's own
    // list of usable types.
    const int type = (*tables.dataWeaponM)[hero.weaponLine].typeID;
    const std::vector<std::string> usable = split(hero.weaTypeID, '|');
    EXPECT_TRUE(std::ranges::count(usable, std::to_string(type))) << hero.name;
    // AWGetLevelUpAtt needs three values; with two it logs an error and returns no damage.
    EXPECT_EQ(split(hero.upDmg, '|').size(), 3u) << hero.name;
  }
}

/// "12" is a skill of class changes, "=12" one of the hero's own.
TEST_F(TablesTest, ClassChangesAddASkillAndTakeNone) {
  for (const TankDataClass& hero : tables.dataTankM->Table.Rows) {
    // Summoned figures are left out of this rule.
    if (hero.iAmSummon) continue;
    for (const std::string& path : hero.transferTriggers) {
      // The first part is the new skill and the rest are the hero's own, in the order of triggers.
      // For triggers 3, 5 and 0 a path such as "12|=3|=5" passes.
      std::vector<std::string> skills = split(path, '|');
      ASSERT_FALSE(skills.empty()) << hero.name;
      // The first part is a row number in the table of class changes. One written with "=" would
      // make stoi throw.
      EXPECT_LT(std::stoi(skills[0]), tables.dataSkillTriggerTansfer->Count()) << hero.name;
      std::vector<std::string> own;
      for (const int skill : hero.triggers) {
        // Zero marks an empty place, which a path doesn't list.
        if (skill > 0) own.push_back('=' + std::to_string(skill));
      }
      skills.erase(skills.begin());
      EXPECT_EQ(skills, own) << hero.name;
    }
  }
}

/// The attack that casts a skill isn't counted: "every 4th attack" waits for three.
TEST_F(TablesTest, SkillTextsCountAttacksAsTheyCome) {
  std::ifstream file("assets/bundles/resources/texts.csv");
  std::map<std::string, std::string> lines;  // both languages, by their term
  // The term is what stands before the first comma. The whole line is kept as the value, so one
  // string can be searched for both languages.
  for (std::string line; std::getline(file, line);) lines[line.substr(0, line.find(','))] = line;
  for (const auto& skills :
       {tables.dataSkillTriggerM, tables.dataSkillTriggerWeaponM, tables.dataSkillTriggerTansfer}) {
    for (const SkillTriggerDataClass& skill : skills->Table.Rows) {
      if (skill.triggerIs != TriggerIs::atkEvery) continue;
      // A term that isn't in the file gives an empty string, which fails both checks below instead
      // of being passed over.
      const std::string& text = lines[skill.description];
      // A _tiFloat of 3 has to read as "4th" in the text.
      const std::string number = std::to_string(int(skill._tiFloat) + 1);
      // Without its first letter the word matches both "Every" and "every".
      EXPECT_NE(text.find("very " + number + "th attack"), text.npos) << text;
      EXPECT_NE(text.find("每第" + number + "次攻击"), text.npos) << text;
    }
  }
}

/// Task progress is counted by type and object.
TEST_F(TablesTest, NoTwoTasksCountTheSame) {
  for (const auto& tasks :
       {tables.dataTaskMainM, tables.dataTaskBranchM, tables.dataTaskDailyM, tables.dataTaskWeekM}) {
    // A new set for each table: the same type and object may stand in both the daily and the
    // weekly one, but not twice in either.
    std::set<std::pair<TaskType, std::string>> known;
    for (const TaskDataClass& task : tasks->Table.Rows) {
      EXPECT_TRUE(known.emplace(task.type, task.id).second) << task.name;
    }
  }
}

/// A gem that rises gets the key of its next level; it would show, and be worth, another one.
TEST_F(TablesTest, GemsHaveTheLevelsOfTheirColumns) {
  for (int kind = 0; kind < tables.dataGemAddSetM->Count(); ++kind) {
    for (int level = 1; level <= kHighestGemLevel; ++level) {
      // Goes from the column to the key and from the key to the gem's row, whose own level has to
      // match the column it came from.
      const GemKey gem = gemKeyOf(GetGemAddSetDataGemLvID(*tables.dataGemAddSetM, kind, level));
      EXPECT_EQ((*tables.dataGemM)[gem.row]._level, level) << "kind " << kind;
    }
  }
}

class LevelsTest : public TablesTest {
 protected:
  // The path is lower-cased and split at the slash: "A/B" is table "b" in bundle "data/data_a". A
  // path without a slash throws at the second part.
  TableRef<WaveDataClass> wavesOf(const LevelDataClass& level) {
    const std::vector<std::string> path = split(lowerCase(level.waveData), '/');
    const auto bundle = world.assets().openByName("data/data_" + path.at(0));
    return world.assets().table<WaveDataClass>(*bundle, path.at(1));
  }
};

TEST_F(LevelsTest, SendEnoughEnemiesInTime) {
  for (const auto& levels : {tables.dataLevelM, tables.dataLevelHardM, tables.dataLevelMareM,
                             tables.dataLevelChallengeM, tables.dataLevelPataM, tables.dataLevelChongTuM,
                             tables.dataLevelXunHuanM, tables.dataLevelJinJiMoWuM, tables.dataLevelSeasonM}) {
    for (const LevelDataClass& level : levels->Table.Rows) {
      // Adds the path of the waves to each failure below, which would not say otherwise which
      // level is meant.
      SCOPED_TRACE(level.waveData);
      const auto waves = wavesOf(level);
      ASSERT_TRUE(waves);
      // The difficulty isn't in the rows. It follows from the table they stand in: 2 for hard, 3
      // for mare, 1 for the others.
      const int difficulty = levels == tables.dataLevelHardM ? 2 : levels == tables.dataLevelMareM ? 3 : 1;
      int enemies = 0;
      for (const WaveDataClass& wave : waves->Table.Rows) {
        ASSERT_TRUE(wave.waveChildData);
        for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
          enemies += group._count;
          EXPECT_FALSE(group._enemyLines.empty());
          // A last wave whose groups come later would be won before they appear.
          EXPECT_LT(group._delayTime, wave._waveRate);
        }
      }
      // Counts every enemy of the level. With no more of them than the base has hit points,
      // letting them through could not end the game.
      EXPECT_GT(enemies, baseHitPoints(LevelMode::Normal, difficulty)) << "nobody could lose it";
    }
  }
}

TEST_F(LevelsTest, StoriesDontWaitForWavesThatNeverCome) {
  constexpr int kAfterTheVictory = 999;
  for (const LevelDataClass& level : tables.dataLevelM->Table.Rows) {
    if (!level.dialogueData) continue;
    const int waves = wavesOf(level)->Count();
    for (const DialogueDataClass& step : level.dialogueData->Table.Rows) {
      // Waves count from 0, so with 10 waves the last step that can be reached waits for wave 9.
      // The constant is the one exception.
      EXPECT_TRUE(step._wave < waves || step._wave == kAfterTheVictory) << level.name;
    }
  }
}

}  // namespace
}  // namespace game
