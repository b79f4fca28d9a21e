// What the commander's skills say they do.
#pragma once

#include <string>

#include "data/records/skills.h"

namespace game {

/// What upgrades of a battle add to what the skill's own numbers don't hold.
struct CommandGains {
  float damage = 0;  ///< share
  float slowing = 0;
  int holds = 0;  ///< enemies
};

/// `skill` is the row of this number, with the numbers that it has by now.
std::string commandText(int row, const SkillDataClass& skill, const CommandGains& gains = {});

}  // namespace game
