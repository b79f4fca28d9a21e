// The controller of the login scene: how the player signs in, and what happens until the notice is shown.
#pragma once

#include <functional>
#include <string>

#include "backend/calls/sign_in.h"
#include "backend/login_forms.h"
#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

/// Signs the player in by itself, as on the last time. At the first start, and after a sign-out or an error,
/// it waits for the player.
class LoginCheck final : public OnlyOne<LoginCheck>, public LoginForms {
 public:
  // Settings of the scene
  bool b_closeUpDate = true;                ///< no content update: the game plays what it was installed with
  bool b_lobbyAndDataNotUseBundle = false;  ///< for developers: tables come from the built-in content
  bool b_limitRegister = false;             ///< only so many new accounts a day
  bool b_needIDCard = false;                ///< the player's age counts, and is asked for
  Ref<Object> bundleManagerCach;            ///< template of the bundle manager

  bool startToLobby = false;   ///< a sign-in was accepted: whatever else is answered comes too late
  bool AddressOver = false;    ///< the program needs no patch
  bool b_postGetOver = false;  ///< the notice is there

  // What the content update reports
  std::string downCheckVersionLog, downUpdateLog;
  int _downLoadCount = 0, _downLoadAllSpeed = 0;  ///< samples, and the sum of their bytes a second

  // Buttons
  void Btn_AnonyMousLogin();
  void Btn_OpenLoginPannle();
  void Btn_Login();
  void Btn_OpenRegisterPannle();
  void Btn_Register();
  void Btn_ShowAllWays();
  void SendRecoveryEmail();
  /// Signs out and forgets this computer's settings, after a question.
  void Btn_ClearAllData();
  /// The same, and deletes what updates brought.
  void Btn_FixClient();

  void GoCheckIDCard();
  void BtnCloseLess18Age();
  /// Signs in with LoginDataManager::loginResult, if there is one.
  bool UseLoginResult();

  /// Shows the version of the content, "yyyy/MM/dd HH:mm:ss".
  void SetServerVison(const std::string& serverVison);
  /// A bar that moves while the content is checked, until the next call of StopIdleCheck.
  void showBusy();
  void StopIdleCheck();
  void ClearLoginPannel(bool b_clear);
  /// Shows that the game waits for the service, in the place of what the player can press.
  void ShowWaitAni(bool b_show);
  void CallLoadNetPannel();
  /// `b_needAni`: a moment later.
  void CloseLoadNetPannel(bool b_needAni);

  /// Counts what may be done only so often a day on this computer, under keys of the save file, and tells
  /// whether it was done too often. `b_notAdd` only asks. A new day begins anew only when the limit was
  /// reached: fewer times than that are carried over.
  static bool ToDayCountOver(const std::string& countKey, const std::string& dateKey, int _maxCount,
                             bool b_notAdd = false);

 protected:
  void created() override;
  void started() override;
  void frame() override;

 private:
  Routine begin();
  Routine checkBar();
  void AwakeSet(bool waitsForPlayer);
  void LoginWithAnonyMode(bool b_creatNew);
  /// Shows one button, for the account that this computer remembers.
  void ShowStartGameClearOther(std::function<void()> signIn);
  void showForm(const Ref<Object>& form);

  /// Calls one of the ways into an account, again and again when there is no connection. `email` is empty for
  /// the account of this computer. See signing_in.h.
  template <class Call>
  void signIn(const Call& call, const std::string& email);
  bool beginSignIn();
  /// The end of every way in.
  void OnLoginSuccess(const calls::SignedIn& result, const std::string& email);
  /// `sameAgain` signs in the same way once more.
  void OnLoginFailure(const std::string& reason, const std::string& email,
                      const std::function<void()>& sameAgain);
  /// An address that is taken, or can't be used.
  void OnRegisterFailure(const std::string& reason, const std::string& email);
  /// The form again, as far as it was filled.
  void FailureSet();
  void ShowHideReBackButton(bool b_show);
  void SendEmailSuccess(const std::string& email);
  /// Counts a wrong password for an address, and tells whether there were too many today. `b_notAdd` only
  /// asks.
  static bool WrongPassword(const std::string& email, bool b_notAdd);
  void GetUserBanAndShowPop(const calls::Ban& details);
  Routine welcome(bool newlyCreated);
  Routine askForRoom();
  /// "get" asks how many new accounts there is room for today, "minus" takes one.
  void GetLimitRegisterRemain(const std::string& type);
  void CheckAgeGoLogin();
  void GetCheckUserAge();
  void CallLess18Age();
  void CallIdCardPannel();
  Routine IDCardIdle(std::string number);
  void LoginSet();
  void GetSetDeviceID();
  Routine AddressLoad();

  /// Deletes all that updates brought, and this computer's settings.
  Routine FixClientIE();
  void ClearData(bool b_errorToReturn);

  int _remainLimitRegister = -1;  ///< new accounts that are left today; -1: not told yet
  RoutineHandle co_loadNetWork;
};

}  // namespace game
