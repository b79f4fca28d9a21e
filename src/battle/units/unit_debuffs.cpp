/*
 * Holds a unit that is frozen or stunned, and hides it from enemies. A freeze or stun has to pass
 * canBeHeld, then sets its own looks and calls hold, which starts endLater to count the seconds
 * and let go. isHeld_ blocks another hold until letGo, while modelFreeze may be cleared earlier to
 * cut the count short. Hiding works apart from this: SneakMe sets the number of attackers aside
 * and gives it back, and CheckAloneEnemy ends the hiding.
 */
#include "battle/units/unit_debuffs.h"

#include <algorithm>
#include <utility>

#include "battle/around.h"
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

// ---- Freezes and stuns

void UnitDebuffs::Call_DeBuff_Frezz(float seconds) {
  if (!canBeHeld()) return;
  DeBuff_Frezz();
  hold(seconds);
}

void UnitDebuffs::Call_DeBuff_Stun(float seconds) {
  if (!canBeHeld()) return;
  DeBuff_Stun();
  hold(seconds);
}

bool UnitDebuffs::canBeHeld() {
  const TankAI& tank = unit();
  // The dodge is rolled first, so its text may show even when a later condition would have refused
  // the hold.
  return !DodgeEnemySkill() && !tank.B_HaveYaunSDunDefen() && !isHeld_ && tank.alive() && !tank.IAmBackTank();
}

bool UnitDebuffs::DodgeEnemySkill() {
  const float chance = unit().ownEffects.valueOf(_disposBuff_JinShen);
  // Compared in thousandths: a chance of 0.3 becomes 300 and dodges on a roll of up to 300.
  if (chance <= 0 || truncated(chance * 1000) < game::chance().whole(0, 1001)) return false;
  unit().TextAniTalent("L_b_sanbiskill");
  return true;
}

void UnitDebuffs::DeBuff_Frezz() {
  TankAI& tank = unit();
  tank.animator->speed = 0;
  if (TexturesManager::me) tank.ChangeColorMethod(TexturesManager::me->buff_Ice);
  holdEffect_ = tank.CreatEffect("EF_debuff_bing", Fighter::kUntilItEnds, tank.model);
}

void UnitDebuffs::DeBuff_Stun() {
  TankAI& tank = unit();
  holdEffect_ = tank.CreatEffect("EF_debuff_stun", Fighter::kUntilItEnds, tank.hpPosition);
  tank.play(TankAI::sIdle);
}

void UnitDebuffs::hold(float seconds) {
  TankAI& tank = unit();
  isHeld_ = tank.modelFreeze = true;
  // A skill under way has saved the timer already.
  if (!tank.skillTime) tank._timerSave = tank._timer;
  held_ = tank.start(endLater(truncated(seconds)));
}

void UnitDebuffs::CleanDeBuff() {
  unit().modelFreeze = false;
}

Routine UnitDebuffs::endLater(int whole) {
  // The flag is looked at once a second. A hold of 0.7 seconds truncates to 0 and ends without
  // waiting.
  for (int passed = 0; passed < whole && unit().modelFreeze; ++passed) co_await seconds(1);
  letGo();
  TankAI& tank = unit();
  tank.skillTime ? tank.SkillAniEnd() : tank.EndNextToIdle();
}

void UnitDebuffs::letGo() {
  TankAI& tank = unit();
  isHeld_ = tank.modelFreeze = false;
  tank.ChangeColorMethod(Color());
  tank.animator->speed = 1 / tank.RateTimeChange();
  if (holdEffect_) world().pools().giveBack(holdEffect_);
  holdEffect_ = nullptr;
}

void UnitDebuffs::endHold() {
  if (!isHeld_) return;
  // The routine has to stop before letGo, or it would wake up later and send the unit on to its
  // next animation.
  held_.stop();
  letGo();
}

// ---- Enemies around it

void UnitDebuffs::DebuffHalo_Weak(EnemyAI& enemy, bool inRange, float share) {
  inRange ? enemy.DeBuffHalo_DownDamage_ON(share) : enemy.DeBuffHalo_DownDamage_OFF();
}

void UnitDebuffs::SneakMe(bool sneak) {
  TankAI& tank = unit();
  // Hiding twice would overwrite the saved count: 3 attackers are put aside, and a second pass
  // would save 0.
  if (sneak == tank.sneak) return;
  tank.sneak = sneak;
  if (sneak) {
    attackersBefore_ = std::exchange(tank._attackMeCount, 0);
    tank.RemoveMeFromEnemy();
    tank.enemylist.clear();
    tank.play(TankAI::sIdle);
    sneakEffect = tank.CreatEffect("EF_buff_sneak", Fighter::kUntilItEnds, tank.object());
    return;
  }
  tank._attackMeCount += attackersBefore_;
  tank._timer = tank._ratetime;
  world().pools().giveBack(std::exchange(sneakEffect, nullptr));
  // Those who are there already come into its range once more.
  tank.range->setEnabled(false);
  tank.StartIdle(0);
}

void UnitDebuffs::CheckAloneEnemy() {
  constexpr float kPeriod = 2;      // seconds
  constexpr float kCompany = 3.5f;  // distance
  TankAI& tank = unit();
  tank._timerAloChe += gameClock().delta();
  if (tank._timerAloChe <= kPeriod) return;
  tank._timerAloChe = 0;
  const auto EnemyIsAlone = [](const Ref<EnemyAI>& enemy) {
    // The enemy itself is expected among those found, so fewer than 2 means that it has no
    // company.
    return enemy && (enemy->runMode == RunMode::LongGround ||
                     enemiesAround(enemy->object().position(), kCompany).size() < 2);
  };
  if (std::ranges::any_of(tank.enemylist, EnemyIsAlone)) SneakMe(false);
}

}  // namespace game
