#include "battle/field/game_manager.h"

#include "battle/field/home.h"
#include "data/save_manager.h"
#include "rules/battle_economy.h"
#include "rules/unit_sources.h"

namespace game {

Ref<GameManager> GameManager::gameManager;
int GameManager::_victoryID = 0;
OrderedMap<std::string, Ref<Object>> GameManager::dic_effectPool, GameManager::dic_bulletPool,
    GameManager::dic_enemyPool;

BEHAVIOUR(GameManager) {
  FIELD(mainCamera).optional();
  FIELD(goldText).optional();
  FIELD(hpSlider).optional();
  FIELD(hpSlider_My).optional();
  FIELD(bloodBox).optional();
}

namespace {

// Rows of the general constants
constexpr int kStartGold = 0, kStartPopulation = 1;
// Rows of the genius table
constexpr int kMoreGold = 14, kMoreKillGold = 50;

}  // namespace

void GameManager::created() {
  gameManager = *this;
  if (!mainCamera) mainCamera = Camera::main();
  _victoryID = 0;
  _receviedStarDrag = None;
  b_chongTuStartBattle = false;
  SaveManager::gamePause = false;
  dic_enmInsID_routeID.clear();
}

void GameManager::started() {
  const SaveManager& save = *SaveManager::me;
  geniusDic = geniusValues(save.list_AddedGeniusLine, *save.dataGeniusM);
  dic_foreverAtt_Float = save.dic_handBookAtt_Float;
  _gold = startGold((*save.dataMyM)[kStartGold]._count, geniusDic.at(kMoreGold));
  _upGoldGet = 1 + geniusDic.at(kMoreKillGold);
  _popMax = startPopulation();
  _saveTimeScale = _setTimeScale;
  gameClock().setTimeScale(_setTimeScale);
}

int GameManager::startPopulation() const {
  const SaveManager& save = *SaveManager::me;
  const std::string& level = save._getLevelID;
  const bool isFirst = level == "1|0" || level == "1|1" || level == "1|2" || level == "1|3";
  return populationCap(save.levelMode, save._difficult, isFirst, (*save.dataMyM)[kStartPopulation]._count);
}

void GameManager::frame() {
  if (goldText) goldText->text = std::to_string(_gold);
}

void GameManager::GoldChange(bool minus, int amount) {
  if (amount < 1) return;
  _gold += minus ? -amount : amount;
  if (!minus) _allGoldSave += amount;
}

void GameManager::NowPopSet(bool add, int amount) {
  _popNow += add ? amount : -amount;
}

void GameManager::VictorySet() {
  if (_victoryID > 0 || Home::hasFallen()) return;
  _victoryID = 1;
  gameClock().setTimeScale(1);
  SaveManager::gamePause = true;
}

}  // namespace game
