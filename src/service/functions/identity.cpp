// The player's age, and the gateway on the web that confirms identities.
#include "rules/identity.h"

#include <array>
#include <cstdio>

#include "backend/calls/sign_in.h"
#include "engine/base/numbers.h"
#include "engine/io/digests.h"
#include "engine/io/stores.h"
#include "service/functions.h"

namespace game {

namespace {

std::string HMACSHA1Text(const std::string& text, const std::string& key) {
  return base64(hmacSha1(key, text));
}

/// "%E5%BC%A0"
std::string encoded(const std::string& text) {
  std::string bytes;
  for (const unsigned char byte : text) {
    std::array<char, 4> written{};
    std::snprintf(written.data(), written.size(), "%%%02X", byte);
    bytes += written.data();
  }
  return bytes;
}

/// "Thu, 01 Jan 2026 08:30:00 GMT"
std::string webDate(const DateTime& time) {
  constexpr std::array kDays{"Mon", "Tue", "Wed", "Thu", "Fri", "Sat", "Sun"};
  constexpr std::array kMonths{"Jan", "Feb", "Mar", "Apr", "May", "Jun",
                               "Jul", "Aug", "Sep", "Oct", "Nov", "Dec"};
  const DateTime::Parts parts = time.parts();
  const auto day =
      std::size_t(time.ticks / DateTime::kSecond / 86400 % 7);  // the calendar begins on a Monday
  std::array<char, 40> written{};
  std::snprintf(written.data(), written.size(), "%s, %02d %s %04d %02d:%02d:%02d GMT", kDays[day], parts.day,
                kMonths[std::size_t(parts.month - 1)], parts.year, parts.hour, parts.minute, parts.second);
  return written.data();
}

}  // namespace

CLOUD_FUNCTION(GetUserAge) {
  return {.loginTime = gameClock().utcNow().text(), .age = account.profile.age};
}

CLOUD_FUNCTION(SetUserAge) {
  constexpr int kOldest = 130;
  int age = -1;
  if (!parseNumber(call.rc_age, age) || age < 0 || age > kOldest) {
    throw std::invalid_argument("no age: " + call.rc_age);
  }
  account.profile.age = age;
}

/// The owner of the service writes address, "id" and "key" of the gateway into a file beside the saved games.
/// The key stays here.
SERVICE_FUNCTION(SignIdentityCheck) {
  service.account();  // refuses when nobody is signed in
  if (!CheckIdCard18(call.idCard) && !CheckIdCard15(call.idCard)) throw std::invalid_argument("no number");
  const Store gateway(world().stores().folder() + "identity_gateway.json");
  const std::string address = gateway.get("address", "");
  if (address.empty()) refuse("L_id_nogateway");
  const std::string date = webDate(gameClock().utcNow()), source = "market";
  const std::string signature =
      HMACSHA1Text("x-date: " + date + "\nx-source: " + source, gateway.get("key", ""));
  return {.address = address + "/release/eid/check?idcard=" + call.idCard + "&name=" + encoded(call.name),
          .headers = {"X-Source: " + source, "X-Date: " + date,
                      "Authorization: hmac id=\"" + gateway.get("id", "") +
                          R"(", algorithm="hmac-sha1", headers="x-date x-source", signature=")" + signature +
                          '"'}};
}

}  // namespace game
