// Opening an account by any of the calls that can. For the sources of the sign-in only.
#pragma once

#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/login_check.h"

namespace game {

/// `email` is empty for an account that is known by this computer only.
template <class Call>
void LoginCheck::signIn(const Call& call, const std::string& email) {
  if (!beginSignIn()) return;
  const auto failed = [this, call, email](const std::string& reason) {
    OnLoginFailure(reason, email, [this, call, email] { signIn(call, email); });
  };
  ask(call, *this, [this, email](const calls::SignedIn& result) { OnLoginSuccess(result, email); },
      {.refused = failed, .lost = failed});
}

}  // namespace game
