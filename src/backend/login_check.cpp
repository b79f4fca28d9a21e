#include "backend/login_check.h"

#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "features/not_there_yet.h"

namespace game {

Ref<LoginCheck> LoginCheck::me;

BEHAVIOUR(LoginCheck) {
  FIELD(b_closeUpDate);
  FIELD(b_lobbyAndDataNotUseBundle);
  FIELD(bundleManagerCach);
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
  if (b_closeUpDate) BundleManager::b_getInUpdateDirectoryFilesOver = true;
  co_await until([] { return BundleManager::b_getInUpdateDirectoryFilesOver; });
  PlayFabManager::me->StartGetData();
  co_await until([] { return PlayFabManager::me->loadingServerOver; });
  BundleManager::me->GoLobby();
}

void LoginCheck::SetServerVison(const std::string&) {
  notThereYet("LoginCheck::SetServerVison");
}

void LoginCheck::ClearAllDwonLoadFiles() {
  notThereYet("LoginCheck::ClearAllDwonLoadFiles");
}

void LoginCheck::StopIdleCheck() {
  notThereYet("LoginCheck::StopIdleCheck");
}

void LoginCheck::ClearLoginPannel(bool) {
  notThereYet("LoginCheck::ClearLoginPannel");
}

}  // namespace game
