/*
 * Loads the player's state in one routine that runs over many frames. It makes sure that a state
 * exists, lets the service close the season, then asks for items and hero store side by side. Each
 * of these two answers raises a shared counter, and the routine goes on when both are in. Only
 * then are the values that depend on the whole state set and the load declared complete.
 */
#include "backend/client/player_load.h"

#include "backend/ask.h"
#include "backend/play_fab_manager.h"
#include "data/save_manager.h"
#include "engine/base/log.h"
#include "service/saved_game.h"

namespace game {

namespace {

void enterTime(const calls::ServerTime& time) {
  SaveManager& player = *SaveManager::me;
  player.enterServerTime(time.nowTime);
  log::info("获取时差：" + std::to_string(player.jetLagMinutes));
}

/// These calls ask for nothing that could be refused, unless the account holds what can't be.
Otherwise unlessUnusable() {
  return {.refused = [](const std::string&) { PlayFabManager::me->showTrouble(SavedGameError::kDamaged); }};
}

}  // namespace

void PlayerLoad::StartGetData() {
  PlayFabManager::me->start(GetDataFormServer());
}

Routine PlayerLoad::GetDataFormServer() {
  PlayFabManager& backend = *PlayFabManager::me;
  if (!SaveManager::me) world().copy(saveManagerCach);
  loadingServerOver = false;
  // Weapons are read by the names that the state finds in its tables, heroes by the selected team.
  co_await until([] { return !SaveManager::me->list_weaAttName.empty(); });

  co_await LoadServer_SeasonOverSetData();
  _getServerCount = 0;
  LoadServer_haveItems();
  LoadServer_HeroStoreData();
  // A refused call shows trouble instead of counting, so the routine stays here and
  // loadingServerOver remains false.
  co_await until([this] { return _getServerCount == _getServerFull; });
  SaveManager& player = *SaveManager::me;
  // Decided anew from the levels, whatever LoadServer_HaveRole_Server has set before.
  SaveManager::itsNewGame = player.dic_levelOpen.empty();
  player.FixItemZero();
  backend.UseDroppedData_Level();
  loadingServerOver = true;
}

Routine PlayerLoad::LoadServer_SeasonOverSetData() {
  constexpr float kSeasonEnd = 4.2f;  // seconds that the service takes
  enum { Waiting, Running, Ended } season = Waiting;
  // Refers to a local of this routine, which stays alive because the routine waits below until the
  // answer has changed it.
  const auto told = [&season](bool hasEnded) { season = hasEnded ? Ended : Running; };
  tell(calls::SeasonOverSetData{}, *PlayFabManager::me, told, unlessUnusable());
  co_await until([&season] { return season != Waiting; });
  if (season == Ended) co_await realSeconds(kSeasonEnd);
}

void PlayerLoad::LoadServer_haveItems() {
  const auto told = [this] {
    log::info("角色：数据获取完毕");
    ++_getServerCount;
  };
  tell(calls::GetUserItems{}, *PlayFabManager::me, told, unlessUnusable());
}

void PlayerLoad::LoadServer_HeroStoreData() {
  const auto told = [this](const calls::ServerTime& time) {
    enterTime(time);
    log::info("酒馆：数据获取完毕");
    ++_getServerCount;
  };
  tell(calls::RefeshHeroStoreList{}, *PlayFabManager::me, told, unlessUnusable());
}

}  // namespace game
