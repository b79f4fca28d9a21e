// What hurts an enemy after the hit that brought it.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/hit_numbers.h"
#include "rules/damage.h"

namespace game {

namespace {

constexpr int kMostLayers = 5;

/// A further wound of a kind that may last already: it takes the place of a weaker one, or adds a layer.
/// `damage` is its own, `tick` that of all layers. Returns false when it changes nothing.
bool deepen(int& layers, float& tick, RoutineHandle& running, float damage, int most, bool addsLayer) {
  const bool lasts = running.running();
  if (lasts && !addsLayer && damage <= tick) return false;
  layers = lasts && addsLayer ? std::min(layers + 1, std::max(layers, most)) : 1;
  tick = damage * float(layers);
  running.stop();
  return true;
}

/// What armour and `resistance` leave of damage that follows the enemy's own hit points.
float throughArmour(float damage, float defence, float resistance) {
  return std::max(GetCutHuJiaDmg(damage, defence) * (1 - resistance), 1.f);
}

}  // namespace

Routine EnemyAI::suffer(float damage, float duration, void (EnemyAI::*end)()) {
  for (int times = int(duration); times > 0; --times) {
    co_await seconds(1);
    SetDamage(damage, kSureHit, {});
  }
  co_await seconds(1);
  (this->*end)();
}

// ---- Burning

void EnemyAI::Call_DeBuff_Burning(float damage, float duration, int mostLayers, float blast, bool addsLayer) {
  const int most = mostLayers < 1 ? kMostLayers : mostLayers;
  const float tick = damage * (1 - _defenBurningP), before = cro_burning.running() ? _burningDamage : 0;
  if (!onField || !deepen(_burningLayer, _burningDamage, cro_burning, tick < 0 ? 1 : tick, most, addsLayer))
    return;
  _burningDamage = std::max(_burningDamage, before);  // a weak layer takes nothing from strong ones
  duration = borne(duration);
  burningStart = true;
  _burning_boomDmg = blast;
  RestColor();
  showMark("EF_debuff_burning", duration + 1, hitPosition, _burningLayer);
  cro_burning = start(suffer(_burningDamage, duration, &EnemyAI::endBurning));
}

void EnemyAI::endBurning() {
  burningStart = false;
  _burningLayer = 0;
  RestColor();
  if (_burning_boomDmg <= 0) return;
  CreatEffect("EF_hit_baopoSmall", 1.5f, object().position());
  SetDamage(_burning_boomDmg, kSureHit, {});
}

// ---- Corrosion

void EnemyAI::Call_DeBuff_Corrosion(float share, float atMost, float duration, bool addsLayer) {
  const float damage = std::min(GetCorFrmHpDamage(share), atMost);
  if (!onField || !deepen(_fushiLayer, _fushiTick, cro_corrosion, damage, kMostLayers, addsLayer)) return;
  fushiStart = true;
  RestColor();
  showMark("EF_debuff_fushi", duration + 1, hitPosition, _fushiLayer);
  cro_corrosion = start(suffer(_fushiTick, duration, &EnemyAI::endCorrosion));
}

float EnemyAI::GetCorFrmHpDamage(float share) {
  return throughArmour(_hp * share * (1 - _defenFushiP), TrueDefen(*this, false), _defenYSPer);
}

void EnemyAI::endCorrosion() {
  fushiStart = false;
  _fushiLayer = 0;
  RestColor();
}

// ---- Bleeding

void EnemyAI::Call_DeBuff_Bleed(float share, float duration, float atMost) {
  const float damage = GetBleedFrmHpDamage(share, atMost);
  if (!onField || !deepen(_bleedLayer, _bleedTick, cro_bleed, damage, kMostLayers, true)) return;
  duration = borne(duration);
  bleedStart = true;
  showMark("EF_debuff_liuxue", duration + 1, hitPosition);
  cro_bleed = start(suffer(_bleedTick, duration, &EnemyAI::endBleeding));
}

float EnemyAI::GetBleedFrmHpDamage(float share, float atMost) {
  const float tick = throughArmour(_hp * share * (1 - _defenBleedP), TrueDefen(*this, true), _defenWLPer);
  return std::min(tick, atMost);
}

void EnemyAI::endBleeding() {
  bleedStart = false;
  _bleedLayer = 0;
}

// ---- Plain damage every second

void EnemyAI::Call_DeBuff_TimeSetDamage(float damage, float duration) {
  if (onField) {
    start(DeBuff_TimeSetDamage(throughArmour(damage, TrueDefen(*this, true), _defenWLPer), int(duration)));
  }
}

Routine EnemyAI::DeBuff_TimeSetDamage(float damage, int times) {
  for (; times > 0; --times) {
    CreatEffect("EF_debuff_ciGu", 0.5f, hitPosition);
    SetDamage(damage, 1, {});
    co_await seconds(1);
  }
}

}  // namespace game
