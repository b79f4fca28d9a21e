// All that a unit fights with, without its place in the scene: the rules of battle work on this.
#pragma once

#include "battle/units/shot_load.h"
#include "battle/units/skill_slots.h"
#include "battle/units/tank_attack.h"
#include "battle/units/tank_attributes.h"
#include "battle/units/tank_buffs.h"
#include "battle/units/tank_defence.h"
#include "battle/units/tank_senses.h"
#include "battle/units/tank_talents.h"
#include "rules/numbers/own_effects.h"

namespace game {

struct UnitNumbers : ShotLoad,
                     TankSenses,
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
