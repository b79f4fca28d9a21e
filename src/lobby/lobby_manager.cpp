#include "lobby/lobby_manager.h"

#include <nlohmann/json.hpp>

#include "backend/calls/load.h"
#include "backend/play_fab_manager.h"
#include "battle/field/level_start.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "lobby/ui_lord.h"
#include "ui/lg.h"
#include "ui/ui_gold_exp_pannel.h"
#include "ui/ui_manager.h"

namespace game {

Ref<LobbyManager> LobbyManager::me;

BEHAVIOUR(LobbyManager) {
  FIELD(runePannel).optional();
  FIELD(callWeaponPannel).optional();
  FIELD(selectLight).optional();
  FIELD(m_tipsImage).optional();
  FIELD(goldExpCom);
  FIELD(camera_home);
  ACTION(ShowNotOpen);
  ACTION(GoBattle);
}

void LobbyManager::created() {
  me = *this;
}

void LobbyManager::started() {
  UIManager& ui = *UIManager::uiManager;
  ui.falseCanvas->object().setActive(true);
  ui.falseCanvas->drawn = false;
  if (runePannel) ui.SetClosePannel(runePannel);
  goldExpCom->Show_Gold_Diamond();
  Cloud_ResetItemsAndGoldExp();
  SaveManager::me->AwakeSetUserLevel();
  UI_Lord::me->RefreshUserLevel(SaveManager::me->GetReMainStar(0));
  UI_Lord::me->GetSetUserName(PlayFabManager::userName);
}

void LobbyManager::ShowNotOpen(std::string term) {
  UIManager::uiManager->CallPrompt(KeyStrings::ReplaceF1(LG::St("L_lobby_notopen"), LG::St(term)), 0);
}

void LobbyManager::GoBattle() {
  chooseStoryLevel(nextStoryLevel());
  BundleManager::me->GoBattle(SaveManager::me->_sceneID);
}

void LobbyManager::LocalResetGoldExpShow() {
  if (goldExpCom) goldExpCom->LocalResetGoldExpShow();
}

void LobbyManager::LocalResetItemsShow(int, bool) {
  // Bag and forge show counts, and neither is there yet.
}

void LobbyManager::Cloud_ResetItemsAndGoldExp() {
  PlayFabManager::me->cloud().call(
      calls::GetUserItems{}, *this,
      [this](const Json& answer) {
        if (answer.is_array() && !answer.empty()) goldExpCom->ResetHasGoldExp(answer[0]);
      },
      [](const std::string& reason) { log::warning("Items: " + reason); });
}

void LobbyManager::ShowHomeCamera() {
  camera_home->setActive(true);
}

void LobbyManager::HideHomeCamera() {
  camera_home->setActive(false);
}

}  // namespace game
