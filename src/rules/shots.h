// What a shot is worth when it arrives.
#pragma once

#include <cstddef>

namespace game {

struct ShotLoad;
struct UnitNumbers;

/// The farther a hunter's shot flew, the harder it hits. `flown` is a squared distance.
void HunterDamage(ShotLoad& shot, float flown);
/// The plain damage to an enemy. Some shots add a share of its hit points, at most as much as `allDamage`.
float NormalDamage(const ShotLoad& shot, float enemyHp, float allDamage);
// The same for a critical hit, and its electric or thermal share, of which a shot has one at most
float CritDamageNormal(const ShotLoad& shot, float enemyHp, float allDamage);
float CritDamageSpecal(const ShotLoad& shot);

/// What raises the healing of a shot by the number of partners around its shooter, and on some cells.
float partnerHealing(const ShotLoad& shot, const UnitNumbers& shooter, std::size_t partners,
                     bool onFavouredCell);
/// Hit points that a healing shot gives. `health` is the share that the target has left.
float healing(const ShotLoad& shot, const UnitNumbers& target, float health, float partnerHealing);
/// Hit points a second that a shot gives for a time.
float recovery(const ShotLoad& shot, const UnitNumbers& target, float health, float allHp,
               float partnerHealing);

}  // namespace game
