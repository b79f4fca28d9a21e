/*
 * Gives a unit the amounts of the group skills that reach it and takes them back when they no
 * longer do. SetGroupSkill compares the new rows with those kept in groupSkills_, and
 * GroSkillToTank books each difference, negative for a loss, on the unit's own effects, critical
 * chance, attack speed or an attribute from a table. A new row also plays the awakening, and the
 * ring goes when no rows are left.
 */
#include "battle/units/bonds.h"

#include <algorithm>

#include "battle/raised_attribute.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/scene/pools.h"
#include "ui/audio_control.h"

namespace game {

namespace {

struct BondKind {
  int typeID;  ///< in the table of group skills
  float TankAI::*attribute;
};
// Type 15 stands twice, so one amount raises both defences; the search in GroSkillToTank must
// therefore not stop at its first match.
constexpr BondKind kAttributes[] = {
    {kRaisedDamage, &TankAI::_upDamageP},
    {kRaisedPhysicalDefence, &TankAI::_upDefenWLP},
    {kRaisedElementalDefence, &TankAI::_upDefenYSP},
    {kRaisedRange, &TankAI::_upRangeP},
    {kRaisedDodge, &TankAI::_upDodgeP},
    {kRaisedRecovery, &TankAI::_hpRecover},
    {kRaisedHitRate, &TankAI::_upHitRateP},
    {13, &TankAI::_upDamageWLP},
    {14, &TankAI::_upDamageYSP},
    {15, &TankAI::_upDefenWLP},
    {15, &TankAI::_upDefenYSP},
    {16, &TankAI::_upTriSkillPer},
    {17, &TankAI::_critDamageP},
    {18, &TankAI::_upBlockP},
    {19, &TankAI::_upSkillDmgP},
    {20, &TankAI::_upSkillEFP},
};

}  // namespace

TankAI& Bonds::unit() {
  return static_cast<TankAI&>(*this);
}

void Bonds::SetGroupSkill(const std::vector<int>& rows) {
  const auto SetGroupSkillMe = [this](int row, float sign) {
    const GroupSkillDataClass& data = (*Tables::me->dataGroupSkillM)[row];
    GroSkillToTank(data._typeID, sign * data._float);
    GroSkillToTank(data._type2ID, sign * data._float2);
  };
  const std::vector<int> before = std::exchange(groupSkills_, rows);
  const auto isNew = [&](int row) { return !std::ranges::count(before, row); };
  // From rows 1 and 2 to rows 2 and 3, row 1 is taken back, 2 stays untouched and 3 is gained.
  for (const int row : before) {
    if (!std::ranges::count(rows, row)) SetGroupSkillMe(row, -1);
  }
  for (const int row : rows) {
    if (isNew(row)) SetGroupSkillMe(row, 1);
  }
  if (std::ranges::any_of(rows, isNew)) CallJibanEffect();
  if (rows.empty() && ring_) world().pools().giveBack(std::exchange(ring_, nullptr));
}

void Bonds::GroSkillToTank(int typeID, float amount) {
  constexpr int kFirstOwn = 9, kLastOwn = 12;
  TankAI& tank = unit();
  if (amount == 0) return;
  if (typeID >= kFirstOwn && typeID <= kLastOwn) {  // those that act at certain moments
    // Sums of floats may not come back to exactly 0, so a rest of 0.001 or less counts as none.
    const float now = tank.ownEffects.valueOf(bond(typeID)) + amount;
    tank.ownEffects.gain(bond(typeID), now > 0.001f ? now : 0);
  } else if (typeID == kRaisedCritical) {
    tank.gainCrit(amount);
  } else if (typeID == kRaisedAttackSpeed) {
    if (!tank.neverCritical()) tank._upRatetimeP += amount;
  }
  for (const BondKind& kind : kAttributes) {
    if (kind.typeID == typeID) tank.*kind.attribute += amount;
  }
}

void Bonds::CallJibanEffect() {
  TankAI& tank = unit();
  tank.CreatEffect("EF_buff_jiBan", 1, tank.model);
  if (!ring_) ring_ = tank.CreatEffect("EF_buff_jiBanRing", Fighter::kUntilItEnds, tank.object());
  if (AudioControl::me) AudioControl::me->GoGUIAudio("jibanAwake");
}

}  // namespace game
