#include "battle/field/level_start.h"

#include "data/save_manager.h"
#include "engine/base/log.h"
#include "rules/level_rewards.h"
#include "ui/ui_manager.h"

namespace game {

const LevelDataClass* findStoryLevel(int difficulty, int line) {
  const SaveManager& save = *SaveManager::me;
  const auto& table = difficulty == 3   ? *save.dataLevelMareM
                      : difficulty == 2 ? *save.dataLevelHardM
                                        : *save.dataLevelM;
  if (line >= 0 && line < table.Count()) return &table[line];
  log::error("困难或噩梦难度中找不到该行数：" + std::to_string(line));
  return nullptr;
}

void chooseStoryLevel(const std::string& levelID) {
  SaveManager& save = *SaveManager::me;
  save._getLevelData = (*save.dataLevelM)[UIManager::StringToIntList(levelID).at(1)];
  save._getLevelID = levelID;
  save._sceneID = save._getLevelData.sceneID;
  save.levelMode = LevelMode::Normal;
  save._difficult = 1;
  save.getWave = UIManager::GetLevelWaveData(save._getLevelData.waveData);
  save.ModeSet(0);

  save.getLevelItems.clear();
  save.b_levelHavePerItem = false;
  for (const LevelReward& reward :
       levelRewards(save._getLevelData, {.wonBefore = save.dic_levelOpen.contains(levelID)})) {
    save.getLevelItems[reward.code] += reward.count;
    if (reward.comesByChance()) save.b_levelHavePerItem = true;
  }
}

std::string nextStoryLevel() {
  const SaveManager& save = *SaveManager::me;
  int number = 0;
  while (number < save.dataLevelM->Count() - 1 && save.dic_levelOpen.contains("1|" + std::to_string(number)))
    ++number;
  return "1|" + std::to_string(number);
}

}  // namespace game
