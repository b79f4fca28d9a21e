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
GuideTarget heroWithDeviceSlot();                                 ///< of the team
// Of the team whoever can gain now; or anybody
GuideTarget heroToRaise();
GuideTarget heroToArm();
GuideTarget heroForATalent();
GuideTarget heroToChange();
GuideTarget SetClickToTeamBG();                   ///< a free one of the team; others cost gold
GuideTarget SetClickToHeroStoreOneRole(int row);  ///< in the tavern; anybody when nobody of that row is there
GuideTarget SetClickTalentHomeOneTalent();        ///< one that can rise, or any
GuideTarget geniusToLearn();
GuideTarget storyLevel(int row);                ///< on the chapter map, whose page it opens
GuideTarget nextBattleOn(int difficulty);       ///< once the chapter map shows that difficulty
GuideTarget SetClickToWeaponLevelUpItemGrid();  ///< an item that is only there to be fed to weapons
GuideTarget SetClickToUserSkill(int skill);     ///< in the list of the captain's commands
GuideTarget weakestInvader();
GuideTarget itemInBag(int item);     ///< on the bag's first page
GuideTarget SetClickGem();           ///< beside the rune page, the first of the list
GuideTarget SetClickInRuneOneGem();  ///< the first that lies on the rune page
GuideTarget harbourCargo();          ///< "Claim"; while nothing has come, what the harbour earns
/// Beside the slots of a hero; any core when there is none of that talent.
GuideTarget SetClickToTalentBook(int talentLine);

}  // namespace game
