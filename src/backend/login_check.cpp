/*
 * Runs the login scene from its start until the program's version is settled. begin() waits for
 * the content check, then AwakeSet() picks a way in: a provider's result, what this computer
 * remembers, or a form. After a sign-in, welcome() takes new accounts past the daily limit and the
 * terms before the age check, and LoginSet() hands on the device ID and starts the wait for the
 * version. The waits are routines that poll fields and panels, so a field has to be reset before
 * the question that fills it.
 */
#include "backend/login_check.h"

#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/play_fab_manager.h"
#include "backend/signing_in.h"
#include "content/bundle_manager.h"
#include "engine/base/log.h"
#include "engine/io/stores.h"
#include "game_version.h"
#include "ui/audio_control.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/sounds.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(LoginCheck) {
  FIELD(b_closeUpDate);
  FIELD(b_lobbyAndDataNotUseBundle);
  FIELD(b_limitRegister);
  FIELD(b_needIDCard);
  FIELD(bundleManagerCach);
  FIELD(loginPannel);
  FIELD(checkBarSlider);
  FIELD(loadNetWorkPannel);
  FIELD(mp_tiaokuan);
  FIELD(btnBox);
  FIELD(loginWithEmailPannle);
  FIELD(registerPannel);
  FIELD(canEmptyLoginPannel);
  FIELD(idCardCheckP);
  FIELD(less18AgePannel);
  FIELD(InputName);
  FIELD(inputID);
  FIELD(email_id);
  FIELD(email_password);
  FIELD(email_regId);
  FIELD(email_regPassword);
  FIELD(btn_anonymous);
  FIELD(btn_clear);
  FIELD(btn_fix);
  FIELD(btn_reback);
  FIELD(btn_canEmptyLogin);
  FIELD(tx_clientVersion);
  FIELD(tx_serverVersion);
  ACTION(Btn_AnonyMousLogin);
  ACTION(Btn_OpenLoginPannle);
  ACTION(Btn_Login);
  ACTION(Btn_OpenRegisterPannle);
  ACTION(Btn_Register);
  ACTION(Btn_ShowAllWays);
  ACTION(SendRecoveryEmail);
  ACTION(Btn_ClearAllData);
  ACTION(Btn_FixClient);
  ACTION(GoCheckIDCard);
  ACTION(BtnCloseLess18Age);
}

void LoginCheck::created() {
  OnlyOne::created();
  gameClock().setTimeScale(1);
  // Copied only when there is none yet; begin() uses BundleManager::me without checking it.
  if (!BundleManager::me) world().copy(bundleManagerCach)->setActive(true);
}

void LoginCheck::started() {
  tx_clientVersion->text = kGameVersion;
  PlayFabManager::clientAndServerVerison = std::string("Client=") + kGameVersion;
  start(begin());
}

Routine LoginCheck::begin() {
  ClearLoginPannel(true);
  showBusy();
  co_await nextFrame();  // all of the scene has begun then
  co_await until([] { return BundleManager::b_getInUpdateDirectoryFilesOver; });
  if (!BundleManager::me->LoadOneAB("com/data")) {  // neither the service nor the game could work
    PlayFabManager::me->popBeforeSignIn(KeyStrings::ReplaceF1(LG::St("L_er_content"), "com/data"));
    co_return;
  }
  AwakeSet(world().stores().preferences.get("frmSignOut", 0) == 1);
}

// Never ends by itself: the bar starts at 0.1 and gains 0.01 every 0.1 seconds, so it reaches 1
// after about nine seconds, and StopIdleCheck() has to stop it.
Routine LoginCheck::checkBar() {
  constexpr float kFirst = 0.1f, kStep = 0.01f;
  checkBarSlider->object().setActive(true);
  for (float share = kFirst;; share += kStep) {
    checkBarSlider->set(share);
    co_await realSeconds(0.1f);
  }
}

void LoginCheck::showBusy() {
  // Two running bars would fight over the slider.
  co_loadNetWork.stop();
  co_loadNetWork = start(checkBar());
}

void LoginCheck::StopIdleCheck() {
  co_loadNetWork.stop();
  checkBarSlider->object().setActive(false);
}

// Chooses how to go on once the content is ready. A provider's result goes first, then a
// remembered session, then this device's account if no address is remembered, and otherwise the
// e-mail form. With `waitsForPlayer`, the session or device sign-in is put behind a button instead
// of running at once.
void LoginCheck::AwakeSet(bool waitsForPlayer) {
  StopIdleCheck();
  if (UseLoginResult()) return;
  const std::optional<RememberedAccount> last = SignInState::LoadAccount();
  const bool isFirstStart = !last && !waitsForPlayer;  // or what was remembered is lost
  btn_clear->object().setActive(!isFirstStart);
  btn_fix->object().setActive(!isFirstStart);
  btn_anonymous->object().setActive(!last || last->email.empty());  // nobody lands in another account
  if (!last) return showForm(btnBox);
  email_id->set(last->email);
  std::function<void()> again;
  if (!last->session.empty()) {
    // `last` is captured by value, because the button may call this long after AwakeSet() has
    // returned.
    again = [this, last] { signIn(calls::LoginWithSession{last->session}, last->email); };
  } else if (last->email.empty()) {
    // With `false`, no new account is opened in place of the remembered one.
    again = [this] { LoginWithAnonyMode(false); };
  } else {
    return showForm(loginWithEmailPannle);
  }
  if (waitsForPlayer) {
    ShowStartGameClearOther(again);
  } else {
    again();
  }
}

