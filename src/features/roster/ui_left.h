// What is shown of the selected hero.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Where a hero is looked at.
enum class HeroView { Team, Bag, Store };

class UI_Left final : public Behaviour {
 public:
  inline static Ref<UI_Left> me;

  Ref<Object> equipment;    ///< weapon, talents and runes, in the detail view
  Ref<Object> leftTeams;    ///< what is chosen for heroes of the team
  Ref<Button> btn_RoleSet;  ///< shows the hero in detail
  Ref<Object> skills, skillsBelow,
      skillsOnStage;  ///< the hero's, and their two places: below his values or him

  /// Opens over the panel that looks at the hero.
  void CallLeftSet(HeroView view);

 protected:
  void created() override;

 private:
  void placeOver(const Ref<Object>& panel);
};

}  // namespace game
