/*
 * Gives the player's base its hit points by level mode and difficulty, then takes each hit off
 * them. A hit that leaves none goes straight to `Failure`; any other may raise the warning and
 * call a helper.
 */
#include "battle/field/home.h"

#include "battle/field/game_manager.h"
#include "battle/hud/text_blood_manager.h"
#include "data/state/levels_state.h"
#include "rules/battle_result.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(Home) {}

namespace {

constexpr float kWarning = 3;  ///< seconds
const Color kDanger = Color::hex(0xF0AAC3), kLost = Color::hex(0xFF7A5C);

}  // namespace

void Home::created() {
  OnlyOne::created();
  // The flag is static and outlives the object, so each new base clears it.
  hasFallen_ = false;
  _hp = _allhp = float(baseHitPoints(LevelsState::me->levelMode, LevelsState::me->_difficult));
}

void Home::SetDamage(float damage) {
  _hp -= damage;
  if (TextBloodManager::me) {
    constexpr Vec3 kCrystal{0, 4.6f, 0};
    TextBloodManager::me->TextAni("<size=150%>-" + std::to_string(int(damage)),
                                  object().position() + kCrystal, kLost, "CritAction", 1);
  }
  if (_hp <= 0) return Failure();
  GameManager& battle = *GameManager::gameManager;
  if (isBaseInDanger(_hp, _allhp)) battle.CallWarning(LG::St("L_b_tipweixian"), kDanger, kWarning, 0);
  battle.NewGameCreatHelpTank();
}

}  // namespace game
