// What projectiles do when they arrive.
#include <algorithm>

#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "data/save_manager.h"
#include "engine/base/random.h"
#include "engine/physics/physics.h"
#include "engine/scene/pools.h"

namespace game {

void BulletAI::Atk() {
  actionOver = true;
  if (atkID != Explosion) {
    SetDamage(*target_);
    return end();
  }
  const LayerMask hurt = layerBit(tankAI ? kEnemyLayer : kUnitLayer);
  for (const auto& body : world().physics().overlapSphere(object().position(), _boomRange, hurt)) {
    if (const Ref<Fighter> fighter = body ? body->object().get<Fighter>() : Ref<Fighter>())
      SetDamage(*fighter);
  }
  end();
}

void BulletAI::SetDamage(Fighter& hit) {
  const Ref<EnemyAI> enemy = hit.object().get<EnemyAI>();
  if (!enemy) {
    if (const Ref<TankAI> unit = hit.object().get<TankAI>()) {
      unit->SetDamage(_damageGo_normal, isHeal, _hitRate, bool(tankAI));
    }
    return;
  }
  const float special = std::max(_damageGo_dianCi, _damageGo_reNeng);
  const bool critical = isCritical(*enemy);
  const float before = enemy->_hp;
  enemy->SetDamage(_damageGo_normal * (critical ? _critDamageP : 1), _hitRate, tankAI);
  if (special > 0) {
    const float factor = critical ? std::max(_critDamageP * 0.5f, 1.05f) : 1;
    enemy->SetDamage(special * factor, _hitRate, tankAI);
  }
  if (TextBloodManager::me && !SaveManager::closeBtext) {
    TextBloodManager::me->BloodTextAni(before - enemy->_hp, critical, enemy->hpPosition->position());
  }
}

bool BulletAI::isCritical(const EnemyAI& enemy) {
  if (!tankAI) return false;
  const int points = int((_crit - enemy._defenCritP) * (1 + _upCritP) * 100);
  const bool critical = chance().whole(1, 100) + points + tankAI->_heapCritInt > 99;
  tankAI->_heapCritInt = critical ? 0 : tankAI->_heapCritInt + points;
  return critical;
}

void BulletAI::end() {
  if (hitEffect) {
    Pools& pools = world().pools();
    pools.giveBackAfter(pools.take("battlePool", hitEffect, object().position()), _hitLife);
  }
  object().destroyAfter(_trailLife);
}

}  // namespace game
