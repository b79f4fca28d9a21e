// Letting a hero go.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// On the button that does it. Who is locked or stands on a team can't go.
class UI_TalentDeportation final : public OnlyOne<UI_TalentDeportation> {
 public:
  // Whether the selected hero has to stay for that. `tells`: a toast says so.
  bool B_RoleIsLock(bool tells = true) const;
  bool B_RoleInTeam(bool tells = true) const;

  void BtnDeportation();

 private:
  Routine Deportation(std::string hero);
  void Cloud_Deportation(const std::string& hero);
  /// The hero has left.
  void TalentDeportation_SetOver(const std::string& hero);
};

}  // namespace game
