/*
 * Sells monsters and levels for ore, and new draws of monsters for gold. The store draws rows of
 * the enemy table and hands them to its monster heads, each of which shows its offer and handles
 * its own purchase. Heads of type Level raise the store's _storeLevel, from which monsterLevel()
 * derives the strength of the monsters bought afterwards. Ore and gold belong to the GameManager
 * and are read anew in each frame, so buttons and price colours follow them.
 */
#include "battle/hud/ui_monster_store.h"

#include <algorithm>
#include <utility>

#include "battle/field/game_manager.h"
#include "battle/field/ty_mode_manager.h"
#include "data/state/levels_state.h"
#include "data/tables.h"
#include "engine/base/palette.h"
#include "engine/ui/ui.h"
#include "rules/numbers/enemy_input.h"
#include "ui/box_parts.h"
#include "ui/lg.h"
#include "ui/ui_description.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_MonsterStoreHead) {
  FIELD(_type);
  FIELD(icon).optional();
  FIELD(tx_name);
  FIELD(tx_cost);
  FIELD(btn_buy);
}

BEHAVIOUR(UI_MonsterStore) {
  FIELD(gridMonsterHead);
  FIELD(storePannel);
  FIELD(btnStorePannle);
  FIELD(tx_refreshCount);
  FIELD(tx_refreshNeedGold);
  FIELD(tx_monsterLevel);
  FIELD(tx_storeOre);
  FIELD(tx_storeGold);
  FIELD(btn_refresh);
  ACTION(BtnOpenStore);
  ACTION(BtnCloseStore);
}

namespace {

constexpr int kOffers = 3;
constexpr int kRefreshes = 3, _refeshNeedGold = 400;
constexpr int kLevels = 5;  ///< gained at once
const Color kTooDear = Color::hex(palette::kWarning);

void toast(const std::string& term, int kind = kPlainToast) {
  UIManager::uiManager->CallPrompt(LG::St(term), kind);
}

}  // namespace

// ---- One offer

void UI_MonsterStoreHead::started() {
  // Kept before frame() paints over it, which needs the normal colour again once the price can be
  // paid.
  co_normal = tx_cost->color;
  btn_buy->onClick.add(*this, [this] { Buy(); });
  // An offer of levels never gets a RefreshMe, so its first price has to be shown here.
  showPrice();
}

void UI_MonsterStoreHead::showPrice() {
  tx_cost->text = "x" + std::to_string(_oreCost);
}

void UI_MonsterStoreHead::RefreshMe(int enemyID) {
  const EnemyDataClass& enemy = (*Tables::me->dataEnemyM)[enemyID];
  _enemyID = enemyID;
  _oreCost = enemy._costOre;
  icon->sprite = Lookups::GetMonsterSprite(enemy.icon);
  tx_name->text = LG::St(enemy.name);
  UI_Description& explains = *icon->object().get<UI_Description>();
  explains.des = LG::St(enemy.des);
  showPrice();
}

void UI_MonsterStoreHead::frame() {
  const bool canPay = GameManager::gameManager->_oreMy >= _oreCost;
  tx_cost->color = canPay ? co_normal : kTooDear;
  showReady(btn_buy, canPay, "button secondary");
}

void UI_MonsterStoreHead::Buy() {
  GameManager& battle = *GameManager::gameManager;
  // Checked again at the purchase itself, whatever the button shows, so the ore is taken only when
  // it suffices.
  if (battle._oreMy < _oreCost) return toast("L_nokuangs");
  battle.OreChange(true, _oreCost);
  UI_MonsterStore& store = *UI_MonsterStore::me;
  if (_type == Level) {
    // Uses the level before the raise, so the order of these two lines matters. At store level 10
    // a price of 10 grows by 60 to 70; the next purchase, at level 15, adds 80 and makes it 150.
    _oreCost += store._storeLevel * 4 + 20;
    store._storeLevel += kLevels;
    showPrice();
  } else {
    BattleFactory::CreatMonterToBase(_enemyID, true, int(EnemyInput::Mark::Bought), store.monsterLevel());
  }
  toast("L_store_buyok", kDoneToast);
}

