#include "backend/login_check.h"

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
