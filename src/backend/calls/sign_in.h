// Accounts, devices, and what the service tells before the game begins.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game::calls {

/// Reasons, and until when each holds; a reason without a time holds for good.
using Ban = OrderedMap<std::string, std::vector<std::string>>;

struct SignedIn {
  std::string playerID;  ///< what other players know the player by
  bool newlyCreated = false;
  /// A random text that opens the account until the next sign-in with the password; empty for accounts that
  /// are known by their device.
  std::string session;
  Ban ban;  ///< the account is locked: nobody is signed in
};

// Why no account was opened. The game chooses what the player reads.
inline constexpr char kNoAccount[] = "User not found", kNoSession[] = "Session not found",
                      kWrongPassword[] = "Invalid email address or password",
                      kAddressTaken[] = "Email address not available",
                      kHasAddress[] = "User already linked to a different account";

// Ways into an account
struct LoginWithDeviceID {
  using Answer = SignedIn;
  std::string deviceID;
  bool createAccount = false;
};
struct LoginWithSession {
  using Answer = SignedIn;
  std::string session;
};
struct LoginWithEmailAddress {
  using Answer = SignedIn;
  std::string email, password;
};
struct RegisterUser {
  using Answer = SignedIn;
  std::string email, password;
};
/// Through another service that knows the player. Opens an account for those who have none.
struct LoginWithProvider {
  using Answer = SignedIn;
  std::string provider, proof;
};
/// Gives an e-mail address to the account that is signed in, which so far was known by its device only.
struct AddEmailAddress {
  using Answer = std::string;  ///< its session
  std::string email, password;
};
/// The mail holds a new password. The old one also works until the new one was used.
struct SendRecoveryEmail {
  using Answer = void;
  std::string email;
};

struct SetLocalDeviceID {
  using Answer = std::string;  ///< the newest version of the program; empty: this one
  std::string rc_deviceID;
};
struct DeviceState {
  std::string nowTime;        ///< UTC
  std::string cloudDeviceID;  ///< on which the player signed in last
  int severType = 1;          ///< 0: the service is about to close
};
struct GetLocalDeviceID {
  using Answer = DeviceState;
  int rc_deviceID = 0;
};
struct SetLocalVersion {
  using Answer = void;
  std::string rc_version, rc_checklog, rc_updatelog, rc_fixtime;
};
struct UserAge {
  std::string loginTime;  ///< UTC
  int age = -1;           ///< -1: not told
};
struct GetUserAge {
  using Answer = UserAge;
  std::string rc_get = "get";
};
struct SetUserAge {
  using Answer = void;
  std::string rc_age;
};
/// For the gateway that knows whether an identity number belongs to a name.
struct IdentityQuestion {
  std::string address;
  std::vector<std::string> headers;
};
struct SignIdentityCheck {
  using Answer = IdentityQuestion;
  std::string idCard, name;
};
struct SetUserName {
  using Answer = void;
  std::string rc_name;
  std::string rc_free;  ///< only what the client believes
  std::string rc_language;
};
struct GetSetLimitRegisterRemain {
  using Answer = int;   ///< how many new players there is room for
  std::string rc_type;  ///< "get", "minus"
};
struct Notices {
  int severType = 1;                                                   ///< 0: the service is closed
  OrderedMap<std::string, std::string> postContent, pub_talentBoxPer;  ///< by language
};
struct GetPost {
  using Answer = Notices;
  std::string rc_get = "get";
};
/// The player has read the notice: it doesn't come again.
struct NoticeRead {
  using Answer = void;
};

}  // namespace game::calls
