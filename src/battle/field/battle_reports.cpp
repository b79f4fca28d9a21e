#include "battle/field/battle_reports.h"

#include "backend/client/questions.h"
#include "backend/play_fab_manager.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/dashboard.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "rules/challenge.h"
#include "rules/level_rewards.h"
#include "rules/levels.h"
#include "rules/missing_items.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kHighestTeam = 50;  ///< level; one above it counts as 1

/// The lower the team's level, the better.
void SaveToTGRank() {
  if (RosterState::me->_teamLevel < 1) return;
  int damage = 0;
  for (const std::string& hero : RosterState::me->inTeamList) {
    if (const int* const dealt = Dashboard::dicStatData_chKey_Damage.find(hero)) damage += *dealt;
  }
  PlayFabManager::me->SaveRank_TG(
      LevelsState::me->_getLevelID, damage,
      RosterState::me->_teamLevel > kHighestTeam ? 1 : RosterState::me->_teamLevel);
}

void enterMode() {
  PlayFabManager& backend = *PlayFabManager::me;
  if (LevelsState::me->levelMode == LevelMode::XunHuan)
    backend.SaveRank_XH(LevelsState::me->_getLevelID, LevelsState::me->_waveXunHuan);
  if (LevelsState::me->levelMode == LevelMode::Season) backend.SaveRank_Season(LevelsState::me->_getLevelID);
  if (LevelsState::me->levelMode == LevelMode::ChongTu) backend.SaveRank_ChongTu("true");
}

/// Midnight may have closed the harbour of the weekly challenge meanwhile.
bool isStillOpen() {
  const int row = levelNumber(LevelsState::me->_getLevelID) - kChallenge.first;
  return LevelsState::me->levelMode != LevelMode::Challenge || isHarbourOpen(row, gameClock().utcNow());
}

/// Of the Endless Tide: the last one is told, and the next isn't paid yet.
bool isBetweenRounds() {
  return LevelsState::me->levelMode == LevelMode::XunHuan && !isBattleOpen();
}

}  // namespace

void reportVictory(int stars) {
  if (isBetweenRounds()) return;  // there was no stamina for another one
  PlayFabManager::me->SaveLevelToData(LevelsState::me->_getLevelID, stars, LevelsState::me->_waveXunHuan);
  SaveToTGRank();  // the boards take only battles that the service knows to be won
  enterMode();
}

void reportLayer() {
  enterMode();  // the next one may count anew, or be given up
  PlayFabManager::me->SaveLevelToData(LevelsState::me->_getLevelID, 0, LevelsState::me->_waveXunHuan);
}

void reportDefeat() {
  const EnemyOpen& waves = *EnemyOpen::me;
  PlayFabManager& backend = *PlayFabManager::me;
  if (!isBetweenRounds())
    backend.SaveToServer_Failure(LevelsState::me->levelMode, LevelsState::me->_getLevelID, waves._waveOver,
                                 waves._waveMax);
  if (LevelsState::me->levelMode == LevelMode::XunHuan)
    backend.SaveRank_XH(LevelsState::me->_getLevelID, LevelsState::me->_waveXunHuan);
}

void reportLostClash() {
  PlayFabManager::me->SaveRank_ChongTu("false");
}

bool isBattleOpen() {
  return PlayFabManager::me->battleID != 0;
}

void enterAgain(const Ref<Entity>& owner, std::function<void()> entered, std::function<void()> refused) {
  if (!canEnterAgain()) {  // asked all the same, the service would have the player sign in again
    tellWhatIsMissing();
    if (refused) refused();
    return;
  }
  const int number = levelNumber(LevelsState::me->_getLevelID);
  PlayFabManager::me->CheckTickets(
      LevelsState::me->levelMode, LevelsState::me->_difficult,
      LevelsState::me->levelMode == LevelMode::JinJi ? number - kInvasion.first : number, owner,
      std::move(entered), std::move(refused));
}

bool canEnterAgain() {
  return isStillOpen() &&
         LevelsState::me->canPayFor(LevelsState::me->levelMode, LevelsState::me->_getLevelData);
}

void tellWhatIsMissing() {
  if (!isStillOpen()) return showRefusal("L_notopentoday");
  const EntryCost cost = entryCost(LevelsState::me->levelMode, LevelsState::me->_getLevelData);
  UIManager::uiManager->CallPrompt(LG::St(missingItemTerm(cost.item)), kPlainToast);
}

}  // namespace game
