/*
 * Watches each frame for a victory or the fall of the base, then opens the fitting panel after a
 * short pause. A latch lets this happen once, and the outcome is carried into the delayed call, so
 * nothing during the pause can change it. A victory also saves the level, and its rewards are
 * filled in when no save is running any more.
 */
#include "battle/hud/battle_end.h"

#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "data/save_manager.h"
#include "rules/battle_result.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(BattleEnd) {
  FIELD(victoryPanel);
  FIELD(failurePannel);
  FIELD(stars);
  FIELD(iconGrid);
  FIELD(tx_victoryLevel);
  FIELD(tx_failureLevel);
  FIELD(tx_help);
}

namespace {

constexpr float kLastLook = 1.2f;  ///< seconds of real time at the field, before a panel covers it
const Color kMissed = Color::hex(0x3A4D66);

bool hasGroundUnit() {
  const SaveManager& save = *SaveManager::me;
  return std::ranges::any_of(save.inTeamList, [&](const std::string& hero) {
    return (*save.dataTankM)[save.dic_ChKey_TankLine.at(hero)].place == Place::Ground;
  });
}

}  // namespace

void BattleEnd::frame() {
  // Victory takes precedence: if the base falls in the very frame that is won, showVictory() still
  // runs.
  const bool isWon = GameManager::_victoryID == 1;
  if (isOver_ || (!isWon && !Home::hasFallen())) return;
  isOver_ = true;
  gameClock().setTimeScale(1);
  later(kLastLook, [this, isWon] { isWon ? showVictory() : showFailure(); });
}

void BattleEnd::showVictory() {
  SaveManager& save = *SaveManager::me;
  const int number = UIManager::StringToIntList(save._getLevelID).at(1);
  const int won = victoryStars(save.levelMode, save._difficult, number, Home::_hp, Home::_allhp);
  // Only the missed stars are touched. With two won out of three, index 2 is dimmed and the others
  // keep their tint.
  for (std::size_t i = 0; i < stars.size(); ++i) {
    if (int(i) >= won) stars[i]->tint = kMissed;
  }
  save.SaveLevelToData(save._getLevelID, won, save._waveXunHuan);
  start(showRewards());
  tx_victoryLevel->text = LG::St(save._getLevelData.name);
  UIManager::uiManager->SetChildOpenPannel(victoryPanel);
}

Routine BattleEnd::showRewards() {
  // The list of rewards is read after this wait, not before, because it comes with the answer to
  // the save.
  co_await until([] { return !SaveManager::saveLevelDataDoing; });
  const Ref<Object> cell = world().assets().objectTemplate("item_cell");
  for (const Json& reward : *SaveManager::me->serverBackLevelItemArr) {
    showItem(*world().copy(cell, iconGrid), wholeIn(reward, "item"), wholeIn(reward, "count"));
  }
}

void BattleEnd::showFailure() {
  const EnemyOpen& waves = *EnemyOpen::me;
  tx_failureLevel->text =
      LG::St("L_hud_wave") + " " + std::to_string(waves._waveNow) + " / " + std::to_string(waves._waveMax);
  tx_help->text = hasGroundUnit() ? "L_hud_help_grow" : "L_hud_help_ground";
  UIManager::uiManager->SetChildOpenPannel(failurePannel);
}

}  // namespace game
