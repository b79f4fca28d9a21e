// What hurts an enemy after the hit that brought it.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/hit_numbers.h"
#include "rules/damage.h"

namespace game {

namespace {

constexpr int kMostLayers = 5;

/// Begins a wound, or adds a layer to one that lasts and starts that anew. Returns false when the one in
/// force goes on unchanged.
bool deepen(int& layers, RoutineHandle& running, int most, bool addsLayer) {
  // A wound at its most layers gains none but still begins anew. With a most of 5, hits in quick
  // succession give 1, 2, 3, 4, 5, 5.
  if (!running.running()) {
    layers = 1;
  } else if (!addsLayer) {
    return false;
  } else if (layers < most) {
    ++layers;
  }
  // The old routine must not reach its end method, which would set the layers back to 0. The
  // caller has to start a new one after this.
  running.stop();
  return true;
}

/// What armour and `resistance` leave of damage that follows the enemy's own hit points.
float throughArmour(float damage, float defence, float resistance) {
  // If armour leaves 40 and the resistance is 0.25, 30 gets through. However strong the
  // resistance, 1 remains.
  return std::max(GetCutHuJiaDmg(damage, defence) * (1 - resistance), 1.f);
}

}  // namespace

// A duration of 3.7 gives three ticks, after seconds 1, 2 and 3, and the end method runs at second
// 4. That is why the marks are shown for one second more than the duration.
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
  // The field is checked first, so that an enemy off it gains no layer. When deepen refuses, the
  // old blast stays in force too.
  if (!onField || !deepen(_burningLayer, cro_burning, most, addsLayer)) return;
  duration = borne(duration);
  burningStart = true;
  _burning_boomDmg = blast;
  RestColor();
  // The caller may allow more layers than kMostLayers, but the mark shows no more than that.
  showMark("EF_debuff_burning", duration + 1, hitPosition, std::min(_burningLayer, kMostLayers));
  // 10 damage with 3 layers and a resistance of 0.2 make 24 a tick. Armour plays no part.
  const float tick = damage * float(_burningLayer) * (1 - _defenBurningP);
  cro_burning = start(suffer(tick < 0 ? 1 : tick, duration, &EnemyAI::endBurning));
}

// The wound is over before its blast hurts, and a blast of 0 or less is left out.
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
  if (!onField || !deepen(_fushiLayer, cro_corrosion, kMostLayers, addsLayer)) return;
  fushiStart = true;
  RestColor();
  showMark("EF_debuff_fushi", duration + 1, hitPosition, _fushiLayer);
  // Worked out from the hit points of this moment and kept for all ticks. The cap holds for one
  // layer: 20 at most means up to 60 with three.
  const float damage = std::min(GetCorFrmHpDamage(share), atMost);
  cro_corrosion = start(suffer(damage * float(_fushiLayer), duration, &EnemyAI::endCorrosion));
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
  // Each further bleeding adds a layer, up to kMostLayers.
  if (!onField || !deepen(_bleedLayer, cro_bleed, kMostLayers, true)) return;
  duration = borne(duration);
  bleedStart = true;
  showMark("EF_debuff_liuxue", duration + 1, hitPosition);
  const float damage = GetBleedFrmHpDamage(share, atMost);
  cro_bleed = start(suffer(damage * float(_bleedLayer), duration, &EnemyAI::endBleeding));
}

float EnemyAI::GetBleedFrmHpDamage(float share, float atMost) {
  // The minimum of 1 comes from throughArmour and the cap after it, so a cap below 1 wins.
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
    // No handle is kept, so several of these run side by side instead of forming layers.
    start(DeBuff_TimeSetDamage(throughArmour(damage, TrueDefen(*this, true), _defenWLPer), int(duration)));
  }
}

// Hurts first and waits afterwards, unlike suffer: three times means now, after 1 second and after
// 2.
Routine EnemyAI::DeBuff_TimeSetDamage(float damage, int times) {
  for (; times > 0; --times) {
    CreatEffect("EF_debuff_ciGu", 0.5f, hitPosition);
    SetDamage(damage, 1, {});
    co_await seconds(1);
  }
}

}  // namespace game
