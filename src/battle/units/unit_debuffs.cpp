#include "battle/units/unit_debuffs.h"

#include "battle/enemies/enemy_ai.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"
#include "engine/scene/pools.h"
#include "ui/textures_manager.h"

namespace game {

TankAI& UnitDebuffs::unit() {
  return static_cast<TankAI&>(*this);
}

void UnitDebuffs::Call_DeBuff_Frezz(float seconds) {
  beHeld(seconds, true);
}

void UnitDebuffs::Call_DeBuff_Stun(float seconds) {
  beHeld(seconds, false);
}

void UnitDebuffs::CleanDeBuff() {
  unit().modelFreeze = false;
}

bool UnitDebuffs::DodgeEnemySkill() {
  const float chance = unit().ownEffects.valueOf(disposition(2));
  if (chance <= 0 || truncated(chance * 1000) < game::chance().whole(0, 1001)) return false;
  unit().TextAniTalent("L_b_sanbiskill");
  return true;
}

void UnitDebuffs::beHeld(float seconds, bool frozen) {
  TankAI& tank = unit();
  if (DodgeEnemySkill() || tank.B_HaveYaunSDunDefen() || isHeld_ || !tank.alive() || tank.IAmBackTank())
    return;
  isHeld_ = tank.modelFreeze = true;
  // A skill under way has saved the timer already.
  if (!tank.skillTime) tank._timerSave = tank._timer;
  if (frozen) {
    tank.animator->speed = 0;
    if (TexturesManager::me) tank.ChangeColorMethod(TexturesManager::me->buff_Ice);
    holdEffect_ = tank.CreatEffect("EF_debuff_bing", Fighter::kUntilItEnds, tank.model);
  } else {
    holdEffect_ = tank.CreatEffect("EF_debuff_stun", Fighter::kUntilItEnds, tank.hpPosition);
    tank.play("Idle");
  }
  held_ = tank.start(endLater(truncated(seconds)));
}

Routine UnitDebuffs::endLater(int whole) {
  for (int passed = 0; passed < whole && unit().modelFreeze; ++passed) co_await seconds(1);
  letGo();
  TankAI& tank = unit();
  tank.skillTime ? tank.SkillAniEnd() : tank.EndNextToIdle();
}

void UnitDebuffs::letGo() {
  TankAI& tank = unit();
  isHeld_ = tank.modelFreeze = false;
  tank.ChangeColorMethod(Color());
  tank.animator->speed = tank.clipSpeed();
  if (holdEffect_) world().pools().giveBack(holdEffect_);
  holdEffect_ = nullptr;
}

void UnitDebuffs::endHold() {
  if (!isHeld_) return;
  held_.stop();
  letGo();
}

void UnitDebuffs::DebuffHalo_Weak(EnemyAI& enemy, bool inRange, float share) {
  inRange ? enemy.DeBuffHalo_DownDamage_ON(share) : enemy.DeBuffHalo_DownDamage_OFF();
}

}  // namespace game
