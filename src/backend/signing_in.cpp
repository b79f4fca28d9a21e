// The calls that open an account, and their failures.
#include "backend/signing_in.h"

#include "backend/login_data_manager.h"
#include "backend/my_gmae_server_path.h"
#include "backend/play_fab_manager.h"
#include "backend/saved_game_help.h"
#include "content/bundle_manager.h"
#include "engine/base/log.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

// Gate for signIn(), which sends nothing on false. That happens after a success, and while
// PlayFabManager is disabled because ErrorToRetrun() is already leaving the scene. On true the
// wait animation runs until FailureSet() or the change to the lobby.
bool LoginCheck::beginSignIn() {
  if (startToLobby) log::info("Same To Lobby");
  const bool sceneEnds = !PlayFabManager::me->enabled();
  if (startToLobby || sceneEnds) return false;
  ShowWaitAni(true);
  return true;
}

void LoginCheck::OnLoginSuccess(const calls::SignedIn& result, const std::string& email) {
  // Comes before anything is stored, so a banned account is neither remembered nor let into the
  // lobby.
  if (!result.ban.empty()) return GetUserBanAndShowPop(result.ban);
  // Only the first success passes; a later answer finds the flag set and changes nothing.
  if (std::exchange(startToLobby, true)) return log::info("startToLobby");
  SignInState::SaveAccount({email, result.session});
  PlayFabManager::me->anonymousMode = email.empty() && result.session.empty();
  PlayFabManager::playfabID = result.playerID;
  // The first seven characters serve as a name: "A1B2C3D4E5" gives "A1B2C3D". A shorter ID is
  // taken whole.
  PlayFabManager::userName = result.playerID.substr(0, 7);
  PlayFabManager::countryCode = MyGmaeServerPath::countyCode;
  start(welcome(result.newlyCreated));
}

bool LoginCheck::UseLoginResult() {
  // Taken out, so a second call finds nothing and returns false instead of signing in twice with
  // the same result.
  const auto result = std::exchange(LoginDataManager::loginResult, {});
  if (result) signIn(*result, "");
  return result.has_value();
}

void LoginCheck::FailureSet() {
  ShowWaitAni(false);
  email_password->set("");
}

void LoginCheck::OnLoginFailure(const std::string& reason, const std::string& email,
                                const std::function<void()>& sameAgain) {
  log::info("登入失败：" + reason);
  UIManager& ui = *UIManager::uiManager;
  FailureSet();
  // The open panel tells where the attempt came from. With neither open it was the computer's own
  // account, and the sign-in has to be started again from here.
  const bool isNew = registerPannel->activeSelf(), wasTyped = isNew || loginWithEmailPannle->activeSelf();
  const bool isWrong = reason == calls::kWrongPassword;
  if (reason == calls::kAddressTaken || (isNew && isWrong)) return OnRegisterFailure(reason, email);
  if (isWrong) {
    WrongPassword(email, false);
    ShowHideReBackButton(true);
    return ui.CallPrompt(LG::St("L_lgn_nomc"), kLongToast);
  }
  // Whoever typed an address isn't signed in as somebody else afterwards
  const auto again = [this, wasTyped, sameAgain, isRemembered = SignInState::LoadAccount().has_value()] {
    if (wasTyped) return;
    // isRemembered was read when the failure came in, so it still holds after a button of the
    // saved game box has made the program forget the account.
    isRemembered ? AwakeSet(false) : sameAgain();
  };
  if (reason == calls::kNoAccount) {
    // A typed address that doesn't exist says nothing about the account remembered here, which
    // therefore stays.
    if (!wasTyped) SignInState::ForgetAccount();
    ui.CallPrompt(LG::St("L_lgn_nomm"), kLongToast);
  } else if (reason == calls::kNoSession) {
    SignInState::EndSession();
    ui.CallPrompt(LG::St("L_lgn_again"), kLongToast);
  } else if (!helpWithSavedGame(reason, *this, again)) {
    // The service is part of the program, so it is its content that it can't work with
    if (!BundleManager::list_inUpdateDirectoryFiles.empty()) {
      BundleManager::me->ClearAllDwonLoadFiles();
      return PlayFabManager::me->popBeforeSignIn("L_er_update");
    }
    ui.CallPrompt(LG::St("L_er_network"), kLongToast);
  }
  // Also reached while the box of helpWithSavedGame() is open; only the returns above skip it.
  if (!wasTyped) AwakeSet(true);
}

void LoginCheck::OnRegisterFailure(const std::string& reason, const std::string& email) {
  const bool isTaken = reason == calls::kAddressTaken;
  if (isTaken) {
    email_id->set(email);
    ShowHideReBackButton(true);
  }
  UIManager::uiManager->CallPrompt(LG::St(isTaken ? "L_lgn_samem" : "L_lgn_samec"), kLongToast);
}

void LoginCheck::GetUserBanAndShowPop(const calls::Ban& details) {
  // Needs at least one entry, which OnLoginSuccess() checks. The last one counts, and of its dates
  // the last; without a date the player gets the help text instead of an end.
  const auto& [ban_reason, ends] = *std::prev(details.end());
  const std::string ban_expires = ends.empty() ? "" : ends.back();
  const std::string until = LG::St("L_ban_maxday") + ban_expires + LG::St("L_ban_reson") + ban_reason;
  FailureSet();
  SignInState::ForgetAccount();
  PlayFabManager::me->popBeforeSignIn(LG::St("L_ban_des") +
                                      (ban_expires.empty() ? LG::St("L_ban_help") : until));
}

}  // namespace game
