#include "backend/client/rankings.h"

#include <nlohmann/json.hpp>

#include "backend/calls/levels.h"
#include "backend/play_fab_manager.h"
#include "data/battle_layout.h"
#include "data/save_manager.h"
#include "engine/base/log.h"

namespace game {

namespace {

/// `entered` hears whether the board took the entry.
void post(const CloudCall& call, std::function<void(bool isBetter)> entered) {
  PlayFabManager& backend = *PlayFabManager::me;
  backend.cloud().call(
      call, backend,
      [entered](const Json& answer) {
        if (answer.is_null()) return log::error(" object re = null");
        entered(answer == true);
      },
      [](const std::string& reason) { log::error("服务器出错保存[排行]失败！" + reason); });
}

void logEntry(bool isBetter) {
  if (isBetter) {
    log::info("保存[排行]完毕");
  } else {
    log::error(" object re = false");
  }
}

}  // namespace

void Rankings::SaveRank_XH(const std::string& levelID, int wave) {
  SaveManager& player = *SaveManager::me;
  const int onBoard = player._waveXunHuanSaveOver;
  if (SaveManager::battleMode == kEndlessLoop && onBoard > 0 && onBoard >= wave) return;
  post(calls::SaveXHWaveRank{levelID, std::to_string(wave)}, [wave](bool isBetter) {
    logEntry(isBetter);
    if (isBetter) SaveManager::me->_waveXunHuanSaveOver = wave;
  });
}

void Rankings::SaveRank_Season(const std::string& levelID) {
  post(calls::SaveSeasonRank{levelID}, logEntry);
}

void Rankings::SaveRank_ChongTu(const std::string& victory) {
  post(calls::SaveChongTuRank{victory}, logEntry);
}

void Rankings::SaveRank_TG(const std::string& levelID, int allDamage, int teamLevel) {
  if (SaveManager::battleMode != 0 && SaveManager::battleMode != 2) return;
  const int* onBoard = SaveManager::me->dic_levelID_TeamLevel.find(levelID);
  if (onBoard && *onBoard <= teamLevel) return;
  const calls::SaveTGRank call{levelID, std::to_string(allDamage), std::to_string(teamLevel)};
  post(call, [this, levelID, teamLevel](bool isBetter) {
    log::info(isBetter ? "加入[已通关排行]" : "条件不符无法加入[已通关排行]");
    if (isBetter) b_rankNeedUpData = true;
    SaveManager::me->dic_levelID_TeamLevel[levelID] = teamLevel;
  });
}

void Rankings::SaveDroppedData_Level(const LevelResult& result) {
  list_DroppedSaveLevelID_Star.push_back(result);
}

void Rankings::forgetDroppedData_Level(const LevelResult& result) {
  std::erase_if(list_DroppedSaveLevelID_Star,
                [&](const LevelResult& dropped) { return dropped.call.number() == result.call.number(); });
}

void Rankings::UseDroppedData_Level() {
  if (list_DroppedSaveLevelID_Star.empty() || co_levelData.running()) return;
  co_levelData = PlayFabManager::me->start(UseDroppedData_Level_IE());
}

Routine Rankings::UseDroppedData_Level_IE() {
  const std::vector<LevelResult> dropped = list_DroppedSaveLevelID_Star;
  for (const LevelResult& result : dropped) {
    PlayFabManager::me->sendAgain(result);
    co_await until([] { return !PlayFabManager::saveLevelDataDoing; });
  }
}

}  // namespace game
