// Finds what guides point at and what has no name of its own: the first one that can be pressed counts.
#pragma once

#include "lobby/guides/guide_target.h"

namespace game {

// Heroes of the team
GuideTarget SetClickToTeamRole(int row = -1);  ///< -1: anybody
/// Whoever suits; or anybody.
GuideTarget heroWho(std::function<bool(const std::string& hero)> suits);
/// Whoever carries a weapon of this quality, or a finer one, for which `whyNot` has no reason.
GuideTarget SetClickToTeamRole_HaveWeaponQualityIs(
    int quality, std::string (*whyNot)(const std::string& weaKey) = nullptr);
GuideTarget heroWithDeviceSlot();  ///< a free one if there is any
GuideTarget heroToChange();        ///< to the next step of a class change
GuideTarget SetClickToTeamBG();    ///< a free position; others cost gold
/// In the tavern, among those whom the player can recruit; anybody when nobody of that row is there.
GuideTarget SetClickToHeroStoreOneRole(int row);

// Battles
GuideTarget storyLevel(int row);  ///< on the chapter map, whose page it opens
/// Once the chapter map shows that difficulty. When all its battles are won, the last one.
GuideTarget nextBattleOn(int difficulty);
GuideTarget weakestInvader();
GuideTarget harbourCargo();                  ///< "Claim"; while nothing has come, what the harbour earns
GuideTarget SetClickToUserSkill(int skill);  ///< in the list of the captain's commands

// Talents
GuideTarget SetClickTalentHomeOneTalent();  ///< one that can rise, or any
GuideTarget geniusToLearn();
GuideTarget coreToImprove();  ///< in a slot of the hero shown
/// Beside the slots of a hero; any core when there is none of that talent.
GuideTarget SetClickToTalentBook(int talentLine);

// Weapons and devices
GuideTarget SetClickToWeaponLevelUpItemGrid();  ///< an item that is only there to be fed to weapons
GuideTarget weaponToFeed();                     ///< in the bag of weapons
GuideTarget deviceSlot();                       ///< of the weapon shown; a free one if there is any
GuideTarget fittedDevice();                     ///< in the weapon shown
GuideTarget looseDevice();                      ///< among all that are in no weapon

// Forge, gems and the bag
GuideTarget SetClickToBPrintBag();   ///< among the blueprints for a bench of the forge
GuideTarget caseToOpen();            ///< on the page of devices there
GuideTarget SetClickGem();           ///< beside the rune page
GuideTarget SetClickInRuneOneGem();  ///< on the rune page; one that can rise, or any
GuideTarget itemInBag(int item);     ///< on its first page

/// In the store, the page of gift packs that bring the item that the player wants; else the first one.
GuideTarget packPage();

}  // namespace game
