/*
 * Runs the exchange with the game service from one sign-in to the next. Each frame lets the
 * service work and, once the player's state is loaded, sends what has changed every half second; a
 * pause sends it at once. The way back to the sign-in goes through ErrorToRetrun(), which saves,
 * disables this object and loads the login scene. The next instance destroys this one in
 * created().
 */
#include "backend/play_fab_manager.h"

#include "backend/client/account_changed.h"
#include "content/bundle_manager.h"
#include "data/save_manager.h"
#include "engine/base/finally.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_loading.h"
#include "service/local_cloud.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

BEHAVIOUR(PlayFabManager) {
  FIELD(saveManagerCach).optional();
}

PlayFabManager::PlayFabManager() : cloud_(std::make_unique<LocalCloud>()) {}
PlayFabManager::~PlayFabManager() = default;

void PlayFabManager::created() {
  // Read before OnlyOne::created(), so that it means the predecessor and not this object.
  const Ref<PlayFabManager> last = me;
  OnlyOne::created();
  object().keepAlive();
  // What is left of whoever played before, which the last scene still used, and what waited for answers that
  // never come
  if (last) {
    last->cloud().letGo();
    last->object().destroy();
  }
  if (SaveManager::me) SaveManager::me->object().destroy();
  UIManager::openWait = UIManager::toServing = false;
  TasksState::tasksCounted.add(
      *this, [this](const std::vector<std::string>& steps) { start(SaveTaskLodingIE(steps)); });
}

void PlayFabManager::frame() {
  cloud_->frame();
  watchDevice();
  constexpr float kBetweenSaves = 0.5f;
  sinceSent_ += gameClock().realDelta();
  // Before the load is over, nothing here may be sent: the local state isn't yet what the service
  // has for this player.
  if (sinceSent_ >= kBetweenSaves && loadingServerOver) sendUnsaved();
  allowChat();
  const bool isUntold = !farewell_.text.empty() && UI_PopCom::me && !UI_PopCom::me->b_iAmOpen;
  if (isUntold) showFarewell();  // the scene has changed meanwhile
  tellTrouble();
}

void PlayFabManager::sendUnsaved() {
  // Restarts the half second for whoever calls, so a save on pause also postpones the next one
  // from frame().
  sinceSent_ = 0;
  sendRosterChanges();
  sendEquipmentChanges();
  if (geniusIsChge) SaveToServer_Genius();
  GetServer_HandBookAwakeStatus();
}

void PlayFabManager::applicationPaused(bool paused) {
  if (!paused || !loadingServerOver) return;
  hurry();
  accountIsLeft();
  sendUnsaved();
}

void PlayFabManager::ErrorToRetrun(bool frmSignOut) {
  applicationPaused(true);  // what isn't saved yet
  world().stores().preferences.set("frmSignOut", int(frmSignOut));
  userName.clear();
  setEnabled(false);
  BundleManager::me->LoadOneAB("scene/login");
  // In the lobby its loading screen changes the scene; elsewhere there is none, and the scene is
  // loaded directly.
  if (LobbyManager::me) {
    const Ref<UI_Loading> loading = LobbyManager::me->ui_loading;
    UIManager::uiManager->SetOpenPannel_LastSibling(loading->object());
    loading->LoadLevel(0, 0.1f);
  } else {
    world().loadScene("login");
  }
}

void PlayFabManager::ReturnOnceSaved(bool frmSignOut) {
  start(returnOnceSavedIE(frmSignOut));
}

/// What fails for long is told, with a way out.
Routine PlayFabManager::returnOnceSavedIE(bool frmSignOut) {
  constexpr float kLook = 0.1f;
  ++UIManager::waitsUnderWay;
  // Matches the increment above on each way out of the routine; a count left over would keep the
  // game looking busy.
  const Finally over(*this, [] { --UIManager::waitsUnderWay; });
  applicationPaused(true);
  // The wait has no time limit, and each round may send something new that has to be answered too.
  while (!allAreAnswered()) {
    co_await realSeconds(kLook);
    sendUnsaved();  // a newer choice follows the answer to the last one
  }
  ErrorToRetrun(frmSignOut);
}

void PlayFabManager::popBeforeSignIn(const std::string& text, const char* button, const char* title) {
  // Kept as well as shown: without a box showFarewell() does nothing, and frame() tries again
  // whenever it finds a box that isn't open.
  farewell_ = {LG::St(text), LG::St(button), LG::St(title)};
  showFarewell();
}

void PlayFabManager::NetWorkErroPop() {
  popBeforeSignIn("L_tip_networker");
}

void PlayFabManager::NetWorkOfflineLongPop() {
  sendUnsaved();
  popBeforeSignIn("L_tip_longtimenoani");
}

void PlayFabManager::showFarewell() {
  const Ref<UI_PopCom> box = UI_PopCom::me;
  if (!box) return;
  UIManager::uiManager->HideCanvasFreezeMask();  // of somebody who waits in vain
  UIManager::uiManager->ForceCloseWaitBuy();
  box->buttonOK->onClick.set(*this, [this] { ErrorToRetrun(true); });
  box->CallForcePopCom(farewell_.text, farewell_.button, farewell_.title);
}

}  // namespace game
