// Whom projectiles hit when they arrive: one, all around, or one after the other.
#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/around.h"
#include "battle/enemies/bullet_ai.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "engine/scene/pools.h"
#include "rules/shots.h"
#include "ui/lookups.h"

namespace game {

namespace {

constexpr std::size_t kJumps = 2;
constexpr float kFarthestJump = 13, kJumpStep = 2;  ///< nearer enemies come first, by rings of this width
constexpr float kJumpSpeed = 1.6f, kJumpHits = 1.5f;
constexpr float kLongestJumps = 5;  ///< seconds

}  // namespace

// An explosion goes to Boom(); otherwise the target is struck as an enemy, or as a unit when it
// has no EnemyAI. After an enemy is hit, either PingPongAtk() takes over the object and destroys
// it once the jumps are done, or end() cleans up.
void BulletAI::Atk() {
  actionOver = true;
  if (huntHalo) HunterDamage(*this, saveDir);
  if (atkID == Explosion) return Boom();
  const Ref<EnemyAI> enemy = target->object().get<EnemyAI>();
  if (!enemy) {
    hitUnit(*target->object().get<TankAI>());
    return end();
  }
  hitEnemy(*enemy);
  (pingpongTrue || atkID == Bounce) && tankAI ? void(start(PingPongAtk(enemy))) : end();
}

// Debuffs go before damage because SetDeBuff() skips an enemy that is off the field: a killing hit
// applied first would leave it none.
void BulletAI::hitEnemy(EnemyAI& enemy) {
  if (!enemy.onField) return;  // the first ones of an explosion took it along
  if (in_triggerID > 0) enemy.CreatEffect(re_debuffObject, re_debuffLife, enemy.object());
  SetDeBuff(enemy);
  SetDamage(enemy);
}

// Between units, SetBuff() runs before the split, so heals and damaging shots carry their gifts
// too. isHeal is tested before typeID and wins over it.
void BulletAI::hitUnit(TankAI& unit) {
  if (frmEnemy) return unit.SetDamage(_damageGo_normal, false, _hitRate, false);
  if (!tankAI) return;  // gifts of the fallen don't arrive
  SetBuff(unit);
  if (isHeal) return SetHealing(unit);
  const bool onlyEffect = typeID == 1 || typeID == 3 || typeID == 4;
  if (!onlyEffect) return unit.SetDamage(_damageGo_normal, false, _hitRate, true);
  unit.CreatEffect(re_debuffObject, re_debuffLife, unit.object());
}

void BulletAI::Boom() {
  const Vec3 here = object().position();
  if (frmEnemy) {
    for (const Ref<TankAI>& unit : unitsAround(here, _boomRange)) hitUnit(*unit);
    return end();
  }
  const std::vector<Ref<EnemyAI>> hit = enemiesAround(here, _boomRange);
  for (const Ref<EnemyAI>& enemy : hit) hitEnemy(*enemy);
  if (!tankAI) return end();
  const std::vector<Ref<Fighter>> all(hit.begin(), hit.end());
  tankAI->happened(Moment::TargetsKnown, {.targets = &all, .amount = _allDamage});
  tankAI->happened(Moment::HitsCounted, {.count = int(all.size()), .skill = in_triggerID});
  const bool jumpsOn = pingpongTrue && !hit.empty();
  // Must be set before end(), which hands _trailLife on, because the jumps started below still
  // move this object.
  if (jumpsOn) _trailLife = kLongestJumps;
  moveID == Sticky ? BaoPoEffect() : end();
  if (jumpsOn) start(PingPongAtk(hit.front()));
}

std::vector<Ref<EnemyAI>> BulletAI::CatapultMove(const Ref<EnemyAI>& from) const {
  std::vector<Ref<EnemyAI>> next;
  // The radii are 1, 3, 5 and so on up to 13, so an enemy 4 away is first found at radius 5.
  // Larger circles find the nearer ones again, hence the test for duplicates.
  for (float radius = 1; radius <= kFarthestJump; radius += kJumpStep) {
    for (const Ref<EnemyAI>& enemy : enemiesAround(object().position(), radius)) {
      if (enemy != from && !std::ranges::count(next, enemy)) next.push_back(enemy);
    }
  }
  return next;
}

// Takes `first` by value because the routine runs on over many steps, when the list in Boom() is
// already gone. Both callers have checked tankAI before they start it.
Routine BulletAI::PingPongAtk(Ref<EnemyAI> first) {
  std::vector<Ref<EnemyAI>> next = CatapultMove(first);
  // Counted before the list is cut: with six enemies in reach, 6 is reported but at most two are
  // jumped at.
  tankAI->happened(Moment::HitsCounted, {.count = int(next.size()), .skill = in_triggerID});
  next.resize(std::min(next.size(), kJumps));
  const std::string effect = pingpongNoDown ? "EF_hit_tansheLl" : "EF_hit_tanshe";
  first->CreatEffect(effect, 0.5f, object().position());

  float damage = _allDamage;
  std::vector<Ref<Fighter>> hit{first};
  for (const Ref<EnemyAI>& enemy : next) {
    while (enemy && enemy->onField) {
      const Vec3 way = enemy->hitPosition->position() - object().position();
      const float distance = glm::length(way);
      if (distance < kJumpHits) break;
      object().lookAt(enemy->hitPosition->position());
      const float speed = pingpongSpeed * kJumpSpeed * (1 + buff_Bullet_SpeedUp);
      // The share is capped at 1 so that a long step can't overshoot. At speed 24, a step of 0.05
      // s and distance 6, it moves 1.2, a fifth of the way.
      object().setPosition(object().position() + way * std::min(speed * gameClock().delta() / distance, 1.f));
      co_await nextStep();
    }
    // A target lost on the way ends the whole chain; the next one is not tried.
    if (!enemy || !enemy->onField) break;
    // The change adds up from jump to jump: with -0.5, a damage of 100 becomes 50, then 25, but
    // not less than 1.
    if (!pingpongNoDown) damage = std::max(damage * (1 + buff_pingpong_float), 1.f);
    enemy->SetDamage(damage, 1, {});
    SetDeBuff(*enemy);
    enemy->CreatEffect(effect, 0.5f, object().position());
    hit.push_back(enemy);
  }
  if (tankAI) tankAI->happened(Moment::TargetsKnown, {.targets = &hit, .amount = _allDamage});
  object().destroy();
}

void BulletAI::BaoPoEffect() {
  hitEffect = Lookups::GetBattleEffectPrefab("EF_hit_baopo");
  _hitLife = 1;
  end();
}

// With a living unit, the unit does the cleanup. Without one, the hit effect returns to its pool
// after _hitLife, and the object itself goes after _trailLife.
void BulletAI::end() {
  if (tankAI) {
    return tankAI->DestroyBullet(in_triggerID, hitEffect, object().position(), *this, _trailLife);
  }
  if (hitEffect) {
    Pools& pools = world().pools();
    pools.giveBackAfter(pools.take("battlePool", hitEffect, object().position()), _hitLife);
  }
  object().destroyAfter(_trailLife);
}

}  // namespace game
