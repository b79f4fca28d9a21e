/*
 * Brings the player's account up in steps. The object is kept alive and starts a routine that
 * waits for the content, has the tables loaded and stops if one is missing or empty. Only then
 * does it derive the lookups and read back what is stored on this computer. The templates at the
 * end lead from each record's own `me` to this one object.
 */
#include "data/save_manager.h"

#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "data/mobile_log.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "rules/positions.h"
#include "ui/key_strings.h"
#include "ui/lg.h"

namespace game {

BEHAVIOUR(SaveManager) {}

void SaveManager::created() {
  OnlyOne::created();
  object().keepAlive();
  if (PlayFabManager::me) PlayFabManager::me->DownLoadExchangeRate();
  start(AwakeSet());
  lobbyRoleKey = world().stores().preferences.get("lobbyRoleKey", "");
}

Routine SaveManager::AwakeSet() {
  // The two waits keep the order: local data is requested once the update files are done, and the
  // tables are looked at once that request is done.
  co_await until([] { return BundleManager::b_getInUpdateDirectoryFilesOver; });
  BundleManager::me->GetLocalData();
  co_await until([] { return BundleManager::b_getlocalDataOver; });
  bool isWhole = true;
  // Stops looking after the first failure, and tests the pointer before Count, so a table that is
  // absent isn't dereferenced.
  forEachTable(*this,
               [&](const auto& table, const char*) { isWhole = isWhole && table && table->Count() > 0; });
  if (!isWhole) {
    const bool withoutBundles = LoginCheck::me && LoginCheck::me->b_lobbyAndDataNotUseBundle;
    log::error(withoutBundles
                   ? "调试模式下需要把Data和Level文件拖拽到Resources目录里！！"
                   : "The game's tables are missing: there is no bundle com/data, or it is damaged");
    if (PlayFabManager::me)
      PlayFabManager::me->popBeforeSignIn(KeyStrings::ReplaceF1(LG::St("L_er_content"), "com/data"));
    // Nothing below runs without whole tables: no lookups are derived and no stored data is
    // loaded.
    co_return;
  }

  AwakeGetGemAttNames();
  AwakeGemList();
  AwakeSetList();
  GetWeaponAttName();
  GetJobList();
  SetTaskToDic();

  LoadFollowData();
  LoadNewGameInfoOver();
  const int team = world().stores().saveFile.get(SignInState::ownKey("selectTeamID"), 1);
  // A stored number outside the range is pulled to its nearest end, so 0 becomes team 1.
  _selectTeamID = std::clamp(team, 1, kTeams);
  if (const Ref<mobileLog> onScreen = object().get<mobileLog>()) onScreen->setEnabled(true);
}

template <class Part>
Part& PlayersPart<Part>::operator*() const {
  // Converts to the base class Part, so callers change the account itself and not a copy.
  return *SaveManager::me;
}
template <class Part>
PlayersPart<Part>::operator bool() const {
  return bool(SaveManager::me);
}
// The bodies above are visible in this file only, so a new record needs its line here or code that
// uses its `me` won't link.
template struct PlayersPart<Tables>;
template struct PlayersPart<ItemsState>;
template struct PlayersPart<RosterState>;
template struct PlayersPart<TalentsState>;
template struct PlayersPart<WeaponsState>;
template struct PlayersPart<RunesState>;
template struct PlayersPart<LevelsState>;
template struct PlayersPart<StoreState>;
template struct PlayersPart<TasksState>;
template struct PlayersPart<TimeState>;
template struct PlayersPart<RunState>;

}  // namespace game
