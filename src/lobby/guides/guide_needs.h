// What has to be there for the guides of the lobby, so that none ends in nothing.
#pragma once

#include <string>

namespace game {

// For whom a guide is
bool teamCanBeFed();    ///< somebody's weapon
bool hasFoodForTeam();  ///< of what is only there to be fed to weapons
bool teamHasDeviceToRaise();
bool hasLooseDeviceToRaise();  ///< in no weapon

/// Another number once somebody has joined.
int heroesInTeam();

/// In a row.
int battlesWon(int difficulty);
/// The battle of the story that gives an item now: the next one, or else the last that gives it again. The
/// next one, too, while only later ones do. -1: nobody gives it there any more.
int battleWith(int item, int difficulty);
/// Some floor gives it, again or with its first victory.
bool lightspireGives(int item);
/// Some task whose reward wasn't taken, or that comes again.
bool tasksGive(int item);

// What the player lacks, in his language; empty: nothing
/// Somebody of the team with a weapon of this quality, or a finer one, for which `whyNot` has no reason.
std::string lacksWeapon(int quality, std::string (*whyNot)(const std::string& weaKey) = nullptr);
std::string lacksFood();
std::string lacksDeviceSlot();
std::string lacksLeadershipPoint();
std::string lacksRecruit();
std::string lacksHeroToJoin();
std::string lacksExperience();  ///< for the next level of any hero of the team
std::string lacksTalentToRaise();
std::string lacksCore();  ///< that can be made finer
std::string lacksChips();
std::string lacksFreeGem();
std::string lacksGemOnPage();
std::string lacksCase();   ///< or a free bench for it
std::string lacksBench();  ///< for weapons
std::string lacksChallenge();
std::string lacksInvader();  ///< while the next invasion is still to come
std::string lacksCard();     ///< whose chest is only there while it runs

}  // namespace game
