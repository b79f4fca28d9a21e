// The load of the player's state after the sign-in.
#include <nlohmann/json.hpp>

#include "backend/calls/load.h"
#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "ui/ui_manager.h"

namespace game {

void PlayerLoad::StartGetData() {
  PlayFabManager::me->start(GetDataFormServer());
}

void PlayerLoad::checkLoad() {
  if (!startCheck || _getServerCount < _getServerFull) return;
  startCheck = false;
  loadingServerOver = true;
}

Routine PlayerLoad::GetDataFormServer() {
  PlayFabManager& backend = *PlayFabManager::me;
  using Answered = Cloud::Answered;
  using Failed = Cloud::Failed;
  struct Step {
    std::function<void(const Answered&, const Failed&)> call;
    void (PlayerLoad::*read)(const Json& answer);
  };
  const auto calling = [&backend](auto call) {
    return [&backend, call](const Answered& answered, const Failed& failed) {
      backend.cloud().call(call, backend, answered, failed);
    };
  };
  // Items need the heroes: those in no team are in the bag.
  const Step steps[] = {
      {calling(calls::LoadHaveRole{}), &PlayerLoad::LoadServer_HaveRole_Server},
      {calling(calls::GetUserItems{}), &PlayerLoad::LoadServer_HaveItems_OverSet},
      {calling(calls::GetLevelOpenData{}), &PlayerLoad::LoadServer_LevelOpenInfo_OverSet},
      {calling(calls::GetTaskData{}), &PlayerLoad::LoadServer_GetTaskData_Overset},
  };

  loadingServerOver = false;
  _getServerCount = 0;
  if (!SaveManager::me) world().copy(saveManagerCach);
  // Weapons are read by the names that the state finds in its tables.
  co_await until([] { return !SaveManager::me->list_weaAttName.empty(); });
  for (const Step& step : steps) {
    const int before = _getServerCount;
    const auto read = step.read;
    step.call(
        [this, read](const Json& answer) {
          if (!answer.is_null()) (this->*read)(answer);
          ++_getServerCount;
        },
        [&backend](const std::string&) { backend.ErrorToRetrun(true); });
    co_await until([this, before] { return _getServerCount > before; });
  }
  loadingServerOver = true;
}

}  // namespace game
