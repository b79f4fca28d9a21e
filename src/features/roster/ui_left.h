// The panel at the left about the selected hero.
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

  Ref<Label> tx_name, tx_dingwei, tx_level;
  Ref<Object> left_base;    ///< values and equipment
  Ref<Object> leftTeams;    ///< what is chosen for heroes of the team
  Ref<Button> btn_RoleSet;  ///< shows the hero in detail

  void ShowHero(const std::string& chKey);
  /// Opens over the panel that looks at the hero.
  void CallLeftSet(HeroView view);

 protected:
  void created() override;

 private:
  void placeOver(const Ref<Object>& panel);
};

}  // namespace game
