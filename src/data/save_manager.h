// The signed-in player's account in memory, and the registry of all tables.
#pragma once

#include "data/state/items_state.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "data/state/runes_state.h"
#include "data/state/store_state.h"
#include "data/state/talents_state.h"
#include "data/state/tasks_state.h"
#include "data/state/time_state.h"
#include "data/state/weapons_state.h"
#include "data/tables.h"
#include "engine/scene/only_one.h"

namespace game {

/// One lives for the whole run, put together from one record for each concern. The game service's copy is the
/// truth: it fills these fields after every sign-in; panels change them locally and send the changes back.
/// Code that needs one or two of the records includes only those: `ItemsState::me`.
class SaveManager final : public OnlyOne<SaveManager>,
                          public Tables,
                          public ItemsState,
                          public RosterState,
                          public TalentsState,
                          public WeaponsState,
                          public RunesState,
                          public LevelsState,
                          public StoreState,
                          public TasksState,
                          public TimeState,
                          public RunState {
 public:
  using OnlyOne::me;  ///< absent until somebody has signed in
 protected:
  void created() override;

 private:
  /// Waits for the content, has the tables loaded, and derives what is looked up in them.
  Routine AwakeSet();
};

}  // namespace game
