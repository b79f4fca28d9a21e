#include "lobby/lobby_manager.h"

#include "features/not_there_yet.h"

namespace game {

Ref<LobbyManager> LobbyManager::me;

BEHAVIOUR(LobbyManager) {
  FIELD(runePannel).optional();
  FIELD(callWeaponPannel).optional();
  FIELD(m_tipsImage).optional();
  FIELD(camera_home);
}

void LobbyManager::created() {
  me = *this;
}

void LobbyManager::LocalResetGoldExpShow() {
  notThereYet("LobbyManager::LocalResetGoldExpShow");
}

void LobbyManager::LocalResetItemsShow(int, bool) {
  notThereYet("LobbyManager::LocalResetItemsShow");
}

void LobbyManager::Cloud_ResetItemsAndGoldExp() {
  notThereYet("LobbyManager::Cloud_ResetItemsAndGoldExp");
}

void LobbyManager::ShowHomeCamera() {
  camera_home->setActive(true);
}

void LobbyManager::HideHomeCamera() {
  camera_home->setActive(false);
}

}  // namespace game
