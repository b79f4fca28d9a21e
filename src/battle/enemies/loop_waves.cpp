// How one layer of the endless loop follows the other.
#include <algorithm>
#include <utility>

#include "backend/play_fab_manager.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/battle_reports.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/level_start.h"
#include "battle/field/supply_home.h"
#include "data/battle_layout.h"
#include "data/save_manager.h"
#include "engine/base/value_in.h"
#include "rules/item_rows.h"
#include "rules/levels.h"
#include "rules/loop_layers.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

namespace {

constexpr int kWavesOfLayer = 10;
// Rows count from 0, so this is the fifth wave.
constexpr int kPaidRow = 4;                           ///< the wave with which a layer is paid
constexpr int kRepair = 20;                           ///< points of the supply base
constexpr int kRepairMore = 7, kRepairEachWave = 27;  ///< rows of the genius table

// The inverse of the level ID that XH_NextWaveDataSet builds from kLoop.first and the layer.
int layerNow() {
  return levelNumber(SaveManager::me->_getLevelID) - kLoop.first;
}
// Whoever replays a layer stays on it, and so pays its price again.
int layerAfterThis() {
  return layerNow() + (SaveManager::me->b_xhReBattle ? 0 : 1);
}
bool canPayNextLayer() {
  // The price is that of the layer to come; having exactly as much is enough.
  const SaveManager& save = *SaveManager::me;
  const int price = loopLevel(*save.dataLevelXunHuanM, layerAfterThis())._ticketNeed;
  return valueIn(save.dic_HaveItems, kStamina) >= price;
}

}  // namespace

// Layer 3 begins with the counter at 30, from which WaveAdd goes on.
void EnemyOpen::XunHuanGetWave() {
  if (SaveManager::battleMode == kEndlessLoop) SaveManager::me->_waveXunHuan = kWavesOfLayer * layerNow();
}

// The row is tested first, so earlier waves leave the flag alone. Taking it back makes a layer
// cost one ticket, until XH_NextWaveDataSet sets it again.
void EnemyOpen::UseXunHuanModeTickets(int row) {
  if (row != kPaidRow || !std::exchange(b_xunhuanNeedUseTicket, false)) return;
  // Runs beside the waves, which need not wait for the service.
  start([this]() -> Routine {
    // The service lets nobody in before it has the result of the layer below.
    co_await until([] { return !PlayFabManager::me->saveLevelDataDoing(); });
    PlayFabManager::me->CheckTickets(LevelMode::XunHuan, 1, _xh_nowLine, *this, [] {});
  });
}

void EnemyOpen::repairEachWave() {
  if (SupplyHome::me && GameManager::geniusDic.at(kRepairEachWave) > 0) SupplyHome::me->SetDamage(1, true);
}

// Reports the layer, repairs the supply base and pauses before it looks at the stamina. Without
// enough for the next layer the battle ends as a victory.
Routine EnemyOpen::nextLayer() {
  const auto warn = [](const std::string& text, const Color& color, int movement) {
    GameManager::gameManager->CallWarning(text, color, 3, movement);
  };
  XH_GetNowWaveItems();
  co_await battleSeconds(1);
  // A genius value of 0.5 makes 30 points out of 20.
  const int repair = int((1 + GameManager::geniusDic.at(kRepairMore)) * kRepair);
  warn(KeyStrings::ReplaceF1(LG::St("L_b_yunsxiufuf1"), std::to_string(repair)), color_fix, 1);
  if (SupplyHome::me) SupplyHome::me->SetDamage(repair, true);
  co_await battleSeconds(10);
  if (canPayNextLayer()) {
    warn(LG::St("L_b_yidabolx"), color_warning, 0);
    // False when the battle was decided or the base fell during the pauses above; nothing is set
    // up again then.
    if (XH_NextWaveDataSet()) AwakeReSet();
  } else {
    warn(LG::St("L_loop_notili"), color_warning, 0);
    co_await battleSeconds(3);
    Victory();
  }
}

void EnemyOpen::XH_GetNowWaveItems() {
  reportLayer();
}

bool EnemyOpen::XH_NextWaveDataSet() {
  if (GameManager::_victoryID > 0 || Home::hasFallen()) return false;
  SaveManager& save = *SaveManager::me;
  // Worked out before chooseLevel, since layerNow depends on the chosen level.
  const int layer = layerAfterThis();
  const LevelDataClass level = loopLevel(*save.dataLevelXunHuanM, layer);
  b_xunhuanNeedUseTicket = true;
  _xh_needTili = level._ticketNeed;
  _xh_nowLine = layer;
  // A replay keeps its level and the saved progress, but the ticket is due again.
  if (save.b_xhReBattle) return true;
  // Going on from a lower layer does not take progress back: with 8 reached, moving to 5 leaves 8.
  save._xunhuanNextLayer = std::max(save._xunhuanNextLayer, layer);
  chooseLevel(level, "1|" + std::to_string(kLoop.first + layer), LevelMode::XunHuan, layer);
  return true;
}

}  // namespace game
