#include "backend/client/growth_data.h"

#include "features/not_there_yet.h"

namespace game {

void GrowthData::SaveToServer_Genius() {
  notThereYet("PlayFabManager::SaveToServer_Genius");
}

void GrowthData::GetServer_Genius() {
  notThereYet("PlayFabManager::GetServer_Genius");
}

void GrowthData::GetServer_GetBuildData() {
  notThereYet("PlayFabManager::GetServer_GetBuildData");
}

void GrowthData::GetServer_GetPlayModeData() {
  notThereYet("PlayFabManager::GetServer_GetPlayModeData");
}

void GrowthData::GetServer_HandBookAwakeStatus() {
  notThereYet("PlayFabManager::GetServer_HandBookAwakeStatus");
}

}  // namespace game
