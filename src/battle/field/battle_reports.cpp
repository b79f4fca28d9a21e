#include "battle/field/battle_reports.h"

#include "backend/play_fab_manager.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/dashboard.h"
#include "data/save_manager.h"
#include "rules/levels.h"

namespace game {

namespace {

constexpr int kHighestTeam = 50;  ///< level; one above it counts as 1

/// The lower the team's level, the better.
void enterClear() {
  const SaveManager& save = *SaveManager::me;
  if (save._teamLevel < 1) return;
  int damage = 0;
  for (const std::string& hero : save.inTeamList) {
    if (const int* const dealt = Dashboard::dicStatData_chKey_Damage.find(hero)) damage += *dealt;
  }
  PlayFabManager::me->SaveRank_TG(save._getLevelID, damage,
                                  save._teamLevel > kHighestTeam ? 1 : save._teamLevel);
}

void enterMode() {
  const SaveManager& save = *SaveManager::me;
  PlayFabManager& backend = *PlayFabManager::me;
  if (save.levelMode == LevelMode::XunHuan) backend.SaveRank_XH(save._getLevelID, save._waveXunHuan);
  if (save.levelMode == LevelMode::Season) backend.SaveRank_Season(save._getLevelID);
  if (save.levelMode == LevelMode::ChongTu) backend.SaveRank_ChongTu("true");
}

}  // namespace

void reportVictory(int stars) {
  const SaveManager& save = *SaveManager::me;
  if (!PlayFabManager::me->anonymousMode) {
    enterClear();
    enterMode();
  }
  PlayFabManager::me->SaveLevelToData(save._getLevelID, stars, save._waveXunHuan);
}

void reportDefeat() {
  const SaveManager& save = *SaveManager::me;
  const EnemyOpen& waves = *EnemyOpen::me;
  PlayFabManager& backend = *PlayFabManager::me;
  backend.SaveToServer_Failure(save.levelMode, save._getLevelID, waves._waveOver, waves._waveMax);
  if (save.levelMode == LevelMode::XunHuan) backend.SaveRank_XH(save._lastGetLevelID, save._waveXunHuan);
}

void reportLostClash() {
  PlayFabManager::me->SaveRank_ChongTu("false");
}

bool isBattleOpen() {
  return PlayFabManager::me->battleID != 0;
}

void enterAgain(const Ref<Entity>& owner, std::function<void()> entered) {
  const SaveManager& save = *SaveManager::me;
  const int number = levelNumber(save._getLevelID);
  PlayFabManager::me->CheckTickets(save.levelMode, save._difficult,
                                   save.levelMode == LevelMode::JinJi ? number - kInvasion.first : number,
                                   owner, std::move(entered));
}

}  // namespace game
