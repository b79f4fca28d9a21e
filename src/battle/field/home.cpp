#include "battle/field/home.h"

#include "data/save_manager.h"
#include "rules/battle_result.h"

namespace game {

BEHAVIOUR(Home) {
  FIELD(tx_hp).optional();
}

void Home::created() {
  me = *this;
  _hp = _allhp = float(baseHitPoints(SaveManager::me->levelMode, SaveManager::me->_difficult));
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
