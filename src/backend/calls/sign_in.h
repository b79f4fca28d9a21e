// Accounts, devices, and what the service tells before the game begins.
#pragma once

#include <string>

#include "game.h"

namespace game::calls {

// Ways into an account. They answer {"playerID", "newlyCreated"}; failures are texts that the client knows,
// such as "User not found". Those with a password also answer "session", a random text that opens the account
// from then on, until the next sign-in with the password.
struct LoginWithDeviceID {
  std::string deviceID;
  bool createAccount = false;
};
struct LoginWithSession {
  std::string session;
};
struct LoginWithEmailAddress {
  std::string email, password;
};
struct RegisterUser {
  std::string email, password;
};
/// Gives an e-mail address to the account that is signed in, which so far was known by its device only.
struct AddEmailAddress {
  std::string email, password;
};
/// The mail holds a new password. The old one also works until the new one was used.
struct SendRecoveryEmail {
  std::string email;
};

struct SetLocalDeviceID {
  std::string rc_deviceID;
};
struct GetLocalDeviceID {
  int rc_deviceID = 0;
};
struct SetLocalVersion {
  std::string rc_version, rc_checklog, rc_updatelog, rc_fixtime;
};
struct GetUserAge {
  std::string rc_get = "get";
};
struct SetUserAge {
  std::string rc_age;
};
struct SetUserName {
  std::string rc_name;
  std::string rc_free;  ///< only what the client believes
  std::string rc_language;
};
struct GetSetLimitRegisterRemain {
  std::string rc_type;  ///< "get", "minus"
};
struct GetPost {
  std::string rc_get = "get";
};

}  // namespace game::calls
