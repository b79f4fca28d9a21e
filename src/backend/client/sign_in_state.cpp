// The account that this computer remembers, and the computer itself.
#include "backend/client/sign_in_state.h"

#include "backend/ask.h"
#include "backend/calls/sign_in.h"
#include "backend/login_check.h"
#include "backend/play_fab_manager.h"
#include "data/state/time_state.h"
#include "engine/base/log.h"
#include "engine/io/digests.h"
#include "engine/io/files.h"
#include "engine/io/stores.h"

namespace game {

namespace {

// Among the credentials
constexpr char kDevice[] = "deviceID", kEmail[] = "email", kSession[] = "session";

/// Of the first network device that has one.
std::string GetMacAddress() {
  const std::string folder = "/sys/class/net/";
  // On Linux each entry of this folder is a network interface, with its hardware address in the
  // file "address".
  for (const std::string& device : listFolder(folder)) {
    std::string address = readFile(folder + device + "/address").value_or("");
    // "02:42:ac:11:00:02" with its line end becomes "0242ac110002".
    std::erase_if(address, [](char letter) { return letter == ':' || letter == '\n'; });
    // Passes over addresses of zeros only, such as that of the loopback, and files that were empty
    // or couldn't be read.
    if (address.find_first_not_of('0') != address.npos) return address;
  }
  return "";
}

}  // namespace

void SignInState::SaveAccount(const RememberedAccount& account) {
  Store& credentials = world().stores().credentials;
  credentials.set(kEmail, account.email);
  credentials.set(kSession, account.session);
}

std::optional<RememberedAccount> SignInState::LoadAccount() {
  const Store& credentials = world().stores().credentials;
  // The presence of the key decides, not its content: an empty email is still a remembered
  // account.
  if (!credentials.has(kEmail)) return {};
  return RememberedAccount{credentials.get(kEmail, ""), credentials.get(kSession, "")};
}

void SignInState::ForgetAccount() {
  // The device's id stays among the credentials, so the computer is known as before.
  for (const char* key : {kEmail, kSession}) world().stores().credentials.remove(key);
}

void SignInState::EndSession() {
  const auto last = LoadAccount();
  if (!last || last->session.empty()) return;
  // With an email only the session is emptied, and the address is still there for the next
  // sign-in. Without one, nothing useful would remain, so the whole entry goes.
  last->email.empty() ? ForgetAccount() : SaveAccount({last->email, ""});
}

std::string SignInState::GetDeviceID() {
  Store& credentials = world().stores().credentials;
  if (!credentials.has(kDevice)) {
    // A digest, as programs should tell nobody the machine's own id
    credentials.set(kDevice, sha256("saltwind" + readFile("/etc/machine-id").value_or("") + GetMacAddress()));
  }
  return credentials.get(kDevice, "");
}

void SignInState::SetLocalDeviceID(const std::string& localDeviceID) {
  // Set before the service answers, as CheckLocalDeviceID_OverSet compares against it.
  saveLocalDeviceID = localDeviceID;
  const auto told = [this](const std::string& version) {
    serverCodeFixVersion = version;
    log::info("服务器代码修复版本号:" + version);
  };
  tell(calls::SetLocalDeviceID{localDeviceID}, *PlayFabManager::me, told,
       {.refused = [this](const std::string&) {
         // Empty but no longer absent: the service has been asked and gave no version.
         serverCodeFixVersion = "";
         log::error("获取代码修复版本号失败");
       }});
}

void SignInState::watchDevice() {
  constexpr float kMinute = 60;
  // Adds up the time of single frames, so this has to be called once in each.
  _serch18AgeGameTime += gameClock().realDelta();
  if (_serch18AgeGameTime <= kMinute) return;
  _serch18AgeGameTime = 0;
  CheckLocalDeviceID();
}

void SignInState::CheckLocalDeviceID() {
  if (userName.empty()) return;
  tell(calls::GetLocalDeviceID{}, *PlayFabManager::me,
       [this](const calls::DeviceState& state) { CheckLocalDeviceID_OverSet(state); });
}

void SignInState::CheckLocalDeviceID_OverSet(const calls::DeviceState& state) {
  if (TimeState::me) TimeState::me->enterServerTime(state.nowTime);  // summer time may have begun
  const std::string& device = state.cloudDeviceID;
  // An id that is missing on either side proves nothing, so only two known and different ones
  // count as use elsewhere.
  const bool isElsewhere = !device.empty() && !saveLocalDeviceID.empty() && device != saveLocalDeviceID;
  if (isElsewhere) {
    log::warning("服务器上的ID：" + device + "，本机ID：" + saveLocalDeviceID);
    usedElsewhere();
  }
  if (state.severType < 1) PlayFabManager::me->NetWorkErroPop();
}

void SignInState::SetUpVersion(const std::string& fixLog) {
  PlayFabManager::me->start(SetUpVersionIE(fixLog));
}

// `fixLog` is taken by value because the routine goes on long after its caller has returned.
Routine SignInState::SetUpVersionIE(std::string fixLog) {
  constexpr float kWhile = 17.11f;
  // Copied before the pause, since LoginCheck may be gone after it.
  const std::string checkLog = LoginCheck::me->downCheckVersionLog, updateLog = LoginCheck::me->downUpdateLog;
  co_await seconds(kWhile);
  // A LoginCheck that still exists means that the player hasn't got past the sign-in, and nothing
  // is reported.
  if (LoginCheck::me) co_return;
  const calls::SetLocalVersion report{
      .rc_version = clientAndServerVerison + " CodeVersion=" + serverCodeFixVersion.value_or(""),
      .rc_checklog = checkLog,
      .rc_updatelog = updateLog,
      .rc_fixtime = fixLog};
  tell(report, *PlayFabManager::me, [] { log::info("上传结束!"); });
}

}  // namespace game
