// Attributes that a unit gains for a time, and its protection.
#include "battle/units/timed_effects.h"

#include <algorithm>

#include "battle/field/dashboard.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "engine/scene/pools.h"

namespace game {

// Holds only because this struct is a base of TankAI; on a TimedEffects that stands alone the cast
// would be undefined.
TankAI& TimedEffects::unit() {
  return static_cast<TankAI&>(*this);
}

// ---- Damage

void TimedEffects::Call_Buff_UpDamage(float share, float seconds, Key key) {
  unit().buffList.add(unit(), &TankAI::_upDamageP, share, key, seconds);
}

void TimedEffects::Call_Buff_UpSkillDmg(float share, float seconds, Key key) {
  unit().buffList.add(unit(), &TankAI::_upSkillDmgP, share, key, seconds);
}

void TimedEffects::Call_Buff_UpCrit(float chance, float seconds, Key key) {
  TankAI& tank = unit();
  // Crit changes through gainCrit, not by a plain field, so it needs a pair of functions. The
  // ending runs after this method has returned and therefore copies chance; references to
  // parameters would dangle by then.
  tank.buffList.run(
      tank, key, seconds, [&] { tank.gainCrit(chance); }, [&tank, chance] { tank.gainCrit(-chance); });
}

void TimedEffects::Call_Buff_UpCritDmg(float share, float seconds, Key key) {
  unit().buffList.add(unit(), &TankAI::_critDamageP, share, key, seconds);
}

void TimedEffects::Call_Buff_SetHitRateAndCrit(float hitRate, float seconds, Key key) {
  constexpr float kCrit = 0.1f;
  TankAI& tank = unit();
  // One function serves both ends: sign 1 gives and -1 takes back the same amounts. With a hitRate
  // of 0.2, the start adds 0.1 crit and 0.2 hit rate, and the end subtracts just these. The crit
  // part is fixed, whatever the caller passes.
  const auto change = [&tank, hitRate](float sign) {
    tank.gainCrit(sign * kCrit);
    tank._upHitRateP += sign * hitRate;
  };
  tank.buffList.run(
      tank, key, seconds, [&] { change(1); }, [change] { change(-1); });
}

// ---- Speed and range

void TimedEffects::Call_Buff_UpAtkSpeed(float share, float seconds, Key key) {
  // A unit that is neverCritical() is left out before the list is asked, so its key isn't taken
  // either.
  if (!unit().neverCritical()) unit().buffList.add(unit(), &TankAI::_upRatetimeP, share, key, seconds);
}

void TimedEffects::Call_Buff_UpSkillEFP(float share, float seconds, Key key) {
  unit().buffList.add(unit(), &TankAI::_upSkillEFP, share, key, seconds);
}

void TimedEffects::Call_Buff_UpRange(float share, float seconds, Key key) {
  unit().buffList.add(unit(), &TankAI::_upRangeP, share, key, seconds);
}

// ---- Defence and hit points

void TimedEffects::Call_Buff_UpDefen(float share, float seconds, Defence kind, Key key) {
  TankAI& tank = unit();
  // Both amounts are worked out once, from the defence at the start. With 200 physical, 100
  // elemental, a share of 0.1 and Defence::Physical they are 20 and 0. The end takes back these
  // same numbers, even if the defence has changed meanwhile; computing them anew there would leave
  // a remainder.
  const float physical = kind == Defence::Elemental ? 0 : tank._defenWL * share;
  const float elemental = kind == Defence::Physical ? 0 : tank._defenYS * share;
  const auto change = [&tank, physical, elemental](float sign) {
    tank._defenWL += sign * physical;
    tank._defenYS += sign * elemental;
  };
  tank.buffList.run(
      tank, key, seconds, [&] { change(1); }, [change] { change(-1); });
}

void TimedEffects::Call_Buff_OffsetDefen(float share, float seconds, Key key) {
  TankAI& tank = unit();
  // The effect is tied to the answer of add, so a refused buff doesn't show a second one over the
  // first.
  if (tank.buffList.add(tank, &TankAI::_offsetDefen, share, key, seconds)) {
    tank.CreatEffect("EF_buff_zzHaoLing", seconds, tank.object());
  }
}

void TimedEffects::Call_Buff_UpDodge(float share, float seconds) {
  TankAI& tank = unit();
  // Relative to the dodge it has now: 0.2 with a share of 0.5 gains 0.1, while a unit with no
  // dodge gains nothing.
  const float more = tank._dodge * share;
  tank.buffList.run(
      tank, "Buff_UpDodge", seconds, [&] { tank._dodge += more; }, [&tank, more] { tank._dodge -= more; });
}

void TimedEffects::Call_Buff_UpHp(float share, float seconds) {
  TankAI& tank = unit();
  // Raises the maximum and leaves the current hit points alone. From 1000, a share of 0.2 makes
  // 1200.
  const float more = tank._allhp * share;
  tank.buffList.run(
      tank, "Buff_UpHp", seconds, [&] { tank._allhp += more; },
      [&tank, more] {
        tank._allhp -= more;
        // Hit points gained above the old maximum are cut off: 1100 of 1200 become 1000 of 1000,
        // but 900 stay 900.
        tank._hp = std::min(tank._hp, tank._allhp);
      });
}

void TimedEffects::Call_Buff_WuDi(float seconds) {
  TankAI& tank = unit();
  // Runs only if the list accepts the buff, so a refused call doesn't overwrite the saved
  // duration. That keeps the seconds as passed in, while the list gets what endable makes of them.
  const auto protect = [&tank, seconds] {
    tank._saveWudiDuration = seconds;
    tank.setInvulnerable(true);
  };
  tank.buffList.run(tank, "Buff_WuDi", TimedBuffs::endable(seconds), protect,
                    [&tank] { tank.setInvulnerable(false); });
}

void TimedEffects::Call_Buff_Block(float chance, float seconds, int triggerID) {
  TankAI& tank = unit();
  // The trigger is part of the key: skills 1 and 2 use "Buff_Block1" and "Buff_Block2" and add up,
  // while the same skill is refused as long as its own runs. The floor of 0 keeps the chance from
  // turning negative at the end.
  tank.buffList.run(
      tank, "Buff_Block" + std::to_string(triggerID), seconds, [&] { tank._upBlockP += chance; },
      [&tank, chance] { tank._upBlockP = std::max(tank._upBlockP - chance, 0.f); });
}

void TimedEffects::Call_Buff_ShieldAll(float hitPoints, float seconds) {
  TankAI& tank = unit();
  const auto protect = [&tank, hitPoints, seconds] {
    tank.use_shieldAll_Value = hitPoints;
    // A shield that lasts forever gets its hit points but no effect, and shieldEffectSave stays as
    // it was.
    if (seconds == TimedBuffs::kForever) return;
    tank.shieldEffectSave = tank.CreatEffect("EF_buff_shield", seconds, tank.object());
  };
  tank.buffList.run(tank, "shield", seconds, protect, [&tank] { tank.breakShield(); });
}

// ---- Healing

void TimedEffects::Call_Buff_SuckBlood(float share, int points, float seconds) {
  TankAI& tank = unit();
  // These values replace the former ones instead of adding to them. The end only switches suckHalo
  // off and leaves the share and the points in place.
  const auto begin = [&tank, share, points] {
    tank.suckHalo = true;
    tank._suckPercen = share;
    tank._suckInt = points;
  };
  tank.buffList.run(tank, "Buff_SuckBlood", seconds, begin, [&tank] { tank.suckHalo = false; });
}

void TimedEffects::Call_Buff_UpHPRecover(float healASecond, float seconds, Key key) {
  TankAI& tank = unit();
  // Halves go to the even number: 2.5 seconds heal 2 times, 3.5 heal 4 times. Below half a second
  // there is no healing.
  const int times = roundHalfEven(seconds);
  const float lasts = float(times) + 0.01f;  // 99 would never end
  // The entry changes nothing by itself; it holds the key, so that a second healing with it is
  // refused until this one is over.
  const bool begins = tank.buffList.run(
      tank, key, lasts, [] {}, [] {});
  if (begins) tank.start(Buff_UpHPRecover(healASecond, times));
}

Routine TimedEffects::Buff_UpHPRecover(float healASecond, int times) {
  for (int i = 0; i < times; ++i) {
    // Heals first and waits afterwards: 3 times means at 0, 1 and 2 seconds.
    unit().healItself(healASecond);
    co_await seconds(1);
  }
}

// ---- What its shots carry

void TimedEffects::giveToShots(Key key, float seconds, const std::function<void(OneShot&)>& give,
                               void (*take)(OneShot&)) {
  TankAI& tank = unit();
  // The unit is itself a OneShot, so the change goes to everyShot and to the unit alike; leaving
  // one out would let the two disagree.
  const auto change = [&tank](const std::function<void(OneShot&)>& how) {
    how(tank.everyShot);
    how(tank);
  };
  // give is used only at the start and may be held by reference. take is a plain function without
  // captures, so the ending can keep a copy of it.
  tank.buffList.run(
      tank, key, seconds, [&] { change(give); }, [change, take] { change(take); });
}

void TimedEffects::Buff_GetSlowStunFreeze(float speedLeft, float effect, float seconds, Key key) {
  const auto slow = [=](OneShot& shot) {
    shot._slowPercent = speedLeft;
    shot._slowTime = effect;
  };
  // 1 leaves the speed whole, which alone undoes the slowing; _slowTime keeps its last value.
  giveToShots(key, seconds, slow, [](OneShot& shot) { shot._slowPercent = 1; });
}

void TimedEffects::Buff_GetBurning(float damage, float effect, float seconds, Key key) {
  const auto burn = [=](OneShot& shot) {
    shot.burningTrue_noLayer = true;
    shot._burningDamage = damage;
    shot._burningTime = effect;
  };
  // Clearing the flag is enough here: damage and time stay behind and are written again by the
  // next buff.
  giveToShots(key, seconds, burn, [](OneShot& shot) { shot.burningTrue_noLayer = false; });
}

void TimedEffects::Buff_GetCorrosionTrue(float share, float effect, float seconds, Key key) {
  const auto corrode = [=](OneShot& shot) {
    shot.corrosionTrue_canLayer = true;
    shot.debuff_corrosion_per = share;
    shot.debuff_corrosion_Duration = effect;
  };
  giveToShots(key, seconds, corrode, [](OneShot& shot) { shot.corrosionTrue_canLayer = false; });
}

}  // namespace game
