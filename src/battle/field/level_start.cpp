#include "battle/field/level_start.h"

#include "data/save_manager.h"
#include "ui/ui_manager.h"

namespace game {

void chooseStoryLevel(const std::string& levelID) {
  SaveManager& save = *SaveManager::me;
  save._getLevelData = (*save.dataLevelM)[UIManager::StringToIntList(levelID).at(1)];
  save._getLevelID = levelID;
  save._sceneID = save._getLevelData.sceneID;
  save.levelMode = LevelMode::Normal;
  save._difficult = 1;
  save.getWave = UIManager::GetLevelWaveData(save._getLevelData.waveData);
  save.ModeSet(0);
}

}  // namespace game
