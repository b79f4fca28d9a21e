// The load of the player's state after a sign-in.
#pragma once

#include "engine/base/json.h"
#include "game.h"

namespace game {

/// Nine answers, each asked for when the one before has been entered into SaveManager. Whatever goes wrong
/// with one leads back to the sign-in.
struct PlayerLoad {
  Ref<Object> saveManagerCach;     ///< template of the player's state
  bool startCheck = false;         ///< a load is running
  bool loadingServerOver = false;  ///< the player's state is complete
  int _getServerCount = 0;         ///< answers entered; -1 before the first
  int _getServerFull = 8;

  void StartGetData();

 protected:
  /// Ends the load when all answers are there. Once each frame.
  void checkLoad();

 private:
  Routine GetDataFormServer();

  // What each answer tells is entered into the player's state
  void LoadServer_SeasonOverSetData(const Json& answer);
  void LoadServer_HaveRole_Server(const Json& answer);
  void LoadServer_HaveItems_OverSet(const Json& answer);
  void LoadServer_LevelOpenInfo_OverSet(const Json& answer);
  void LoadServerGetDay_Overset(const Json& answer);
  void LoadServer_GetWeek(const Json& answer);
  void GetServer_GetStoreData_OverSet(const Json& answer);
  void Cloud_LoadHeroStore_OverSet(const Json& answer);
  void LoadServer_GetTaskData_Overset(const Json& answer);

  bool seasonHasEnded_ = false;
};

}  // namespace game
