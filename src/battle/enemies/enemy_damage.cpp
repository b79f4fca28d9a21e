// How an enemy is hurt, and how it leaves the field.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "engine/anim/tween.h"
#include "engine/base/random.h"
#include "engine/scene/pools.h"
#include "rules/battle_economy.h"
#include "rules/damage.h"

namespace game {

namespace {

constexpr float kLies = 2, kSinks = 2, kWaits = 4;  ///< seconds from its end to the pool
constexpr float kDepth = -2;

}  // namespace

void EnemyAI::SetDamage(float damage, float hitRate, const Ref<TankAI>& from) {
  if (!onField || !alive() || damage <= 0 || Dodge(hitRate)) return;
  _hp -= damage;
  if (!alive()) Dead(from);
}

bool EnemyAI::Dodge(float hitRate) {
  return dodgesHit(*this, hitRate, chance().whole(1, 100));
}

void EnemyAI::Dead(const Ref<TankAI>& killer) {
  GameManager& battle = *GameManager::gameManager;
  const int gold = killGold(GameManager::_upGoldGet, _waveGold, _giveGold);
  battle.GoldChange(false, gold);
  if (TextBloodManager::me && gold > 0) {
    TextBloodManager::me->TextAni("+" + std::to_string(gold), object().position(), Color::hex(0xFFE664));
  }
  leaveField();
  if (killer) {
    LookAtTarget(killer->object().position());
    if (!killer->fashiKiler) killer->ToTaunt();
  }
  animator->setTrigger("Dead");
}

void EnemyAI::DeadInHome() {
  leaveField();
  Home::me->SetDamage(1);
}

void EnemyAI::leaveField() {
  onField = false;
  --EnemyOpen::_enemyLife;
  GameManager::dic_enmInsID_routeID.erase(object().instanceId());
  StopMoveAndAtk();
  ResetGetPont();
  listTank.clear();
  object().get<BoxCollider>()->setEnabled(false);
  hideHpSlider();
  stopRoutines();
  start(DeadEndIE());
}

Routine EnemyAI::DeadEndIE() {
  co_await seconds(kLies);
  tweenLocalPosition(object(), object().localPosition() + Vec3(0, kDepth, 0), kSinks);
  co_await seconds(kWaits);
  world().pools().giveBack(object());
}

}  // namespace game
