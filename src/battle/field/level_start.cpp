/*
 * Puts the level to be fought into `LevelsState`, together with its waves, scene and rewards. A
 * story level is looked up by its id, and a repeated one is read back from the state; both then go
 * through `chooseLevel`, which does the writing. The rewards depend on whether the level was won
 * before, so `firstLevel` is set ahead of them.
 */
#include "battle/field/level_start.h"

#include <stdexcept>

#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "engine/base/log.h"
#include "rules/key_lists.h"
#include "rules/modes.h"
#include "ui/lookups.h"

namespace game {

namespace {

/// Some levels are fought on another map than their rows say.
int sceneOf(const LevelDataClass& level, LevelMode mode, const std::string& levelID) {
  constexpr int kLoopScene = 24, kFirstHardScene = 16;
  if (mode == LevelMode::XunHuan) return kLoopScene;
  if (mode == LevelMode::Normal && (levelID == "2|0" || levelID == "3|0")) return kFirstHardScene;
  return level.sceneID;
}

}  // namespace

std::vector<LevelReward> chooseLevel(const LevelDataClass& level, const std::string& levelID, LevelMode mode,
                                     int layer) {
  LevelsState::me->levelMode = mode;
  LevelsState::me->_getLevelID = levelID;
  // The first number of the id is the difficulty: "2|0" gives 2.
  LevelsState::me->_difficult = KeyLists::StringToIntList(levelID).at(0);
  LevelsState::me->_getLevelData = level;
  LevelsState::me->_sceneID = sceneOf(level, mode, levelID);
  LevelsState::me->getWave = Lookups::GetLevelWaveData(level.waveData);
  LevelsState::me->firstLevel = !LevelsState::me->dic_levelOpen.contains(levelID);

  // The counts below are added to what is there, so the items of the level chosen before must go
  // first.
  LevelsState::me->getLevelItems.clear();
  LevelsState::me->b_levelHavePerItem = false;
  const auto rewards = levelRewards(level, {.mode = mode,
                                            .wonBefore = !LevelsState::me->firstLevel,
                                            .layer = layer,
                                            .teamLevel = RosterState::me->_teamLevel});
  for (const LevelReward& reward : rewards) {
    // Rewards with the same code are summed: counts of 2 and 3 are kept as 5.
    LevelsState::me->getLevelItems[reward.code] += reward.count;
    LevelsState::me->b_levelHavePerItem |= reward.comesByChance();
  }
  return rewards;
}

void chooseSameLevel() {
  if (LevelsState::me->levelMode == LevelMode::Season) return;  // a try is prepared once
  const bool hasLayers = LevelsState::me->levelMode == LevelMode::XunHuan;
  // Copies, because `chooseLevel` takes references and writes these same fields while it still
  // reads its arguments.
  const LevelDataClass level = LevelsState::me->_getLevelData;
  const std::string id = LevelsState::me->_getLevelID;
  // Layers count from `kLoop.first`, so the level with that number is layer 0.
  chooseLevel(level, id, LevelsState::me->levelMode, hasLayers ? levelNumber(id) - kLoop.first : 0);
}

const LevelDataClass* findStoryLevel(int difficulty, int line) {
  const LevelDataClassObject& table = *((*Tables::me).*storyTable(difficulty));
  if (line >= 0 && line < table.Count()) return &table[line];
  log::error("困难或噩梦难度中找不到该行数：" + std::to_string(line));
  log::error("There is no level " + std::to_string(difficulty) + "|" + std::to_string(line) +
             " in the story, which has " + std::to_string(table.Count()) + " of this difficulty");
  return nullptr;
}

void chooseStoryLevel(const std::string& levelID) {
  const std::vector<int> id = KeyLists::StringToIntList(levelID);
  // `at` throws `out_of_range` too if the id holds fewer than two numbers.
  const LevelDataClass* const level = findStoryLevel(id.at(0), id.at(1));
  if (!level) throw std::out_of_range("there is no level " + levelID);
  // Comes after the check, so an unknown level leaves the state as it was.
  RunState::me->ModeSet(0);
  chooseLevel(*level, levelID, LevelMode::Normal);
}

}  // namespace game
