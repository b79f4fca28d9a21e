// Who may play at this hour: only asked where the scene says so.
#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/id_card_verification.h"
#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "engine/base/text.h"
#include "rules/identity.h"
#include "ui/key_strings.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

// kNotTold is below kGrownUp, so it has to be tested first or an unknown age would pass for a
// child's.
constexpr int kGrownUp = 18, kNotTold = -1;

struct Fault {
  const char* term;
  int toast;
};

/// What is missing or wrong in the form.
std::optional<Fault> faultIn(const std::string& name, const std::string& number) {
  // The first fault found is the one shown, so empty fields are reported before wrong contents.
  if (name.empty()) return Fault{"L_id_noname", kPlainToast};
  if (!IsChinaName(name)) return Fault{"L_id_notchinese", kStrongToast};
  if (number.empty()) return Fault{"L_id_nonumber", kPlainToast};
  const int length = utf16Length(number);
  if (length != 18 && length != 15) return Fault{"L_id_length", kLongToast};
  if (!CheckIdCard18(number) && !CheckIdCard15(number)) return Fault{"L_id_wrong", kLongToast};
  return {};
}

}  // namespace

// Where no card is needed, the age is set to 99, above kGrownUp, and the sign-in goes on at once.
void LoginCheck::CheckAgeGoLogin() {
  if (b_needIDCard) return GetCheckUserAge();
  PlayFabManager::me->_userAge = 99;  // nobody asks
  LoginSet();
}

// At 16, for example, isNotLessAgeTime decides: if true, the notice appears and the sign-in goes
// on; if false, a message appears and LoginSet isn't called.
void LoginCheck::GetCheckUserAge() {
  PlayFabManager::me->GetUserAge([this] {
    const PlayFabManager& backend = *PlayFabManager::me;
    if (backend._userAge == kNotTold) return CallIdCardPannel();
    if (backend._userAge >= kGrownUp) return LoginSet();
    if (!backend.isNotLessAgeTime) return CallLess18Age();
    CloseLoadNetPannel(false);
    PlayFabManager::me->popBeforeSignIn("L_id_curfew", "L_queding", "L_id_curfew_title");
  });
}

// LoginSet doesn't wait for the player to close the notice.
void LoginCheck::CallLess18Age() {
  CloseLoadNetPannel(false);
  UIManager::uiManager->ActiveTrue(less18AgePannel);
  LoginSet();
}

void LoginCheck::BtnCloseLess18Age() {
  ShowWaitAni(true);
  less18AgePannel->setActive(false);
}

void LoginCheck::CallIdCardPannel() {
  CloseLoadNetPannel(false);
  UIManager::uiManager->ActiveTrue(idCardCheckP);
}

// Sends the form only when faultIn finds nothing. The result comes back through _statusCode, which
// IDCardIdle waits for.
void LoginCheck::GoCheckIDCard() {
  const std::string &name = InputName->text(), &number = inputID->text();
  if (const auto fault = faultIn(name, number)) {
    return UIManager::uiManager->CallPrompt(LG::St(fault->term), fault->toast);
  }
  idCardCheckP->setActive(false);
  CallLoadNetPannel();
  IDCardVerification::GoCheck(number, name);
  start(IDCardIdle(number));
}

// Takes the number by value, because the routine runs on after its caller has returned and the
// input field may have changed by then.
Routine LoginCheck::IDCardIdle(std::string number) {
  co_await until([] { return IDCardVerification::_statusCode >= 0; });
  UIManager& ui = *UIManager::uiManager;
  // Puts back -1 while reading the code, so that the next check waits for its own answer. 0 means
  // confirmed; any other code reopens the emptied form.
  if (const int status = std::exchange(IDCardVerification::_statusCode, -1)) {
    CallIdCardPannel();
    InputName->set("");
    inputID->set("");
    ui.CallPrompt(KeyStrings::ReplaceF1(LG::St("L_id_refused"), std::to_string(status)), kLongToast);
    co_return;
  }
  ui.CallPrompt(LG::St("L_id_confirmed"), kLongDoneToast);
  // Once the age is stored, GetCheckUserAge runs again, so a newly confirmed player passes the
  // same age rules as the others.
  PlayFabManager::me->SetUserAge(ageOf(number, gameClock().utcNow()), [this] { GetCheckUserAge(); });
}

}  // namespace game
