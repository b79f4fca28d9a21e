// The load of the player's state after a sign-in.
#pragma once

#include "backend/calls/load.h"
#include "game.h"

namespace game {

struct PlayerLoad {
  Ref<Object> saveManagerCach;     ///< template of the player's state, where somebody plays
  bool loadingServerOver = false;  ///< the player's state is complete

  void StartGetData();

 private:
  Routine GetDataFormServer();
  /// Waits until the season is closed, if it has ended.
  Routine LoadServer_SeasonOverSetData();
  void LoadServer_haveItems();
  void LoadServer_HeroStoreData();

  static constexpr int _getServerFull = 2;
  int _getServerCount = 0;  ///< answers that are there, of _getServerFull
};

}  // namespace game
