// The load of the player's state after the sign-in.
#include <nlohmann/json.hpp>

#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "ui/ui_manager.h"

namespace game {

void PlayFabManager::StartGetData() {
  start(GetDataFormServer());
}

Routine PlayFabManager::GetDataFormServer() {
  struct Step {
    const char* function;
    Json arguments;
    void (PlayFabManager::*read)(const Json& answer);
  };
  // Items need the heroes: those in no team are in the bag.
  const Step steps[] = {
      {"LoadHaveRole", {{"rc_getRole", "get"}}, &PlayFabManager::LoadServer_HaveRole_Server},
      {"GetUserItems", {{"itemType", "all"}}, &PlayFabManager::LoadServer_HaveItems_OverSet},
      {"GetLevelOpenData",
       {{"rc_getLevelOpenData", "get"}},
       &PlayFabManager::LoadServer_LevelOpenInfo_OverSet},
      {"GetTaskData", {{"rc_get", "get"}}, &PlayFabManager::LoadServer_GetTaskData_Overset},
  };

  loadingServerOver = false;
  _getServerCount = 0;
  if (!SaveManager::me) world().copy(saveManagerCach);
  // Weapons are read by the names that the state finds in its tables.
  co_await until([] { return !SaveManager::me->list_weaAttName.empty(); });
  for (const Step& step : steps) {
    const int before = _getServerCount;
    const auto read = step.read;
    cloud().call(
        step.function, step.arguments, *this,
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
