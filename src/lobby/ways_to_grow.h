// What the player could do right now to become stronger. Red points of the lobby and the advice after a
// defeat go by it.
#pragma once

#include <string>

namespace game {

// For a hero of the team
bool canBeRaised(const std::string& hero);
bool hasFreeTalentSlot(const std::string& hero);
/// By essence: a core that a hero carries.
bool canBeImproved(int talent, int quality);
bool hasCoreToImprove(const std::string& hero);
/// The bag has a talent core for a free slot.
bool canGetATalent(const std::string& hero);
bool deviceCanRise(const std::string& device);
// For devices, in the weapon
bool hasDeviceSlot(const std::string& hero);
bool hasFreeDeviceSlot(const std::string& hero);
bool hasDeviceToRaise(const std::string& hero);
/// The player can pay the next step of a class change.
bool canChangeClass(const std::string& hero);
/// The next step of a class change takes the item.
bool needsToChangeClass(const std::string& hero, int item);
/// The bag has a weapon of a higher quality that the hero can carry, and would deal no less with at the same
/// level.
bool hasFinerWeapon(const std::string& hero);

bool canRaiseSomebody();
bool canArmSomebody();
bool canChangeSomebody();
/// Somebody waits in the hero bag, and a position is free.
bool aHeroCouldJoin();
/// Somebody waits there, and the player has the gold for one more position.
bool aPositionIsWorthItsPrice();
bool hasLeadershipPoint();
/// Boxes that can be opened at once.
bool hasBoxes();
bool canGiveATalent();
bool hasCoreKey();
/// What is only there to be fed to weapons.
bool hasTrainingArms();
/// The same, or weapons that nobody carries.
bool hasSpareArms();
bool canRecruit();
/// It is open to the player.
bool hasHarbour();
/// Today, as far as the player is.
bool canTryChallenge();

}  // namespace game
