/*
 * Combines an enemy's own speed and damage with the effects in force at the moment of the call,
 * and changes nothing in the enemy.
 */
#include "rules/enemy_in_force.h"

#include <algorithm>

namespace game {

float slowedTo(const EnemyNumbers& enemy) {
  if (enemy.isStopped()) return enemy._slowLeft;
  return enemy.slowInForce ? enemy.slowInForce->leftNow() : 1;
}

float speedOf(const EnemyNumbers& enemy) {
  constexpr float kDash = 2;             // times
  constexpr float kHeldByZone = 0.015f;  // world units a second
  if (enemy.castStart || enemy.rearsUp) return 0;
  const float speed = enemy._speed * (enemy.dashStart ? kDash : 1) * (1 + enemy._speedUp) * slowedTo(enemy);
  // A minimum, so that an enemy already slower than the hold isn't sped up by it.
  return enemy.notMoveStart ? std::min(speed, kHeldByZone) : speed;
}

float damageOf(const EnemyNumbers& enemy, ZhuDamage kind) {
  const float own = kind == ZhuDamage::WuLi ? enemy._damageWL : enemy._damageYS;
  const float gained = enemy._upDamage + enemy._frenzyDamage,
              lost = enemy._downDamage + enemy._haloDownDamage;
  // Gains of 0.5 and losses of 0.2 give 1.3 times; the floor keeps heavy losses from turning
  // damage negative.
  return own * std::max(1 + gained - lost, 0.f);
}

}  // namespace game
