// Letting a hero go.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// On the button that does it. Who is locked or stands on a team can't go.
class UI_TalentDeportation final : public OnlyOne<UI_TalentDeportation> {
 public:
  // Whether the selected hero has to stay for that. A toast tells why.
  bool B_RoleIsLock() const;
  bool B_RoleInTeam() const;

  void BtnDeportation();

 private:
  Routine Deportation(std::string hero);
  void Cloud_Deportation(const std::string& hero);
  /// The hero has left.
  void TalentDeportation_SetOver(const std::string& hero);
};

}  // namespace game
