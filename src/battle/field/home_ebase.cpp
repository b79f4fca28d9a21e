/*
 * Takes hits off the opposing base's ten hit points and plays each on the head panel, which must
 * exist by then. The hit that leaves none sets the victory.
 */
#include "battle/field/home_ebase.h"

#include "battle/field/game_manager.h"
#include "battle/field/ty_mode_manager.h"
#include "battle/hud/ty_mode_ch_head.h"

namespace game {

BEHAVIOUR(Home_EBase) {}

void Home_EBase::created() {
  OnlyOne::created();
  _hp = _allhp = 10;
}

void Home_EBase::SetDamage(float damage) {
  _hp -= damage;
  TYMode_chHead& panel = *TYModeManager::me->ty_chHeadPannel->get<TYMode_chHead>();
  panel.MeHitAni();
  if (_hp > 0) return;
  panel.GoToMyBase();
  GameManager::gameManager->VictorySet();
}

}  // namespace game
