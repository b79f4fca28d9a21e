#include "backend/login_check.h"

#include <filesystem>

#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/io/stores.h"
#include "game_version.h"
#include "ui/ui_manager.h"

namespace game {

namespace {
constexpr float kLeastTitleTime = 1.2f;  ///< seconds that the title is seen
}

Ref<LoginCheck> LoginCheck::me;

BEHAVIOUR(LoginCheck) {
  FIELD(b_closeUpDate);
  FIELD(b_lobbyAndDataNotUseBundle);
  FIELD(bundleManagerCach);
  FIELD(idleBar).optional();
  FIELD(loginPannel).optional();
  FIELD(tx_serverVersion);
}

void LoginCheck::created() {
  me = *this;
  gameClock().setTimeScale(1);
  if (!BundleManager::me) world().copy(bundleManagerCach)->setActive(true);
}

void LoginCheck::started() {
  start(signIn());
}

/// There is one player so far, who need not sign in.
Routine LoginCheck::signIn() {
  co_await until([] { return BundleManager::b_getInUpdateDirectoryFilesOver; });
  PlayFabManager::me->anonymousMode = true;
  // When the client goes, this scene begins anew
  PlayFabManager::me->GetServer_GetPost();
  co_await until(
      [] { return PlayFabManager::me && PlayFabManager::me->dic_postType_content.contains("postContent"); });
  PlayFabManager::me->StartGetData();
  co_await realSeconds(kLeastTitleTime);
  co_await until([] { return PlayFabManager::me && PlayFabManager::me->loadingServerOver; });
  BundleManager::me->GoLobby();
}

void LoginCheck::SetServerVison(const std::string& serverVison) {
  const std::vector<std::string> parts = split(serverVison, ' ');
  std::string date = parts.at(0), time = parts.at(1);
  std::erase(date, '/');
  std::erase(time, ':');
  tx_serverVersion->text = time + "-" + date;
  PlayFabManager::clientAndServerVerison = "AB=" + date + " " + time + " Client=" + kGameVersion;
}

void LoginCheck::ClearAllDwonLoadFiles() {
  start(clearDownloads());
}

Routine LoginCheck::clearDownloads() {
  UIManager::openWait = true;
  co_await nextFrame();  // so that the player sees it
  Stores& stores = world().stores();
  std::error_code failed;
  std::filesystem::remove_all(stores.folder() + "AssetBundles", failed);
  if (failed) log::error("Old updates can't be deleted: " + failed.message());
  stores.preferences.clear();
  for (const char* key : {"saveByte", "selectTeamID", "useBeiJingURL"}) stores.saveFile.remove(key);
  UIManager::openWait = false;
  log::info("老的更新文件删除完毕！！");
}

void LoginCheck::StopIdleCheck() {
  if (idleBar) idleBar->setActive(false);
}

void LoginCheck::ClearLoginPannel(bool b_clear) {
  if (loginPannel) loginPannel->setLocalScale(Vec3(b_clear ? 0.f : 1.f));
}

}  // namespace game