// ---- The store

void UI_MonsterStore::created() {
  OnlyOne::created();
  // Both start equal, so their difference is always the number of levels bought in this battle.
  _storeLevel = firstLevel_ = LevelsState::me->_userLevel;
}

void UI_MonsterStore::started() {
  for (const auto& head : gridMonsterHead->allBelow<UI_MonsterStoreHead>()) {
    // Heads of type Level are left out, so that a new draw can't turn them into monsters.
    if (head->_type == UI_MonsterStoreHead::Monster) monsterHeads.push_back(head);
  }
  btn_refresh->onClick.add(*this, [this] { RefreshMonter(false); });
  tx_refreshNeedGold->text = std::to_string(_refeshNeedGold);
  tx_refreshCount->text = std::to_string(kRefreshes);
  RefreshMonter(true);
}

void UI_MonsterStore::frame() {
  const GameManager& battle = *GameManager::gameManager;
  tx_storeOre->text = std::to_string(battle._oreMy);
  tx_storeGold->text = std::to_string(battle._gold);
  showReady(btn_refresh, whyNotRefreshed().empty(), "button secondary");
  tx_refreshNeedGold->color = battle._gold < _refeshNeedGold ? kTooDear : Color::hex(palette::kGold);
  tx_monsterLevel->text = KeyStrings::ReplaceF1(LG::St("L_monsters_to"), std::to_string(monsterLevel()));
}

// Up to 16 rows can be drawn, 4 to 7, 16 to 22 and 26 to 30, ends included; rows that the table
// doesn't have are dropped.
std::vector<int> UI_MonsterStore::GetRandomMonsterList() {
  constexpr std::pair<int, int> kSold[] = {{4, 7}, {16, 22}, {26, 30}};
  std::vector<int> rows;
  for (const auto& [first, last] : kSold) {
    for (int row = first; row <= last; ++row) {
      if (row < Tables::me->dataEnemyM->Count()) rows.push_back(row);
    }
  }
  return KeyStrings::GetRandomInt(rows, kOffers);
}

std::string UI_MonsterStore::whyNotRefreshed() const {
  // Tested before the gold, so a player who has used up his draws is told so even when he is also
  // short of gold.
  if (_refeshCount >= kRefreshes) return "L_team_isshangxian";
  return GameManager::gameManager->_gold < _refeshNeedGold ? "L_nozsdian" : "";
}

void UI_MonsterStore::RefreshMonter(bool first) {
  if (!first) {
    GameManager& battle = *GameManager::gameManager;
    // Leaves before anything is counted or charged; a refused draw keeps the old offers.
    if (const std::string why = whyNotRefreshed(); !why.empty()) return toast(why);
    ++_refeshCount;
    battle.GoldChange(true, _refeshNeedGold);
    tx_refreshCount->text = std::to_string(kRefreshes - _refeshCount);
  }
  selectIDList = GetRandomMonsterList();
  // Stops at the shorter list: with fewer rows than heads, the remaining heads keep what they had.
  for (std::size_t i = 0; i < std::min(monsterHeads.size(), selectIDList.size()); ++i) {
    monsterHeads[i]->RefreshMe(selectIDList[i]);
  }
}

// Adds only the bought levels to the base: with a base of 12, a player of level 20 and two
// purchases it is 12 + 30 - 20 = 22.
int UI_MonsterStore::monsterLevel() const {
  return TYModeManager::StoreMonsterLevel() + _storeLevel - firstLevel_;
}

void UI_MonsterStore::BtnOpenStore() {
  world().ui().showsAnother(*btnStorePannle);  // it closes the store from now on
  if (storePannel->active()) return BtnCloseStore();
  UIManager::uiManager->ActiveTrue(storePannel);
}

void UI_MonsterStore::BtnCloseStore() {
  storePannel->setActive(false);
}

}  // namespace game
