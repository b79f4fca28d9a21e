// The classes and camps that enough heroes of the team share.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

struct TeamBonds {
  Ref<Object> jobIconGrid, mettleIconGrid;  ///< classes and camps
  Ref<Object> activationLobby;              ///< template of an icon: the mark, and how many heroes there are

  /// Shows the bonds of the selected team.
  void AwakeJobMettleIcon();

  /// The class of an owned hero; 0, with a report, for others.
  static int GetJobID(const std::string& chKey);
  /// The camp of a row of the hero table, 1 or 2.
  static int GetMettleID(int tankLine);
  /// How many heroes of the team are of a class, or of a camp.
  static int membersInTeam(bool ofClass, int id);
};

}  // namespace game
