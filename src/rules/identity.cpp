/*
 * Checks identity numbers by their digits, place code, birthday and, for the long form, check
 * character, and derives an age from them. Both forms share one birthday reader, which tells them
 * apart by length.
 */
#include "rules/identity.h"

#include <algorithm>
#include <set>
#include <string_view>

#include "engine/base/text.h"

namespace game {

namespace {

constexpr std::size_t kPlace = 2, kDate = 6, kDigits = 17;

bool areDigits(std::string_view text) {
  return std::ranges::all_of(text, [](char letter) { return letter >= '0' && letter <= '9'; });
}

bool isPlace(const std::string& number) {
  static const std::set<std::string> kPlaces{"11", "12", "13", "14", "15", "21", "22", "23", "31",
                                             "32", "33", "34", "35", "36", "37", "41", "42", "43",
                                             "44", "45", "46", "50", "51", "52", "53", "54", "61",
                                             "62", "63", "64", "65", "71", "81", "82", "91"};
  return kPlaces.contains(number.substr(0, kPlace));
}

/// "2003-02-28". The old numbers ended with the century.
std::string birthday(const std::string& number) {
  const bool isOld = number.size() < kDigits;
  const std::string date = isOld ? "19" + number.substr(kDate, 6) : number.substr(kDate, 8);
  return date.substr(0, 4) + '-' + date.substr(4, 2) + '-' + date.substr(6);
}

bool hasBirthday(const std::string& number) {
  eng::DateTime day;
  return eng::DateTime::parse(birthday(number), day);
}

/// ISO 7064 MOD 11-2
char checkCharacter(std::string_view digits) {
  // Doubles and reduces at each digit, which weights the digits by powers of two without large
  // sums. The rest, 0 to 10, picks the character.
  int rest = 0;
  for (const char digit : digits) rest = (rest + digit - '0') * 2 % 11;
  return "10x98765432"[rest];
}

}  // namespace

// Empty text passes, as there is no letter to object to.
bool IsChinaName(const std::string& text) {
  return std::ranges::all_of(eng::toUtf32(text),
                             [](char32_t letter) { return letter >= 0x4E00 && letter <= 0x9FBB; });
}

bool CheckIdCard18(const std::string& number) {
  // Comes first because the later steps cut the text at fixed positions.
  if (number.size() != kDigits + 1 || !areDigits(number.substr(0, kDigits))) return false;
  // Lower case lets a final X match the x of the check table.
  return isPlace(number) && hasBirthday(number) &&
         eng::lowerCase(number).back() == checkCharacter(number.substr(0, kDigits));
}

bool CheckIdCard15(const std::string& number) {
  return number.size() == 15 && areDigits(number) && isPlace(number) && hasBirthday(number);
}

// Expects a number that has passed a check.
int ageOf(const std::string& number, const eng::DateTime& now) {
  const std::string today = now.text().substr(0, 10), birth = birthday(number);
  // Month and day have fixed width, so comparing them as text orders them by date.
  const bool hadBirthday = today.substr(5) >= birth.substr(5);
  // stoi stops at the hyphen and yields the year: born 2003-02-28, one is 2024 - 2003 - 1 = 20 on
  // 2024-02-27.
  return std::stoi(today) - std::stoi(birth) - (hadBirthday ? 0 : 1);
}

}  // namespace game
