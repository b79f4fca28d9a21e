// What the player could do right now to become stronger. Red points of the lobby and the advice after a
// defeat go by it.
#pragma once

#include <string>

namespace game {

bool canRaiseAPosition();
/// Somebody waits in the hero bag, and a position is free or can be paid for.
bool aHeroCouldJoin();
bool hasLeadershipPoint();
/// Boxes that can be opened at once.
bool hasBoxes();
bool hasFreeTalentSlot(const std::string& hero);
/// To somebody on the team, of the cores that nobody carries.
bool canGiveATalent();
bool hasCoreKey();
/// Weapons that nobody carries, or what is only there to be fed to weapons.
bool hasSpareArms();
bool canRecruit();
/// It is open to the player.
bool hasHarbour();
/// Today, as far as the player is.
bool canTryChallenge();

}  // namespace game
