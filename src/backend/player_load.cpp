// The load of the player's state after the sign-in.
#include <nlohmann/json.hpp>

#include "backend/calls/load.h"
#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "ui/ui_manager.h"

namespace game {

void PlayFabManager::StartGetData() {
  start(GetDataFormServer());
}

Routine PlayFabManager::GetDataFormServer() {
  using Answered = Cloud::Answered;
  using Failed = Cloud::Failed;
  struct Step {
    std::function<void(const Answered&, const Failed&)> call;
    void (PlayFabManager::*read)(const Json& answer);
  };
  const auto calling = [this](auto call) {
    return [this, call](const Answered& answered, const Failed& failed) {
      cloud().call(call, *this, answered, failed);
    };
  };
  // Items need the heroes: those in no team are in the bag.
  const Step steps[] = {
      {calling(calls::LoadHaveRole{}), &PlayFabManager::LoadServer_HaveRole_Server},
      {calling(calls::GetUserItems{}), &PlayFabManager::LoadServer_HaveItems_OverSet},
      {calling(calls::GetLevelOpenData{}), &PlayFabManager::LoadServer_LevelOpenInfo_OverSet},
      {calling(calls::GetTaskData{}), &PlayFabManager::LoadServer_GetTaskData_Overset},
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
        [this](const std::string&) { ErrorToRetrun(true); });
    co_await until([this, before] { return _getServerCount > before; });
  }
  loadingServerOver = true;
}

void PlayFabManager::ErrorToRetrun(bool) {
  if (SaveManager::me) SaveManager::me->object().destroy();
  object().destroy();
  UIManager::openWait = UIManager::toServing = false;  // what they wait for never comes
  BundleManager::me->LoadOneAB("scene/login");
  world().loadScene("login");
}

}  // namespace game
