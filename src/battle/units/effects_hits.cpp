// Effects of units that answer hits and heals.
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"
#include "engine/base/numbers.h"
#include "engine/base/random.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;

const EffectEntry kEntries[] = {
    {talent(13), Moment::StrikesBack,
     [](Unit& unit, Own&, const What&) {
       if (chance().unit() < 0.5f) unit.RangeAtkEnemy_TrueDmg(unit._allhp * 0.05f);
     }},

    // ---- It was hurt, in this order
    {skill(77), Moment::Hurt,  // recovers for `value2` seconds; then not for a while
     [](Unit& unit, Own& own, const What&) {
       constexpr float kPause = 30;  // seconds
       if (own.state > 0) return;
       own.state = 1;
       unit.Call_Buff_UpHPRecover(unit._allhp * own.value, own.value2, "hitHpRateUp");
       unit.later(kPause, [&own] { own.state = 0; });
     }},

    // ---- It dodged
    {skill(75), Moment::Dodged,  // damage for the next attack
     [](Unit& unit, Own& own, const What&) {
       unit.Call_Buff_UpCountDamage(truncated(unit._zhuDamage * own.value), 1, "dodDmg");
     }},
};

}  // namespace

constinit const std::span<const EffectEntry> kHitEffects = kEntries;

}  // namespace game
