// The buttons of the sign-in by hand.
#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/client/sign_in_state.h"
#include "backend/login_check.h"
#include "backend/signing_in.h"
#include "engine/base/text.h"
#include "engine/io/stores.h"
#include "engine/ui/input.h"
#include "ui/audio_control.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"
#include "ui/ui_pop_com.h"

namespace game {

namespace {

constexpr char kWrongPasswords[] = "_errPass_Count";  ///< in the save file, behind an address

/// No letter was sent.
std::function<void(const std::string&)> SendEmailFailure(const char* term) {
  return [term](const std::string&) { UIManager::uiManager->CallPrompt(LG::St(term), kLongToast); };
}

}  // namespace

// Stops at the first fault, so the player gets one term at a time. The '@' is required only for a
// new account. The length is in UTF-16 units and not in bytes: "ééé" takes six bytes in UTF-8 but
// counts as 3, and is refused.
const char* faultInForm(const std::string& email, const std::string& password, bool isNew) {
  constexpr int kShortestPassword = 6;
  if (email.empty()) return "L_lgn_zh";
  if (isNew && email.find('@') == email.npos) return "L_lgn_maer";
  if (password.empty()) return "L_lgn_mm";
  if (utf16Length(password) < kShortestPassword) return "L_lgn_cder";
  return nullptr;
}

void LoginCheck::showForm(const Ref<Object>& form) {
  ClearLoginPannel(false);
  // All four go off before the chosen one goes on, so no two are shown together.
  for (const Ref<Object>& each : {btnBox, loginWithEmailPannle, registerPannel, canEmptyLoginPannel}) {
    each->setActive(false);
  }
  // Repairing and signing out are offered below the buttons of either
  const Ref<Object> help = btn_clear->object().parent();
  if (form == btnBox || form == canEmptyLoginPannel) help->setParent(form, Keep::Local);
  UIManager::uiManager->ActiveTrue(form);
}

// Escape closes one thing per press: an open pop-up first, then the registration or e-mail form.
// It presses the form's own close button, so that key and click run the same handler.
void LoginCheck::frame() {
  if (!world().input().keyDown("Escape")) return;
  if (UI_PopCom::me->b_iAmOpen) return UI_PopCom::me->Leave();
  for (const Ref<Object>& form : {registerPannel, loginWithEmailPannle}) {
    if (form->active()) return form->find("btn_close")->get<Button>()->press();
  }
}

void LoginCheck::ShowStartGameClearOther(std::function<void()> signIn) {
  showForm(canEmptyLoginPannel);
  btn_canEmptyLogin->onClick.set(*this, std::move(signIn));
}

void LoginCheck::Btn_ShowAllWays() {
  showForm(btnBox);
}

void LoginCheck::Btn_AnonyMousLogin() {
  // Unlike the automatic sign-in in AwakeSet(), this may open a new account.
  LoginWithAnonyMode(true);
}

void LoginCheck::LoginWithAnonyMode(bool b_creatNew) {
  signIn(calls::LoginWithDeviceID{SignInState::GetDeviceID(), b_creatNew}, "");
}

void LoginCheck::Btn_OpenLoginPannle() {
  showForm(loginWithEmailPannle);
}

void LoginCheck::Btn_Login() {
  const std::string &email = email_id->text(), &password = email_password->text();
  if (const char* const fault = faultInForm(email, password, false)) return showRefusal(fault);
  // Only asks, without counting, as this password may well be right.
  if (WrongPassword(email, true)) return showRefusal("L_todayismax");
  signIn(calls::LoginWithEmailAddress{email, password}, email);
}

void LoginCheck::Btn_OpenRegisterPannle() {
  const std::string& typed = email_id->text();
  const std::optional<RememberedAccount> last = SignInState::LoadAccount();
  if (!last || last->email != typed) email_regId->set(typed);  // which has no account yet
  showForm(registerPannel);
}

void LoginCheck::Btn_Register() {
  const std::string &email = email_regId->text(), &password = email_regPassword->text();
  if (const char* const fault = faultInForm(email, password, true)) return showRefusal(fault);
  signIn(calls::RegisterUser{email, password}, email);
}

void LoginCheck::SendRecoveryEmail() {
  const std::string& email = email_id->text();
  if (email.empty()) return showRefusal("L_lgn_backm");
  if (email.find('@') == email.npos) return showRefusal("L_lgn_maer");
  // Counted after the checks above, so a malformed address uses up none of the five, but before
  // the answer, so a letter that fails to go out does use one. A single count serves all
  // addresses.
  if (ToDayCountOver("SendRecoveryEmail", "SendRecoveryEmailDate", 5)) return showRefusal("L_todayismax");
  ask(calls::SendRecoveryEmail{email}, *this, [this, email] { SendEmailSuccess(email); },
      {.refused = SendEmailFailure("L_lgn_nomm"), .lost = SendEmailFailure("L_er_network")});
}

// With the count removed, ToDayCountOver() reads 0, and Btn_Login() lets the new password through
// to the service.
void LoginCheck::SendEmailSuccess(const std::string& email) {
  world().stores().saveFile.remove(email + kWrongPasswords);  // the new one has to work at once
  ShowHideReBackButton(false);
  UIManager::CallOverPop(LG::St("L_lgn_mimachongz"), LG::St("L_queding"));
}

void LoginCheck::ShowHideReBackButton(bool b_show) {
  btn_reback->object().setActive(b_show);
}

// Each address has its own count and day. Once six are counted today, Btn_Login() refuses without
// asking the service.
bool LoginCheck::WrongPassword(const std::string& email, bool b_notAdd) {
  constexpr int kMost = 6;
  return ToDayCountOver(email + kWrongPasswords, email + "_errPass_Day", kMost, b_notAdd);
}

// The stored day is that of the last counted call. With a limit of 5 and nothing stored, calls one
// to five raise the count from 0 to 5 and return false; the sixth on that day finds 5 and returns
// true, writing nothing.
bool LoginCheck::ToDayCountOver(const std::string& countKey, const std::string& dateKey, int _maxCount,
                                bool b_notAdd) {
  Store& saveFile = world().stores().saveFile;
  const std::string today = gameClock().localNow().text().substr(0, 10);
  const int count = saveFile.get(countKey, 0);
  if (count >= _maxCount && saveFile.get(dateKey, "") == today) return true;
  // Comes before the writes, so that asking changes neither key.
  if (b_notAdd) return false;
  saveFile.set(countKey, count >= _maxCount ? 0 : count + 1);
  saveFile.set(dateKey, today);
  return false;
}

}  // namespace game
