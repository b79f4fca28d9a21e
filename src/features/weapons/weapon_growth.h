// What can still be made of a weapon of the player.
#pragma once

#include <string>

#include "data/account/belongings.h"
#include "game.h"
#include "rules/weapon_levels.h"

namespace game {

WeaponExperience experienceOf(const std::string& weaKey);
/// What the service has proposed for a weapon; without a name when there is nothing.
EntryProposal undecidedOf(const std::string& weaKey);

// Terms that tell why it can't be done; empty when it can
std::string whyNotFed(const std::string& weaKey);
std::string whyNotRefined(const std::string& weaKey);
/// At the highest level only a proposal that was paid for can still be taken.
std::string whyNotRewritten(const std::string& weaKey);

}  // namespace game
