#include "battle/field/home.h"

#include "data/save_manager.h"

namespace game {

BEHAVIOUR(Home) {
  FIELD(tx_hp).optional();
}

namespace {

/// Nightmare and hard levels forgive less, story levels more.
float hitPointsFor(LevelMode mode, int difficulty) {
  if (mode == LevelMode::ChongTu) return 10;
  if (difficulty == 3) return 1;
  if (difficulty == 2) return 3;
  return mode == LevelMode::Normal && difficulty == 1 ? 10 : 5;
}

}  // namespace

void Home::created() {
  me = *this;
  _hp = _allhp = hitPointsFor(SaveManager::me->levelMode, SaveManager::me->_difficult);
  HpShow();
}

void Home::SetDamage(float damage) {
  _hp -= damage;
  HpShow();
  if (_hp <= 0) Failure();
}

void Home::Failure() {
  if (hasFallen()) return;
  _allhp = 0;
  SaveManager::gamePause = true;
}

void Home::HpShow() {
  if (tx_hp)
    tx_hp->text = std::to_string(int(_hp)) + "<color=#7ebfea><size=80%>/" + std::to_string(int(_allhp));
}

}  // namespace game
