#include "battle/field/home_ebase.h"

#include "battle/field/game_manager.h"

namespace game {

BEHAVIOUR(Home_EBase) {}

void Home_EBase::created() {
  me = *this;
  _hp = _allhp = 10;
}

void Home_EBase::SetDamage(float damage) {
  _hp -= damage;
  // The opponent's panel shows it here, and the view goes back to the player's base before the end.
  if (_hp <= 0) GameManager::gameManager->VictorySet();
}

}  // namespace game
