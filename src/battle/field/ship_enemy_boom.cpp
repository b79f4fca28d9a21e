/*
 * Fires volleys at random points of the map. physicsStep counts the time between volleys, Boom
 * picks the points, and each shell then runs as its own FireBoom routine: warning, flight, blast
 * and damage. Several of them can be under way at once, so they share no state but the settings of
 * the ship. A paused battle stops the count, and a shell waits for its end before each tick and
 * before it strikes.
 */
#include "battle/field/ship_enemy_boom.h"

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/enemies/enemy_open.h"
#include "battle/units/tank_ai.h"
#include "data/state/run_state.h"
#include "engine/anim/tween.h"
#include "engine/base/random.h"

namespace game {

BEHAVIOUR(Ship_EnemyBoom) {
  FIELD(points);
  FIELD(ship);
  FIELD(ef_tipCach);
  FIELD(shell);
  FIELD(ef_boomCach);
}

namespace {

constexpr float _maxTime = 60, kLatest = 2;  ///< seconds from volley to volley, and at most until a warning
constexpr float kCountdown = 7.5f, kFlight = 0.8f, kBlastShown = 4.5f;  ///< seconds
constexpr float kTick = 0.5f;                                           ///< seconds
constexpr float kRadius = 5;
constexpr float kOverCells = 0.44f;

// Damage: points, and a share of all hit points
constexpr float kToEnemies = 300, kToUnits = 200;
// A unit with 1000 hit points loses 200 + 100 = 300 on the ground and 200 + 450 = 650 on a
// platform.
constexpr float kShare = 0.1f, kShareOnPlatforms = 0.45f;

bool goesOn() {
  return !RunState::gamePause;
}

}  // namespace

int Ship_EnemyBoom::BoomCount() {
  if (!EnemyOpen::me) return 0;
  const int wave = EnemyOpen::me->_waveNow;
  // Waves 0 and 1 get no shell, 2 and 3 one, 4 and 5 two, later ones three.
  return wave <= 1 ? 0 : wave <= 3 ? 1 : wave <= 5 ? 2 : 3;
}

void Ship_EnemyBoom::physicsStep() {
  if (!goesOn()) return;
  _time += gameClock().delta();
  if (_time <= _maxTime) return;
  // Starts again even if the volley has no shells, so the next one is a full minute away.
  _time = 0;
  Boom(BoomCount());
}

void Ship_EnemyBoom::Boom(int count) {
  // Points are taken out of a copy, so no two shells of a volley share one, and a count above
  // their number ends with the last point.
  std::vector<Ref<Object>> left = points;
  for (; count > 0 && !left.empty(); --count) {
    const auto chosen = left.begin() + chance().whole(0, int(left.size()));
    start(FireBoom((*chosen)->position()));
    left.erase(chosen);
  }
}

// The point comes by value, because the routine goes on long after its caller has returned.
Routine Ship_EnemyBoom::FireBoom(Vec3 point) {
  point.y = kOverCells;
  co_await seconds(chance().between(0, kLatest));
  const Ref<Object> warning = world().copy(ef_tipCach, point);
  const Ref<Object> ball = world().copy(shell, ship->position());
  ball->setActive(false);
  for (float left = kCountdown; left > 0; left -= kTick) {
    co_await until(goesOn);
    warnUnits(point);
    if (left <= kFlight + kTick && !ball->active()) {
      // After 13 ticks, 6.5 seconds, left is 1.0 and for the first time not above 1.3. The rest of
      // 0.2 is waited out and the flight takes 0.8, so the shell lands at 7.5.
      co_await seconds(left - kFlight);
      ball->setActive(true);
      tweenPosition(*ball, point, kFlight, Ease::In);
      co_await seconds(kFlight);
      break;
    }
    co_await seconds(kTick);
  }
  co_await until(goesOn);
  warning->destroy();
  ball->destroy();
  const Ref<Object> blast = world().copy(ef_boomCach, point);
  RangeHit(point);
  co_await seconds(kBlastShown);
  blast->destroy();
}

void Ship_EnemyBoom::warnUnits(const Vec3& point) {
  // Lasts one tick and is renewed by the next, so a unit that leaves the circle soon loses the
  // mark.
  for (const Ref<TankAI>& unit : unitsAround(point, kRadius))
    unit->CreatEffect("EF_sys_danger", kTick, unit->hpPosition);
}

void Ship_EnemyBoom::RangeHit(const Vec3& point) {
  for (const Ref<EnemyAI>& enemy : enemiesAround(point, kRadius)) {
    enemy->SetDamage(kToEnemies + kShare * enemy->_allhp, 1, {});
  }
  for (const Ref<TankAI>& unit : unitsAround(point, kRadius)) {
    if (!unit) continue;  // gone with another one
    const float share = unit->PlaceInGround() ? kShare : kShareOnPlatforms;
    unit->SetDamage(kToUnits + share * unit->_allhp, false, 0, false);
  }
}

}  // namespace game
