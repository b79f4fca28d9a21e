// What the team screen is made of.
#pragma once

#include <vector>

#include "engine/anim/animator.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_ButtonDisHide;
class UI_ChHeadPoint;
class UI_Page;
class UI_WeaponHead;

struct TeamEditParts {
  // The team
  std::vector<Ref<Object>> teamPoints;               ///< the places of the ten positions
  std::vector<Ref<UI_ChHeadPoint>> uI_chHeadPoints;  ///< shown on those without a hero
  Ref<Object> team;                                  ///< holds the places
  Ref<Object> teamBgGrid;                            ///< keeps the positions that aren't shown
  std::vector<Ref<Button>> teamIDPageBtns;           ///< one for each team
  Ref<Toggle> toggle_edit;                           ///< shows how to take heroes off
  Ref<Label> tx_averageLevel, tx_allPop;             ///< the team's level and what it costs
  Ref<Button> btn_close;
  Ref<UI_ButtonDisHide> closeDisHide;  ///< what the screen covers

  // The heroes to choose from. While the hero bag is open, the first four are those of the bag.
  Ref<Object> choicePannel, choiceGrid;
  Ref<UI_Page> choiceAll;   ///< tab for all classes
  Ref<Label> tx_noRoleTip;  ///< instead of an empty list
  Ref<Object> headTemplate;
  Ref<Button> btn_selectRoleToTeam;
  Ref<Label> tx_choice;  ///< in whose place, if in anybody's

  // The selected hero
  Ref<Object> left;  ///< carries the UI_Left
  Ref<UI_WeaponHead> myWeapon;
  Ref<Label> teamOneCost;  ///< with the weapon
  Ref<Label> tx_needExp;
  Ref<Animator> needExp;  ///< plays when the position rises
  std::vector<Ref<Object>> efLevelUps;
};

}  // namespace game
