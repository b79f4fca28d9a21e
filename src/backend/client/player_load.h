// The load of the player's state after a sign-in.
#pragma once

#include "backend/calls/load.h"
#include "game.h"

namespace game {

/// Three calls, each sent when the one before has been answered.
struct PlayerLoad {
  Ref<Object> saveManagerCach;     ///< template of the player's state
  bool loadingServerOver = false;  ///< the player's state is complete

  void StartGetData();

 private:
  Routine GetDataFormServer();
  Routine closeSeason();
};

}  // namespace game
