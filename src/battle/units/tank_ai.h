// A unit that the player has placed in a battle.
#pragma once

#include "game.h"

namespace game {

class TankAI final : public Behaviour {
 public:
  // Shares taken off the intervals of skills; they add up
  float _upSkillEFP = 0, _upSkillEFPJianHua = 0, _upSkillEFPXiaoLv = 0;
  float _upTriSkillPer = 0;  ///< added to the chance of skills that attacks trigger
};

}  // namespace game
