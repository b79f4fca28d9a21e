/*
 * Fills and opens the panel for a new captain's level, and keeps in the save file which level he
 * has been told of. CallMe opens it; BtnCloseSet notes the level and clears userLvUpAniDoing, for
 * which the notices over the lobby wait.
 */
#include "lobby/ui_user_lv_up.h"

#include "backend/client/sign_in_state.h"
#include "data/state/levels_state.h"
#include "engine/content/description.h"
#include "engine/io/stores.h"
#include "features/social/ui_chat_barrage.h"
#include "lobby/lobby_manager.h"
#include "rules/geniuses.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_UserLvUp) {
  FIELD(tx_oldLv);
  FIELD(tx_newLv);
  FIELD(p_getGeniusPoint);
  FIELD(whenPoint);
  ACTION(BtnCloseSet);
}

namespace {

std::string toldKey() {
  return SignInState::ownKey("captainLevel");
}

}  // namespace

int UI_UserLvUp::toldLevel() {
  return world().stores().saveFile.get(toldKey(), 0);
}

void UI_UserLvUp::noteTold(int level) {
  world().stores().saveFile.set(toldKey(), level);
}

// Expects the level just reached and shows it against the one below: 5 gives "4" and "5", even if
// more than one level was gained. A point is announced only if GetAllPoint grows between those
// two.
void UI_UserLvUp::CallMe(int level) {
  AudioControl::me->GoGUIAudioFormChild(sounds::kLevelUp);
  if (UI_ChatBarrage::me) UI_ChatBarrage::me->SetNewChat(0, LevelsState::me->GetAllStar(), 0);
  tx_oldLv->text = LG::St("L_level") + std::to_string(level - 1);
  tx_newLv->text = LG::St("L_level") + std::to_string(level);
  const bool bringsPoint = GetAllPoint(level) > GetAllPoint(level - 1);
  p_getGeniusPoint->setActive(bringsPoint);
  whenPoint->setActive(!bringsPoint);
  UIManager::uiManager->SetOpenPannel_LastSibling(object());
}

void UI_UserLvUp::BtnCloseSet() {
  LobbyManager::me->userLvUpAniDoing = false;
  // Notes the captain's present level, not the one passed to CallMe, so several levels gained at
  // once are all settled by one closing.
  noteTold(LevelsState::me->_userLevel);
  UIManager::uiManager->SetClosePannel(object());
}

}  // namespace game
