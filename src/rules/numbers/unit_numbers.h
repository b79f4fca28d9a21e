// All that a unit fights with, without its place in the scene: the rules of battle work on this.
#pragma once

#include "rules/numbers/own_effects.h"
#include "rules/numbers/shot_load.h"
#include "rules/numbers/skill_slots.h"
#include "rules/numbers/tank_aims.h"
#include "rules/numbers/tank_attack.h"
#include "rules/numbers/tank_attributes.h"
#include "rules/numbers/tank_buffs.h"
#include "rules/numbers/tank_defence.h"
#include "rules/numbers/tank_talents.h"

namespace game {

struct UnitNumbers : ShotLoad,
                     TankAims,
                     TankAttack,
                     TankAttributes,
                     TankSkills,
                     TankDefence,
                     TankTalents,
                     TankBuffs {
  OwnEffects ownEffects;
  int _level = 1;
  int _popCost = 0;         ///< population it takes
  bool b_downCost = false;  ///< that is less than usual
};

}  // namespace game
