// The signed-in player's account in memory, and the registry of all tables.
#pragma once

#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/runes_state.h"
#include "data/state/store_state.h"
#include "data/state/talents_state.h"
#include "data/state/tasks_state.h"
#include "data/state/time_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"

namespace game {

/// One lives for the whole run, put together from one record for each concern. The game service's copy is the
/// truth: it fills these fields after every sign-in; panels change them locally and send the changes back.
class SaveManager final : public Behaviour,
                          public Tables,
                          public ItemsState,
                          public RosterState,
                          public TalentsState,
                          public WeaponsState,
                          public RunesState,
                          public LevelsState,
                          public StoreState,
                          public TasksState,
                          public TimeState {
 public:
  static Ref<SaveManager> me;

  // The battle that runs or comes next
  static int battleMode;  ///< 1 two bases, 3 endless loop, else standard
  static bool gamePause;  ///< units, enemies and waves stand still
  static bool ty_withList;
  static TuYangEnemysDataClass ty_tuyangData;  ///< the fixed opponent of a two-base battle
  static int stepFailAndRestart;
  static bool saveLevelDataDoing;  ///< a level result is on its way to the game service
  static bool b_canRefeshChongTu;

  // Choices and marks of this run
  static std::string lobbyRoleKey;
  static bool closeBtext;  ///< no floating damage numbers
  static bool b_autoAlterChoice, b_buyHeroNotShowDetail, audioStop, b_fpsIsLow, itsNewGame;
  bool _PCVersion = false;
  int _tiliMax = 200, _pataTicketMax = 100;  ///< caps shown beside the counts

  void ModeSet(int layout) { battleMode = layout; }

 protected:
  void created() override;

 private:
  /// Waits for the content, has the tables loaded, and derives what is looked up in them.
  Routine AwakeSet();
  void DownLoadExchangeRate();
};

}  // namespace game