Routine LoginCheck::welcome(bool newlyCreated) {
  const std::string isNew = SignInState::ownKey("isNew");  // until the terms are accepted
  // Kept in the save file and not in memory: a player who quits before accepting meets the terms
  // again at the next sign-in, when `newlyCreated` is false.
  if (newlyCreated) world().stores().saveFile.set(isNew, 1);
  if (world().stores().saveFile.has(isNew)) {
    if (b_limitRegister) co_await askForRoom();
    CloseLoadNetPannel(false);
    UIManager::uiManager->ActiveTrue(mp_tiaokuan);
    co_await until([this] { return !mp_tiaokuan->activeSelf(); });
    world().stores().saveFile.remove(isNew);
    CallLoadNetPannel();
    if (!PlayFabManager::me->anonymousMode)
      UIManager::uiManager->CallPrompt(LG::St("L_lgn_mok"), kLongDoneToast);
  }
  world().stores().preferences.set("frmSignOut", 0);
  CheckAgeGoLogin();
}

/// Ends only when there is some: otherwise the player is told to come back tomorrow.
Routine LoginCheck::askForRoom() {
  // Makes the wait below depend on the new answer and not on an earlier one.
  _remainLimitRegister = -1;
  GetLimitRegisterRemain("get");
  co_await until([this] { return _remainLimitRegister >= 0; });
  if (_remainLimitRegister == 0) {
    SignInState::ForgetAccount();
    PlayFabManager::me->popBeforeSignIn("L_lgn_noroom");
    // This wait never completes, so welcome() can't go on to the terms or the age check.
    co_await until([] { return false; });  // the scene ends
  }
  GetLimitRegisterRemain("minus");
}

void LoginCheck::GetLimitRegisterRemain(const std::string& type) {
  tell(calls::GetSetLimitRegisterRemain{type}, *this, [this](int remain) { _remainLimitRegister = remain; });
}

void LoginCheck::LoginSet() {
  GetSetDeviceID();
  start(AddressLoad());
  PlayFabManager::me->GetServer_GetPost();
}

void LoginCheck::GetSetDeviceID() {
  PlayFabManager::me->SetLocalDeviceID(SignInState::GetDeviceID());
}

/// Nothing that was downloaded is ever run: new versions of the program come as a whole.
Routine LoginCheck::AddressLoad() {
  co_await until([] { return PlayFabManager::me->serverCodeFixVersion.has_value(); });
  const std::string& patch = *PlayFabManager::me->serverCodeFixVersion;
  // A newer version is only logged; the routine goes on either way.
  if (patch.empty()) {
    log::info("热修复 : 无需");
  } else {
    log::warning("There is a newer version of the game: " + patch);
  }
  co_await until(
      [this] { return !less18AgePannel->activeSelf(); });  // it is to be read before the lobby comes
  AddressOver = true;
  PlayFabManager::me->SetUpVersion("");
}

// Scales instead of deactivating, so the form that showForm() chose is still the active one when
// the panel returns.
void LoginCheck::ClearLoginPannel(bool b_clear) {
  loginPannel->setLocalScale(Vec3(b_clear ? 0.f : 1.f));
}

void LoginCheck::ShowWaitAni(bool b_show) {
  AudioControl::me->GoGUIAudioFormChild(sounds::kSelect);
  ClearLoginPannel(b_show);
  if (b_show && !b_postGetOver) {
    CallLoadNetPannel();
  } else {
    CloseLoadNetPannel(false);
  }
}

void LoginCheck::CallLoadNetPannel() {
  loadNetWorkPannel->setActive(true);
}

void LoginCheck::CloseLoadNetPannel(bool b_needAni) {
  constexpr float kMoment = 0.15f;
  if (b_needAni) {
    later(kMoment, [this] { loadNetWorkPannel->setActive(false); });
  } else {
    loadNetWorkPannel->setActive(false);
  }
}

void LoginCheck::SetServerVison(const std::string& serverVison) {
  const std::size_t blank = serverVison.find(' ');
  if (blank == serverVison.npos) return;  // content that was never published
  std::string date = serverVison.substr(0, blank), time = serverVison.substr(blank + 1);
  // "yyyy/MM/dd HH:mm:ss" becomes "HHmmss-yyyyMMdd" on the label and "AB=yyyyMMdd HHmmss" in the
  // combined text, which replaces the one set in started().
  std::erase(date, '/');
  std::erase(time, ':');
  tx_serverVersion->text = time + "-" + date;
  PlayFabManager::clientAndServerVerison = "AB=" + date + " " + time + " Client=" + kGameVersion;
}

}  // namespace game
