#include "lobby/ui_new_game_mask.h"

#include "data/save_manager.h"
#include "ui/lg.h"
#include "ui/ui_get_way.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_NewGameMask) {
  FIELD(leveLine);
  FIELD(_guideID);
  FIELD(_getWayGuideID);
  ACTION(CallTip);
}

void UI_NewGameMask::started() {
  if (leveLine == 0) return;
  if (SaveManager::me->dic_levelOpen.contains("1|" + std::to_string(leveLine))) {
    object().setActive(false);  // what has just opened is announced here, once there are guides
    return;
  }
  auto& needed = UI_GetWay::me->dic_showID_needLevelLine;
  for (const int guide : {_guideID, _getWayGuideID}) {
    if (guide > 0 && !needed.contains(guide)) needed[guide] = leveLine;
  }
}

void UI_NewGameMask::CallTip() {
  const std::string text = KeyStrings::ReplaceF1(LG::St("L_tonguanf1"), levelName(leveLine));
  UIManager::uiManager->CallPrompt(text, 0);
}

}  // namespace game
