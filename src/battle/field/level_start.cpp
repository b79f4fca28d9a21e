#include "battle/field/level_start.h"

#include <stdexcept>

#include "data/save_manager.h"
#include "engine/base/log.h"
#include "rules/modes.h"
#include "ui/ui_manager.h"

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
  SaveManager& save = *SaveManager::me;
  save.levelMode = mode;
  save._getLevelID = levelID;
  save._difficult = UIManager::StringToIntList(levelID).at(0);
  save._getLevelData = level;
  save._sceneID = sceneOf(level, mode, levelID);
  save.getWave = UIManager::GetLevelWaveData(level.waveData);
  save.firstLevel = !save.dic_levelOpen.contains(levelID);

  save.getLevelItems.clear();
  save.b_levelHavePerItem = false;
  const auto rewards = levelRewards(
      level, {.mode = mode, .wonBefore = !save.firstLevel, .layer = layer, .teamLevel = save._teamLevel});
  for (const LevelReward& reward : rewards) {
    save.getLevelItems[reward.code] += reward.count;
    save.b_levelHavePerItem |= reward.comesByChance();
  }
  return rewards;
}

void chooseSameLevel() {
  const SaveManager& save = *SaveManager::me;
  const bool hasLayers = save.levelMode == LevelMode::XunHuan || save.levelMode == LevelMode::Season;
  const int first = save.levelMode == LevelMode::XunHuan ? kLoop.first : kSeasonClimb.first;
  const LevelDataClass level = save._getLevelData;
  const std::string id = save._getLevelID;
  chooseLevel(level, id, save.levelMode, hasLayers ? levelNumber(id) - first : 0);
}

const LevelDataClass* findStoryLevel(int difficulty, int line) {
  const SaveManager& save = *SaveManager::me;
  const LevelDataClassObject& table = *(save.*storyTable(difficulty));
  if (line >= 0 && line < table.Count()) return &table[line];
  log::error("困难或噩梦难度中找不到该行数：" + std::to_string(line));
  return nullptr;
}

void chooseStoryLevel(const std::string& levelID) {
  const std::vector<int> id = UIManager::StringToIntList(levelID);
  const LevelDataClass* const level = findStoryLevel(id.at(0), id.at(1));
  if (!level) throw std::out_of_range("there is no level " + levelID);
  SaveManager::me->ModeSet(0);
  chooseLevel(*level, levelID, LevelMode::Normal);
}

}  // namespace game
