// What is shown of the selected hero.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Where a hero is looked at.
enum class HeroView { Team, Bag, Store };

class UI_Left final : public OnlyOne<UI_Left> {
 public:
  Ref<Object> equipment;    ///< weapon, talents and runes, in the detail view
  Ref<Object> leftTeams;    ///< what is chosen for heroes of the team
  Ref<Button> btn_RoleSet;  ///< shows the hero in detail
  Ref<Object> skills, skillsBelow,
      skillsOnStage;  ///< the hero's, and their two places: below his values or him

  /// Opens over the panel that looks at the hero.
  void CallLeftSet(HeroView view);

 private:
  void placeOver(const Ref<Object>& panel);
};

}  // namespace game
