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
#include "rules/damage.h"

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
    const float factor = critical ? critSpecialFactor(*this) : 1;
    enemy->SetDamage(special * factor, _hitRate, tankAI);
  }
  if (TextBloodManager::me && !SaveManager::closeBtext) {
    TextBloodManager::me->BloodTextAni(before - enemy->_hp, critical, enemy->hpPosition->position());
  }
}

bool BulletAI::isCritical(const EnemyAI& enemy) {
  if (!tankAI) return false;
  return isCrit(*this, *tankAI, enemy, enemy.hpShare(), chance().whole(1, 100));
}

void BulletAI::end() {
  if (hitEffect) {
    Pools& pools = world().pools();
    pools.giveBackAfter(pools.take("battlePool", hitEffect, object().position()), _hitLife);
  }
  object().destroyAfter(_trailLife);
}

}  // namespace game
