// What the player did, sent to the game service.
#include <nlohmann/json.hpp>

#include "backend/play_fab_manager.h"
#include "engine/base/text.h"
#include "features/not_there_yet.h"

namespace game {

void PlayFabManager::SaveToServer_Task(const std::vector<std::string>&) {
  notThereYet("PlayFabManager::SaveToServer_Task");
}

void PlayFabManager::SaveToServer_OpenBox(int) {
  notThereYet("PlayFabManager::SaveToServer_OpenBox");
}

void PlayFabManager::SaveToServer_WeaponLvAndLocation() {
  notThereYet("PlayFabManager::SaveToServer_WeaponLvAndLocation");
}

void PlayFabManager::SaveToServer_DeviceLvAndLocation() {
  notThereYet("PlayFabManager::SaveToServer_DeviceLvAndLocation");
}

}  // namespace game
