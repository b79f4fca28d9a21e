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
  inline static Ref<SaveManager> me;

  // The battle that runs or comes next
  inline static int battleMode = 0;        ///< 1 two bases, 3 endless loop, else standard
  inline static bool gamePause = false;    ///< units, enemies and waves stand still
  inline static bool ty_withList = false;  ///< the opponent of a two-base battle is the fixed one below
  inline static TuYangEnemysDataClass ty_tuyangData;

  // Choices and marks of this run
  inline static std::string lobbyRoleKey;        ///< the hero who stands in the lobby
  inline static bool closeBtext = false;         ///< no floating damage numbers
  inline static bool b_autoAlterChoice = false;  ///< buys population in battle as soon as there is gold
  inline static bool b_buyHeroNotShowDetail = false;
  inline static bool audioStop = false;
  inline static bool b_fpsIsLow = false;  ///< a slow computer: the lobby leaves out what only decorates
  inline static bool itsNewGame = false;  ///< the account had no heroes yet
  bool _PCVersion = false;
  int _tiliMax = 200, _pataTicketMax = 100;  ///< caps shown beside the counts

  void ModeSet(int layout) { battleMode = layout; }

 protected:
  void created() override;

 private:
  /// Waits for the content, has the tables loaded, and derives what is looked up in them.
  Routine AwakeSet();
};

}  // namespace game
