#include "backend/client/player_load.h"

#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/calls/load.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"

namespace game {

namespace {
constexpr float kSeasonEnd = 4.2f;  ///< seconds that the service takes to close a season
}

void PlayerLoad::StartGetData() {
  PlayFabManager::me->start(GetDataFormServer());
}

void PlayerLoad::checkLoad() {
  if (!startCheck || _getServerCount < _getServerFull) return;
  startCheck = false;
  loadingServerOver = true;
}

Routine PlayerLoad::GetDataFormServer() {
  struct Step {
    CloudCall call;
    void (PlayerLoad::*read)(const Json& answer);
    const char* failure;
  };
  // Items need the heroes: those in no team are in the bag.
  const Step steps[] = {
      {calls::SeasonOverSetData{}, &PlayerLoad::LoadServer_SeasonOverSetData, "赛季数据,获取失败！"},
      {calls::LoadHaveRole{}, &PlayerLoad::LoadServer_HaveRole_Server, "角色数据,获取失败！"},
      {calls::GetUserItems{}, &PlayerLoad::LoadServer_HaveItems_OverSet, "item,获取失败！"},
      {calls::GetLevelOpenData{}, &PlayerLoad::LoadServer_LevelOpenInfo_OverSet, "关卡数据,获取失败！"},
      {calls::GetDay{}, &PlayerLoad::LoadServerGetDay_Overset, "每日每周数据，获取失败！"},
      {calls::GetWeek{}, &PlayerLoad::LoadServer_GetWeek, "每周数据，获取失败！"},
      {calls::GetStoreData{}, &PlayerLoad::GetServer_GetStoreData_OverSet, "商店数据获取失败"},
      {calls::RefeshHeroStoreList{}, &PlayerLoad::Cloud_LoadHeroStore_OverSet, "酒馆数据，获取失败！"},
      {calls::GetTaskData{}, &PlayerLoad::LoadServer_GetTaskData_Overset, "任务数据，获取失败！"},
  };

  if (!SaveManager::me) world().copy(saveManagerCach);
  loadingServerOver = false;
  startCheck = true;
  _getServerCount = -1;
  // Weapons are read by the names that the state finds in its tables, heroes by the selected team.
  co_await until([] { return !SaveManager::me->list_weaAttName.empty(); });

  PlayFabManager& backend = *PlayFabManager::me;
  for (const Step& step : steps) {
    const int before = _getServerCount;
    const auto failed = [&backend, failure = step.failure](const std::string& reason) {
      log::warning(failure + reason);
      backend.ErrorToRetrun(true);
    };
    const auto answered = [this, read = step.read, failed](const Json& answer) {
      try {
        (this->*read)(answer);
        ++_getServerCount;
      } catch (const std::exception& unreadable) {
        failed(unreadable.what());
      }
    };
    backend.cloud().call(step.call, backend, answered, failed);
    co_await until([this, before] { return _getServerCount > before; });
    if (std::exchange(seasonHasEnded_, false)) co_await realSeconds(kSeasonEnd);
  }
}

void PlayerLoad::LoadServer_SeasonOverSetData(const Json& answer) {
  seasonHasEnded_ = textFrom(answer) == "true";
}

void PlayerLoad::LoadServer_GetWeek(const Json& answer) {
  if (textFrom(answer) == "false") log::error("week数据: 获取失败，返回false");
}

}  // namespace game
