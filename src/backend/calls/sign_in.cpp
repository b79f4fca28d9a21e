/*
 * Describes the ways into an account, and the calls about devices, age, names and notices. The
 * login calls and RegisterUser share the answer SignedIn. Its session can be handed to
 * LoginWithSession later, so that the password isn't needed again.
 */
#include "backend/calls/sign_in.h"

#include "engine/content/record.h"

namespace game::calls {

// When ban has entries nobody is signed in, so look at it before using the rest.
RECORD(SignedIn) {
  FIELD(playerID);
  FIELD(newlyCreated);
  FIELD(session);
  FIELD(ban);
}
RECORD(DeviceState) {
  FIELD(nowTime);
  FIELD(cloudDeviceID);
  FIELD(severType);
}
RECORD(UserAge) {
  FIELD(loginTime);
  FIELD(age);
}
RECORD(Notices) {
  FIELD(severType);
  FIELD(postContent);
  FIELD(pub_talentBoxPer);
}

RECORD(LoginWithDeviceID) {
  FIELD(deviceID);
  FIELD(createAccount);
}
RECORD(LoginWithSession) {
  FIELD(session);
}
RECORD(LoginWithEmailAddress) {
  FIELD(email);
  FIELD(password);
}
RECORD(RegisterUser) {
  FIELD(email);
  FIELD(password);
}
RECORD(LoginWithProvider) {
  FIELD(provider);
  FIELD(proof);
}
RECORD(AddEmailAddress) {
  FIELD(email);
  FIELD(password);
}
RECORD(SendRecoveryEmail) {
  FIELD(email);
}

RECORD(SetLocalDeviceID) {
  FIELD(rc_deviceID);
}
// rc_deviceID is a number here but a string in SetLocalDeviceID, though the names match.
RECORD(GetLocalDeviceID) {
  FIELD(rc_deviceID);
}
RECORD(SetLocalVersion) {
  FIELD(rc_version);
  FIELD(rc_checklog);
  FIELD(rc_updatelog);
  FIELD(rc_fixtime);
}
RECORD(GetUserAge) {
  FIELD(rc_get);
}
RECORD(SetUserAge) {
  FIELD(rc_age);
}
// The answer to SignIdentityCheck: where to ask, and with which headers.
RECORD(IdentityQuestion) {
  FIELD(address);
  FIELD(headers);
}
RECORD(SignIdentityCheck) {
  FIELD(idCard);
  FIELD(name);
}
RECORD(SetUserName) {
  FIELD(rc_name);
  FIELD(rc_free);
  FIELD(rc_language);
}
RECORD(GetSetLimitRegisterRemain) {
  FIELD(rc_type);
}
RECORD(NoticeRead) {}
RECORD(GetPost) {
  FIELD(rc_get);
}

}  // namespace game::calls
