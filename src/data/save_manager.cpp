#include "data/save_manager.h"

namespace game {

Ref<SaveManager> SaveManager::me;

int SaveManager::battleMode = 0;
bool SaveManager::gamePause = false;
bool SaveManager::ty_withList = false;
TuYangEnemysDataClass SaveManager::ty_tuyangData;
int SaveManager::stepFailAndRestart = 0;
bool SaveManager::saveLevelDataDoing = false;
bool SaveManager::b_canRefeshChongTu = false;

std::string SaveManager::lobbyRoleKey;
bool SaveManager::closeBtext = false;
bool SaveManager::b_autoAlterChoice = false;
bool SaveManager::b_buyHeroNotShowDetail = false;
bool SaveManager::audioStop = false;
bool SaveManager::b_fpsIsLow = false;
bool SaveManager::itsNewGame = false;

BEHAVIOUR(SaveManager) {}

void SaveManager::created() {
  me = *this;
}

}  // namespace game
