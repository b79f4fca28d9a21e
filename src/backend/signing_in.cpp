// The calls that open an account, and their failures.
#include "backend/signing_in.h"

#include "backend/daily_limit.h"
#include "backend/login_data_manager.h"
#include "backend/play_fab_manager.h"
#include "backend/saved_game_help.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

bool LoginCheck::beginSignIn() {
  const bool sceneEnds = !PlayFabManager::me;
  if (startToLobby || sceneEnds) return false;
  ShowWaitAni(true);
  return true;
}

void LoginCheck::signedIn(const calls::SignedIn& player, const std::string& email) {
  if (std::exchange(startToLobby, true)) return;
  PlayFabManager::SaveAccount({email, player.session});
  PlayFabManager::me->anonymousMode = email.empty() && player.session.empty();
  PlayFabManager::playfabID = player.playerID;
  PlayFabManager::userName = player.playerID.substr(0, 7);
  start(OnLoginSuccess(player.newlyCreated));
}

bool LoginCheck::UseLoginResult() {
  const auto result = std::exchange(LoginDataManager::loginResult, {});
  if (result) signIn(*result, "");
  return result.has_value();
}

void LoginCheck::OnLoginFailure(const std::string& reason, const std::string& email) {
  UIManager& ui = *UIManager::uiManager;
  ShowWaitAni(false);
  email_password->set("");
  const bool wasTyped = loginWithEmailPannle->activeSelf() || registerPannel->activeSelf();
  if (reason == calls::kBanned) {
    PlayFabManager::ForgetAccount();
    return PlayFabManager::me->popBeforeSignIn(LG::St("L_ban_des"));
  }
  if (reason == calls::kAddressTaken) {
    email_id->set(email);
    btn_reback->object().setActive(true);
    return ui.CallPrompt(LG::St("L_lgn_samem"), kLongToast);
  }
  if (reason == calls::kWrongPassword) {
    wrongPasswords(email).count();
    btn_reback->object().setActive(true);
    return ui.CallPrompt(LG::St("L_lgn_nomc"), kLongToast);
  }
  if (reason == calls::kNoAccount) {
    if (!wasTyped) PlayFabManager::ForgetAccount();
    ui.CallPrompt(LG::St("L_lgn_nomm"), kLongToast);
  } else if (reason == calls::kNoSession) {
    PlayFabManager::EndSession();
    ui.CallPrompt(LG::St("L_lgn_again"), kLongToast);
  } else if (!helpWithSavedGame(reason, *this, [this] { AwakeSet(false); })) {
    ui.CallPrompt(LG::St("L_er_network"), kLongToast);
  }
  if (!wasTyped) AwakeSet(true);
}

}  // namespace game
