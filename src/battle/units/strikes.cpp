// How a unit strikes all around it, and strikes back.
#include "battle/units/strikes.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/field/dashboard.h"
#include "battle/hit_numbers.h"
#include "battle/units/tank_ai.h"
#include "rules/damage.h"

namespace game {

namespace {

// Hit rates: some dodge, hardly anybody does, nobody does
constexpr float kPlainHit = 1, kCertainHit = 100;

/// Some die of it and leave the unit's range, so this walks a copy.
template <class Strike>
void strikeAll(const TankAI& unit, float hitRate, Strike damageTo) {
  const std::vector<Ref<EnemyAI>> struck = unit.enemylist;
  for (const Ref<EnemyAI>& enemy : struck) {
    if (enemy) enemy->SetDamage(damageTo(*enemy), hitRate, {});
  }
}

}  // namespace

TankAI& Strikes::unit() {
  return static_cast<TankAI&>(*this);
}

void Strikes::HitRangeEnemy(float damage) {
  const TankAI& tank = unit();
  const bool physical = tank._damageWL >= tank._damageYS;
  strikeAll(tank, kPlainHit, [&](EnemyAI& enemy) {
    if (damage > 0) return damage;
    return afterDefence(tank.buff_backAttack_Damage, effectiveDefence(enemy, physical)) *
           (1 + tank._buff_backAtkOneWeaUpDamage);
  });
}

void Strikes::RangeAtkEnemy_TrueDmg(float damage) {
  strikeAll(unit(), kSureHit, [damage](const EnemyAI&) { return std::max(damage, 1.f); });
}

void Strikes::SelfBoom(float share) {
  TankAI& tank = unit();
  tank.CreatEffect("EF_ready_selfBoom", 2, tank.model->position());
  strikeAll(tank, kCertainHit, [&](const EnemyAI&) { return 100 + tank._allhp * share; });
}

void Strikes::SuckBloodHalo(float damage) {
  TankAI& tank = unit();
  if (!tank.suckHalo) return;
  const float taken = float(tank._suckInt) + tank._suckPercen * damage * (1 + tank._suckUP);
  const float heal = taken * (1 + tank._upHealMe * (1 - tank.hpShare()));
  if (heal <= 0) return;
  tank.SetDamage(heal, true, 0, false);
  Dashboard::SaveStatData_Heal(tank, int(heal));
}

void Strikes::BackAttack() {
  unit().start(counterAttack());
}

Routine Strikes::counterAttack() {
  TankAI& tank = unit();
  tank.freezBackAttack = true;
  tank.later(1, [&tank] { tank.freezBackAttack = false; });
  if (tank.buff_reAtkUpCrit > 0) {
    tank.Call_Buff_UpCrit(tank.buff_reAtkUpCrit, tank.NextAtkTime() * 0.3f, "reAtkUpCrit");
  }
  co_await seconds(0.2f);
  if (tank.enemylist.empty()) co_return;
  tank.floatText("L_b_fanji", Color::hex(0xFFFFFF));
  tank.CreatEffect("EF_hit_daJianPi", 1.5f, tank.readyEfPosition->position());
  tank.Play_SkillAudio();
  tank.skillTime = true;
  tank.countIsMaxCallSkill = false;
  tank._timer = -0.8f;
  // The clip's shot carries the damage of the counter-attack.
  float& damage = tank._damageWL >= tank._damageYS ? tank._damageWL : tank._damageYS;
  const float change = tank.buff_backAttack_Damage - damage;
  damage += change;
  tank.play("BackAtk");
  co_await seconds(tank.NextAtkTime() * 0.5f);
  damage -= change;
  tank.skillTime = false;
}

}  // namespace game
