// The calls that open an account, and their failures.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/answers.h"
#include "backend/daily_limit.h"
#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "backend/saved_game_help.h"
#include "engine/base/log.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr std::string_view kNoAccount = "User not found", kNoSession = "Session not found",
                           kWrong = "Invalid email address or password",
                           kTaken = "Email address not available",
                           kBanned = "The account making this request is currently banned";

/// The service has heard the call and said no. Anything else is trouble with the connection.
bool isRefusal(std::string_view reason) {
  constexpr std::string_view kAll[] = {kNoAccount, kNoSession, kWrong, kTaken, kBanned};
  return std::ranges::find(kAll, reason) != std::end(kAll) || reason.starts_with("L_save_");
}

}  // namespace

void LoginCheck::signIn(const CloudCall& call, const std::string& email) {
  constexpr int kResends = 5;
  const bool sceneEnds = !PlayFabManager::me;
  if (startToLobby || sceneEnds) return log::info("Same To Lobby");
  ShowWaitAni(true);
  const auto failed = [this, call, email](const std::string& reason) {
    log::info("登入失败：" + reason);
    if (isRefusal(reason) || _reloginCount >= kResends) return OnLoginFailure(reason, email);
    log::info("自动重试：" + std::to_string(++_reloginCount));
    signIn(call, email);
  };
  const auto answered = [this, email, failed](const Json& player) {
    if (player.is_null()) return failed("no answer");
    if (std::exchange(startToLobby, true)) return log::info("startToLobby");
    PlayFabManager::SaveAccount({email, textIn(player, "session")});
    PlayFabManager::me->anonymousMode = email.empty();
    PlayFabManager::playfabID = textIn(player, "playerID");
    PlayFabManager::userName = PlayFabManager::playfabID.substr(0, 7);
    start(OnLoginSuccess(player.value("newlyCreated", false)));
  };
  PlayFabManager::me->cloud().call(call, *this, answered, failed);
}

void LoginCheck::OnLoginFailure(const std::string& reason, const std::string& email) {
  UIManager& ui = *UIManager::uiManager;
  ShowWaitAni(false);
  email_password->set("");
  const bool wasTyped = loginWithEmailPannle->activeSelf() || registerPannel->activeSelf();
  if (reason == kBanned) {
    PlayFabManager::ForgetAccount();
    return PlayFabManager::me->popBeforeSignIn(LG::St("L_ban_des") + LG::St("L_ban_help"));
  }
  if (reason == kTaken) {
    email_id->set(email);
    btn_reback->object().setActive(true);
    return ui.CallPrompt(LG::St("L_lgn_samem"), kLongToast);
  }
  if (reason == kWrong) {
    wrongPasswords(email).count();
    btn_reback->object().setActive(true);
    return ui.CallPrompt(LG::St("L_lgn_nomc"), kLongToast);
  }
  if (reason == kNoAccount) {
    if (!wasTyped) PlayFabManager::ForgetAccount();
    ui.CallPrompt(LG::St("L_lgn_nomm"), kLongToast);
  } else if (reason == kNoSession) {
    PlayFabManager::SaveAccount({email, ""});
    ui.CallPrompt(LG::St("L_lgn_again"), kLongToast);
  } else if (!helpWithSavedGame(reason, *this, [this] { AwakeSet(false); })) {
    ui.CallPrompt(LG::St("L_er_network"), kLongToast);
  }
  if (!wasTyped) AwakeSet(true);
}

}  // namespace game
