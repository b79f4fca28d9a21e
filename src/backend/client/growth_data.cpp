#include "backend/client/growth_data.h"

#include "backend/ask.h"
#include "backend/calls/talents.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "data/state/talents_state.h"
#include "features/not_there_yet.h"

namespace game {

void GrowthData::SaveToServer_Genius() {
  const std::vector<int> sent = TalentsState::me->list_AddedGeniusLine;
  calls::SaveGenius call;
  for (const int row : sent) call.rc_geniusArr.push_back(std::to_string(row));
  const auto over = [this, sent] {
    if (TalentsState::me->list_AddedGeniusLine == sent) geniusIsChge = false;
  };
  tell(call, *PlayFabManager::me, over, {.refused = [this](const std::string& term) {
         geniusIsChge = false;
         enterKnownAccount();
         showRefusal(term);
       }});
}

void GrowthData::GetServer_GetBuildData() {
  notThereYet("PlayFabManager::GetServer_GetBuildData");
}

void GrowthData::GetServer_HandBookAwakeStatus() {
  notThereYet("PlayFabManager::GetServer_HandBookAwakeStatus");
}

}  // namespace game
