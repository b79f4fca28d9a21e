// What changes a unit's attacks for a time.
#include <algorithm>

#include "battle/around.h"
#include "battle/enemies/enemy_ai.h"
#include "battle/field/dashboard.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"

namespace game {

namespace {

// Must differ from TimedBuffs::kForever, because end() does nothing for a key that runs forever
// and the routines below take their buffs off through it.
constexpr float kUntilEnded = 1e6f;  ///< seconds, for what ends by something else than time

}  // namespace

// ---- Damage by attacks, and by hit points

void TimedEffects::Call_Buff_UpCountDamage(int points, int attacks, Key key) {
  TankAI& tank = unit();
  const auto change = [&tank, points](int sign) {
    tank._damageWL += float(sign * points);
    tank._damageYS += float(sign * points);
  };
  const auto begin = [&] {
    // Reset only once run() has accepted the key; a refused call leaves the count of the running
    // buff alone.
    tank.myUpDmgCount = 0;
    change(1);
  };
  if (tank.buffList.run(tank, key, kUntilEnded, begin, [change] { change(-1); })) {
    tank.start(Buff_UpCountDamage(attacks, key));
  }
}

Routine TimedEffects::Buff_UpCountDamage(int attacks, std::string key) {
  const TankAI& tank = unit();
  // An attack is counted when it begins; its shot leaves later.
  while (tank.myUpDmgCount < attacks || tank.attaking) co_await nextFrame();
  unit().buffList.end(key);
}

void TimedEffects::Call_Buff_HPToDamage(float step, float most, Key key) {
  TankAI& tank = unit();
  // The callbacks do nothing, as the routine changes the damage itself; the entry only keeps the
  // key taken, so that no second routine runs beside the first.
  if (tank.buffList.run(
          tank, key, kUntilEnded, [] {}, [] {})) {
    tank.start(Buff_HPToDamage(tank._allhp * step, tank._allhp * most, key));
  }
}

// Here step and most are points, fixed when the buff began. With 1000 hit points and shares of
// 0.01 and 0.05, it gains 10 points a round and holds at 50 after five, if the same kind stays the
// greater.
Routine TimedEffects::Buff_HPToDamage(float step, float most, std::string key) {
  constexpr int kSteps = 30;
  TankAI& tank = unit();
  float physical = 0, elemental = 0;
  for (int i = 0; i < kSteps && !tank.enemylist.empty(); ++i) {
    // Chosen anew each round, points gained so far included; a tie goes to _damageWL. Each kind
    // has its own sum and reaches most by itself.
    const bool isPhysical = tank._damageWL >= tank._damageYS;
    float& gained = isPhysical ? physical : elemental;
    const float more = std::min(step, most - gained);
    (isPhysical ? tank._damageWL : tank._damageYS) += more;
    gained += more;
    tank.TextAniOnece("L_b_haoling");
    co_await seconds(2);
    while ((gained >= most || i == kSteps - 1) && tank.B_HaveEnemyInMyRange()) co_await nextFrame();
  }
  // Both sums go before the key is freed, or a new run could begin on top of the old bonus.
  tank._damageWL -= physical;
  tank._damageYS -= elemental;
  tank.buffList.end(key);
}

// ---- Enemies around it

void TimedEffects::Call_Buff_WeakHalo(float seconds, float share, Key key) {
  TankAI& tank = unit();
  const auto weaken = [&tank, share] {
    tank.buff_weakHalo = true;
    tank.buff_weak_Value = share;
    for (const Ref<EnemyAI>& enemy : tank.enemylist) {
      if (enemy) enemy->DeBuffHalo_DownDamage_ON(share);
    }
  };
  const auto end = [&tank] {
    tank.buff_weakHalo = false;
    for (const Ref<EnemyAI>& enemy : tank.enemylist) {
      if (enemy) enemy->DeBuffHalo_DownDamage_OFF();
    }
  };
  tank.buffList.run(tank, key, seconds, weaken, end);
}

void TimedEffects::Call_Buff_ForceTaunt() {
  TankAI& tank = unit();
  // Copied, so that the end takes off the same amount even if _tauntAddCount has changed by then.
  const int more = tank._tauntAddCount;
  const auto taunt = [&tank, more] {
    tank.attackMeCountIsMax = false;
    tank._attackMeCount += more;
    int taken = 0;
    for (const Ref<EnemyAI>& enemy : tank.enemylist) {
      if (!enemy) continue;
      // With an _attackMeCount of 2 raised by 3, the first five enemies are turned to the unit and
      // the list of each one after them is cleared. Null entries don't count.
      if (taken == tank._attackMeCount) {
        enemy->listTank.clear();
        continue;
      }
      enemy->CreatEffect("EF_debuff_taunt", 2, enemy->model->position());
      enemy->turnTo(tank);
      ++taken;
    }
  };
  const auto end = [&tank, more] { tank._attackMeCount -= more; };
  tank.buffList.run(tank, "Buff_ForceTaunt", tank._tauntTime, taunt, end);
}

// No undo is given and the key stays taken, so the damage of the first call remains.
void TimedEffects::Call_Buff_BackAttack(int damage) {
  TankAI& tank = unit();
  const auto arm = [&tank, damage] {
    tank.backAttackHalo = true;
    tank.buff_backAttack_Damage = float(damage);
  };
  tank.buffList.run(tank, "Buff_BackAttack", TimedBuffs::kForever, arm, {});
}

// ---- Further shots

void TimedEffects::Call_Skill_Atk5Count(float weakerEachTime, int attacks) {
  unit().start(Skill_Atk5Count(weakerEachTime, attacks));
}

Routine TimedEffects::Skill_Atk5Count(float weakerEachTime, int attacks) {
  TankAI& tank = unit();
  tank._timer = TankAI::kHeld;
  tank.skillTime = true;
  for (int i = 0; i < attacks; ++i) {
    while (tank.modelFreeze) co_await nextFrame();
    tank.Atk(0);
    co_await seconds(0.3f);
    // With 0.1 and 3 attacks, the shots are called with _upDamageP lowered by 0, 0.1 and 0.2;
    // after the loop it is down by 0.3, which is then added back.
    tank._upDamageP -= weakerEachTime;
  }
  tank._upDamageP += weakerEachTime * float(attacks);
  tank._timer = 0;
  tank.skillTime = false;
}

void TimedEffects::Call_Buff_KaiTang() {
  TankAI& tank = unit();
  tank.buffList.run(
      tank, "Buff_KaiTang", tank.NextAtkTime(),
      [&] { tank._talentBuff_KaiTangYJ = tank._talentBuff_ReadyKaiTangYJ; },
      [&tank] { tank._talentBuff_KaiTangYJ = 0; });
}

}  // namespace game
