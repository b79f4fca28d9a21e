// Effects of units that act with time, and with those around them.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/units/effects.h"
#include "battle/units/tank_ai.h"

namespace game {

namespace {

using Unit = TankAI;
using Own = UnitEffect;
using What = Happening;

/// A bonus for each of those around: only the difference to what it has already is added.
void keepBonus(float& attribute, float& given, float now) {
  attribute += now - given;
  given = now;
}

void fasterForPartners(Unit& unit, Own& own, const What& what) {
  keepBonus(unit._upRatetimeP, own.state, own.value * float(what.count));
}

/// Layers of damage while enemies are near; `value2`, below 0, are taken at once when there are none.
void warmUp(Unit& unit, Own& own, const What&) {
  constexpr float kStep = 1.2f;  // seconds
  constexpr float kMost = 19;
  float &layers = own.state, &passed = own.state2;
  passed += gameClock().delta();
  if (passed <= kStep) return;
  passed = 0;
  const float more = unit.B_HaveEnemyInMyRange() ? 1 : own.value2;
  if (more >= 0 ? layers >= kMost : layers < 1) return;
  const float change = std::max(more, -layers);
  const Color white = Color::hex(0xFFFFFF);
  layers += change;
  unit._upDamageP += own.value * change;
  unit.floatText(std::to_string(int(layers) + 1), white);
  if (change < 0 && layers == 0) unit.floatText("L_b_dddover", white);
}

const EffectEntry kEntries[] = {
    {talent(60), Moment::Placed,  // faster skills are damage instead, on the ground
     [](Unit& unit, Own& own, const What&) {
       const float faster = unit._upSkillEFP + unit._upSkillEFPXiaoLv + unit._upSkillEFPJianHua;
       keepBonus(unit._upDamageP, own.state, unit.PlaceInGround() ? faster * own.value : 0);
     }},

    // ---- Every frame, in this order
    {skill(27), Moment::Frame, warmUp},

    // ---- Enemies came into its range or left it, in this order
    {skill(48), Moment::EnemiesChanged,  // defence for each
     [](Unit& unit, Own& own, const What& what) {
       const float share = float(what.count) * own.value;
       keepBonus(unit._defenWL, own.state, unit._defenSaveWL * share);
       keepBonus(unit._defenYS, own.state2, unit._defenSaveYS * share);
     }},
    {skill(109), Moment::EnemiesChanged,  // so many make the next skill certain
     [](Unit& unit, Own& own, const What& what) { unit.b_mustTriSkill = float(what.count) >= own.value; }},

    // ---- Partners came into its range or left it, or the field
    {skill(101), Moment::PartnersChanged, fasterForPartners},
    {skill(101), Moment::LineUpChanged, fasterForPartners},
};

}  // namespace

constinit const std::span<const EffectEntry> kOtherEffects = kEntries;

}  // namespace game
