// What a shot is worth when it arrives.
#pragma once

#include "rules/numbers/unit_numbers.h"

namespace game {

/// The farther a hunter's shot flew, the harder it hits. `flown` is a squared distance.
void applyHunt(ShotLoad& shot, float flown);
/// The plain damage to an enemy; some shots add a share of its hit points, up to all their damage together.
float plainDamage(const ShotLoad& shot, float enemyHp, float allDamage);

/// What raises the healing of a shot by the number of partners around its shooter, and on some cells.
float partnerHealing(const ShotLoad& shot, const UnitNumbers& shooter, std::size_t partners,
                     bool onFavouredCell);
/// Hit points that a healing shot gives. `health` is the share that the target has left.
float healing(const ShotLoad& shot, const UnitNumbers& target, float health, float partnerHealing);
/// Hit points a second that a shot gives for a time.
float recovery(const ShotLoad& shot, const UnitNumbers& target, float health, float allHp,
               float partnerHealing);

}  // namespace game
