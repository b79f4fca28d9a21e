#include "lobby/ui_lord.h"

#include "backend/play_fab_manager.h"
#include "data/state/levels_state.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(UI_Lord) {
  FIELD(tx_userName);
  FIELD(tx_level);
  FIELD(slider_level);
}

void UI_Lord::RefreshUserLevel(int remainStar) {
  const LevelsState& save = *LevelsState::me;
  slider_level->set(float(remainStar) / float(save._oneLvNeedStar));
  tx_level->text = LG::St("L_level") + std::to_string(save._userLevel);
}

void UI_Lord::GetSetUserName(const std::string& name) {
  PlayFabManager::userName = name;
  const bool isChosen = !name.empty() && !PlayFabManager::playfabID.starts_with(name);
  tx_userName->text = isChosen ? name : LG::St("L_wanjia");
}

}  // namespace game
