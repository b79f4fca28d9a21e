// How a unit strikes all around it, and strikes back.
#include "battle/units/strikes.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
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
  // The damage is worked out for each enemy just before its own strike, so it can depend on that
  // enemy's defence at that moment.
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
  // The larger of the two damages decides which defence counts; a tie is physical.
  const bool physical = tank._damageWL >= tank._damageYS;
  strikeAll(tank, kPlainHit, [&](EnemyAI& enemy) {
    // A positive damage goes out as given, with no defence taken off here. Otherwise each enemy
    // gets its own figure: 80 left after defence and a bonus of 0.2 make 96.
    if (damage > 0) return damage;
    return GetCutHuJiaDmg(tank.buff_backAttack_Damage, TrueDefen(enemy, physical)) *
           (1 + tank._buff_backAtkOneWeaUpDamage);
  });
}

void Strikes::RangeAtkEnemy_TrueDmg(float damage) {
  // Each enemy takes at least 1, even if the damage passed is zero or negative.
  strikeAll(unit(), kSureHit, [damage](const EnemyAI&) { return std::max(damage, 1.f); });
}

void Strikes::ZhenDang(float share) {
  TankAI& tank = unit();
  tank.CreatEffect("EF_ready_zhenDang", 1, tank.model);
  // The product must be above zero, since HitRangeEnemy() takes 0 as a request for counter-attack
  // damage.
  HitRangeEnemy(tank._zhuDamage * share);
}

void Strikes::HitInputEnemy(const Targets& enemies, float damage, float delay, const std::string& effect) {
  unit().start(HitInputEnemyIE(enemies, damage, delay, effect));
}

// The parameters are taken by value because the routine outlives the call that starts it;
// references to the caller's list or text could dangle after the wait.
Routine Strikes::HitInputEnemyIE(Targets enemies, float damage, float delay, std::string effect) {
  co_await seconds(delay);
  for (const Ref<Fighter>& target : enemies) {
    EnemyAI* const enemy = dynamic_cast<EnemyAI*>(target.get());
    // Tested after the delay, because a target may have left the field meanwhile. Fighters that
    // are not enemies are passed over.
    if (!enemy || !enemy->onField) continue;
    enemy->CreatEffect(effect, 0.6f, enemy->model->position());
    enemy->SetDamage(damage, kSureHit, {});
  }
}

void Strikes::BloodDmgInputEnemy(const Targets& enemies, float share) {
  constexpr float kSeconds = 5;
  const TankAI& tank = unit();
  for (const Ref<Fighter>& target : enemies) {
    EnemyAI* const enemy = dynamic_cast<EnemyAI*>(target.get());
    // The bonus multiplies the share: 0.1 with a bonus of 0.5 bleeds at 0.15.
    if (enemy) enemy->Call_DeBuff_Bleed(share * (1 + tank._up_BleedDmg), kSeconds, tank._zhuDamage);
  }
}

void Strikes::SelfBoom(float share) {
  TankAI& tank = unit();
  tank.CreatEffect("EF_ready_selfBoom", 2, tank.model->position());
  // With 2000 hit points at most and a share of 0.5, each enemy takes 1100. The maximum counts,
  // not what the unit has left.
  strikeAll(tank, kCertainHit, [&](const EnemyAI&) { return 100 + tank._allhp * share; });
}

void Strikes::SuckBloodHalo(float damage) {
  TankAI& tank = unit();
  if (!tank.suckHalo) return;
  // _suckUP raises only the part that depends on damage: 5 + 0.1 * 200 * 1.5 = 35. The next line
  // adds more the weaker the unit is: at half its hit points and _upHealMe 0.4, 35 becomes 42.
  const float taken = float(tank._suckInt) + tank._suckPercen * damage * (1 + tank._suckUP);
  const float heal = taken * (1 + tank._upHealMe * (1 - tank.hpShare()));
  if (heal <= 0) return;
  tank.healItself(heal);
}

// Strikes back at once, without the clip, the pause or the lock that BackAttack() uses.
void Strikes::BackAttackNoAction() {
  TankAI& tank = unit();
  if (tank.enemylist.empty()) return;
  tank.floatText("L_b_fanji", Color::hex(0xFFFFFF));
  tank.CreatEffect("EF_hit_mao", 1.5f, tank.readyEfPosition->position());
  tank.Atk(0);
}

void Strikes::FreezBackAttack() {
  TankAI& tank = unit();
  tank.freezBackAttack = true;
  tank.later(1, [&tank] { tank.freezBackAttack = false; });
}

Routine Strikes::BackAttack() {
  // Comes before the first wait, so the lock already holds while the routine sleeps, and it stays
  // for its second even if the counter-attack is dropped.
  FreezBackAttack();
  TankAI& tank = unit();
  if (tank.buff_reAtkUpCrit > 0) {
    tank.Call_Buff_UpCrit(tank.buff_reAtkUpCrit, tank.NextAtkTime() * 0.3f, "reAtkUpCrit");
  }
  co_await seconds(0.2f);
  // A skill that came due or began meanwhile would be lost.
  if (tank.enemylist.empty() || tank.countIsMaxCallSkill || tank.skillTime) co_return;
  tank.floatText("L_b_fanji", Color::hex(0xFFFFFF));
  tank.CreatEffect("EF_hit_daJianPi", 1.5f, tank.readyEfPosition->position());
  tank.Play_SkillAudio();
  // Keeps timed skills and those that wait for wounds from starting until the clip's shot is out.
  tank.skillTime = true;
  tank._timer = -0.8f;
  // The clip's shot carries the damage of the counter-attack.
  float& damage = tank._damageWL >= tank._damageYS ? tank._damageWL : tank._damageYS;
  // The difference is kept, not the old value, so that a buff arriving meanwhile survives. From
  // 100 to 160 the change is 60; if a buff adds 20, taking 60 from 180 leaves 120. The reference
  // makes sure that the same field is put back, even if the other damage has become the larger.
  const float change = tank.buff_backAttack_Damage - damage;
  damage += change;
  tank.play("BackAtk");
  co_await seconds(tank.NextAtkTime() * 0.5f);
  damage -= change;
  tank.skillTime = false;
}

}  // namespace game
