// Which monsters the opponent buys.
#include "battle/enemies/enemy_open.h"
#include "battle/field/battle_factory.h"
#include "battle/field/ty_mode_manager.h"
#include "data/tables.h"
#include "engine/base/random.h"

namespace game {

namespace {

/// How somebody buys: from which wave on, how many at once at most, and whom. `taste` prefers the first or
/// the last monster on offer.
struct Style {
  int wave, purchases, taste;
};
constexpr Style kStyles[] = {{3, 10, 0}, {7, 15, -30}, {9, 20, 30}};

constexpr float kPatience = 0.2f;     ///< added to the chance whenever it didn't buy
constexpr float kAfterwards = 0.45f;  ///< the chance after it did

}  // namespace

void TYModeManager::BuyMonster() {
  if (EnemyOpen::me->_waveNow >= kStyles[_style].wave) CheckAndCreatBuyMonster();
}

void TYModeManager::CheckAndCreatBuyMonster() {
  if (chance().unit() >= _buyPer) {
    _buyPer += kPatience;
    return;
  }
  for (int i = 0; i < kStyles[_style].purchases; ++i) {
    const int enemy = BuyWho();
    const int price = (*Tables::me->dataEnemyM)[enemy]._costOre;
    if (price > _ore) continue;
    OreChange(true, price);
    BattleFactory::CreatMonterToBase(enemy, false, int(EnemyInput::Mark::Bought), StoreMonsterLevel());
  }
  _buyPer = kAfterwards;
}

int TYModeManager::BuyWho() const {
  const int draw = chance().whole(0, 100) + kStyles[_style].taste;
  return storeMonterIDList.at(draw <= 32 ? 0 : draw <= 65 ? 1 : 2);
}

}  // namespace game
