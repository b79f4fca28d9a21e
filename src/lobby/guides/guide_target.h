// What a guide of the lobby points at.
#pragma once

#include <functional>
#include <string>

#include "game.h"

namespace game {

class GuideTarget {
 public:
  /// A widget by its name, "btn_team", or one somewhere below another, "level_pop/btn_goBattle".
  GuideTarget(const char* path, float seconds = 2.5f);
  GuideTarget(std::function<Ref<Object>()> find) : find_(std::move(find)) {}

  std::string name;       ///< empty for what has none
  float patience = 2.5f;  ///< in seconds; then the step is left out
  std::string says;       ///< term of what the steward says there; empty: nothing new
  /// Tells what the player lacks when a tour ends because this isn't there.
  std::function<std::string()> lacks;

  /// Absent while the player can't see it or press it.
  Ref<Object> seen() const { return find_(); }

 private:
  std::function<Ref<Object>()> find_;
};

/// Whether the player can reach and press a widget now.
bool canBePressed(const Object& widget);

// What has no name of its own. The first one that is to be seen counts.
GuideTarget SetClickToTeamRole(int row = -1);                     ///< of the team; -1: anybody
GuideTarget SetClickToTeamRole_HaveWeaponQualityIs(int quality);  ///< of the team; or with a finer one
/// Of the team whoever carries a weapon for which `whyNot` has no reason.
GuideTarget heroWithWeapon(std::string (*whyNot)(const std::string& weaKey));
GuideTarget heroWithDeviceSlot();  ///< of the team; a free one if there is any
GuideTarget heroWithDevice();      ///< of the team
// Of the team whoever can gain now; or anybody
GuideTarget heroToRaise();
GuideTarget heroToArm();
GuideTarget heroForATalent();
GuideTarget heroToChange();
GuideTarget heroWithCore();      ///< that can be made finer
GuideTarget SetClickToTeamBG();  ///< a free one of the team; others cost gold
/// In the tavern, among those whom the player can recruit; anybody when nobody of that row is there.
GuideTarget SetClickToHeroStoreOneRole(int row);
GuideTarget SetClickTalentHomeOneTalent();  ///< one that can rise, or any
GuideTarget geniusToLearn();
GuideTarget storyLevel(int row);  ///< on the chapter map, whose page it opens
/// Once the chapter map shows that difficulty. When all its battles are won, the last one.
GuideTarget nextBattleOn(int difficulty);
GuideTarget SetClickToWeaponLevelUpItemGrid();  ///< an item that is only there to be fed to weapons
GuideTarget weaponToFeed();                     ///< in the bag of weapons
GuideTarget deviceSlot();                       ///< of the weapon shown; a free one if there is any
GuideTarget fittedDevice();                     ///< in the weapon shown
GuideTarget looseDevice();                      ///< among all that are in no weapon
GuideTarget coreToImprove();                    ///< in a slot of the hero shown
GuideTarget SetClickToBPrintBag();              ///< among the blueprints for a bench of the forge
GuideTarget caseToOpen();                       ///< on the page of devices there
GuideTarget SetClickToUserSkill(int skill);     ///< in the list of the captain's commands
GuideTarget weakestInvader();
GuideTarget itemInBag(int item);     ///< on the bag's first page
GuideTarget SetClickGem();           ///< beside the rune page, the first of the list
GuideTarget SetClickInRuneOneGem();  ///< the first that lies on the rune page
GuideTarget harbourCargo();          ///< "Claim"; while nothing has come, what the harbour earns
/// Beside the slots of a hero; any core when there is none of that talent.
GuideTarget SetClickToTalentBook(int talentLine);

}  // namespace game
