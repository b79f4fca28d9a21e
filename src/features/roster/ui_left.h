// What is shown of the selected hero.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Toggles;

/// Where a hero is looked at.
enum class HeroView { Team, Bag, Store };

class UI_Left final : public OnlyOne<UI_Left> {
 public:
  enum Page { Attributes, Talents, Class };  ///< of the detail view
  int page = Attributes;

  // His sheet
  Ref<Object> left_base;
  Ref<Object> moreValues, leftStores;  ///< its lower part: his other values, or what recruiting him takes
  Ref<Object> btn_nickname;
  Ref<Object> skills, skillsBelow, skillsOnStage;  ///< and their two places: below the sheet or him
  Ref<Button> btn_RoleSet;                         ///< shows him in detail

  // In the detail view
  Ref<UI_Toggles> left_toggle;
  Ref<Button> page_base, page_talent, page_tansfer;
  Ref<Object> red_talent, red_tansfer;          ///< something can be done on these pages
  Ref<Object> equipment;                        ///< beside the sheet
  Ref<Object> leftTeams;                        ///< what is chosen for heroes of the team
  Ref<Object> left_talent, left_tansfer;        ///< the wide pages
  Ref<Object> left_short;                       ///< his main values beside them
  Ref<Object> slots, slotsBeside, slotsOnPage;  ///< his talent slots, and their two places

  /// Opens over the panel that looks at the hero.
  void CallLeftSet(HeroView view);
  void ShowPage(int newPage);
  void ShowRedPoints();

 protected:
  void started() override;

 private:
  void placeOver(const Ref<Object>& panel);
};

}  // namespace game
