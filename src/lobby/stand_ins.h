// Panels that the lobby waits for and that are still to come. Each ends at once what its caller waits for,
// and goes when the panel is there.
#pragma once

#include "lobby/lobby_manager.h"

namespace game::standIns {

/// What is given on each of seven days.
inline void showSevenDays() {
  LobbyManager::me->InLobbyShow();
}

}  // namespace game::standIns
