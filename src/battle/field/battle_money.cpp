/*
 * Keeps the player's accounts during a battle: gold, ore, population and collected items. Starting
 * values come from the tables and the geniuses. After that, each change goes through one method
 * that alters the sum and then updates whatever display is present. Amounts are given as positive
 * numbers, with a flag for the direction. Changes of the player's population also refresh the
 * heads in the selection bar, which depend on the room left.
 */
#include "battle/field/battle_money.h"

#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/tank_status.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/hud/ui_add_population.h"
#include "data/battle_layout.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/anim/animator.h"
#include "engine/base/numbers.h"
#include "engine/base/palette.h"
#include "rules/battle_economy.h"
#include "rules/general_rows.h"
#include "ui/audio_control.h"
#include "ui/item_cell.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

const Color BattleMoney::colorGold = Color::hex(palette::kGold);

namespace {

constexpr int kMoreGold = 14, kMoreKillGold = 50;  ///< rows of the genius table

/// Flashes what was earned or spent.
void flash(Label& change, bool minus, int amount) {
  change.text = (minus ? "-" : "+") + std::to_string(amount);
  change.object().get<Animator>()->setTrigger(minus ? "Minus" : "Add");
}

}  // namespace

// BattleBonuses::geniusDic has to be filled before this runs, since both rows are looked up in it.
void BattleMoney::AwkSetZhanShuDian() {
  const auto& geniuses = BattleBonuses::geniusDic;
  const auto& numbers = *Tables::me->dataMyM;
  _gold = startGold(numbers[kStartGold]._count, geniuses.at(kMoreGold));
  // A factor around 1: a genius value of 0.2 gives 1.2, and if the loop's number were 0.5, 0.6
  // would remain.
  _upGoldGet = 1 + geniuses.at(kMoreKillGold);
  if (RunState::battleMode == kEndlessLoop) _upGoldGet *= numbers[kLoopKillGold]._count;  // so many come
}

int BattleMoney::AwkSetPopMax() {
  return populationCap(LevelsState::me->levelMode, LevelsState::me->_difficult, GameManager::IsNewGame(),
                       (*Tables::me->dataMyM)[kStartPopulation]._count);
}

// Amounts below 1 do nothing, so a negative cost can't turn spending into income.
void BattleMoney::GoldChange(bool minus, int cost) {
  if (cost < 1 || Home::hasFallen()) return;  // the player reads what was left
  _gold += minus ? -cost : cost;
  // Counts income only, and GeniusSet measures its steps of 200 by it. Earning 120, spending 100
  // and earning 80 adds 100 to _gold but 200 here.
  if (!minus) _allGoldSave += cost;
  if (goldChangeText) flash(*goldChangeText, minus, cost);
  if (UI_AddPopulation::me) UI_AddPopulation::me->SetImageFill(_gold);
}

// A member of UIManager that only forwards, so that calls through the interface end in the same
// account.
void UIManager::GoldChange(bool minus, int _cost) {
  GameManager::gameManager->GoldChange(minus, _cost);
}

void BattleMoney::GetGold(int count, Vec2 screen) {
  AudioControl::me->GoGUIAudio("getCoins");
  TextBloodManager::me->TextAniScreen("+" + std::to_string(count), screen, colorGold);
  GoldChange(false, count);
}

void BattleMoney::OreChange(bool minus, int cost) {
  if (cost < 1) return;
  _oreMy += minus ? -cost : cost;
  if (oreChangeTex) flash(*oreChangeTex, minus, cost);
}

void BattleMoney::NowPopSet(bool add, int cost, bool toEBase) {
  // The opposing side's population is kept by TYModeManager; the heads show the player's units, so
  // they are refreshed only for the player.
  int& population = toEBase ? TYModeManager::me->_popNow : _popNow;
  population += add ? cost : -cost;
  if (!toEBase) ShowCanGoHeadLight();
}

void BattleMoney::MaxPopAdd(int add) {
  _popMax += add;
  if (UI_AddPopulation::me) UI_AddPopulation::me->MaxPopAni();
  ShowCanGoHeadLight();
}

void BattleMoney::ShowCanGoHeadLight() {
  const Ref<Object>& bar = GameManager::gameManager->selectTankPanel;
  // Each head gets the room that is left: with 17 of 20 taken, that is 3.
  for (const Ref<TankStatus>& head : bar->allBelow<TankStatus>())
    head->CheckShowCanUpLight(_popMax - _popNow);
}

// The total is kept even when there is no grid to show it. The icon is found by its name, so a
// second find of the same item raises the number on the icon already there.
void BattleMoney::SetGetededItem(int itemLine, int count) {
  int& total = dic_Xh_itemLine_Count[itemLine];
  total += count;
  if (!grid_xhGetedItems) return;
  const std::string name = "item_" + std::to_string(itemLine);
  if (!grid_xhGetedItems->child(name)) CreatOneItem(name);
  showItem(*grid_xhGetedItems->child(name), itemLine, total);
  redPoint_xhGeted->setActive(true);
}

void BattleMoney::CreatOneItem(const std::string& name) const {
  const Ref<Object> icon = world().copy(world().assets().objectTemplate("item_cell"), grid_xhGetedItems);
  // SetGetededItem looks the new icon up by this name right afterwards, so it must be set here.
  icon->setName(name);
  icon->find("tx_title")->setActive(false);
}

std::string BattleMoney::ToThousand(int value) {
  if (value < 10'000) return std::to_string(value);
  // Rounded to one decimal place: 12,345 becomes 12.3 with a K, 2,500,000 becomes 2.5 with an M,
  // and 9,999 is still written in full.
  if (value < 1'000'000) return LG::Number(roundTo(float(value) / 1e3f, 1)) + "K";
  return LG::Number(roundTo(float(value) / 1e6f, 1)) + "M";
}

}  // namespace game
