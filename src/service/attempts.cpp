#include "service/attempts.h"

namespace game {

namespace {
constexpr int kChallengesADay = 2, kClashesADay = 3;
}

Attempts& attemptsNow(Account& account) {
  constexpr std::int64_t kDay = 86400 * DateTime::kSecond;
  const std::int64_t day = gameClock().utcNow().ticks / kDay;  // the first of all was a Monday
  const auto dateOf = [](std::int64_t days) { return DateTime{days * kDay}.text().substr(0, 10); };
  const std::string today = dateOf(day), monday = dateOf(day - day % 7);

  Attempts& attempts = account.attempts;
  if (attempts.day != today) {
    attempts.day = today;
    attempts.challenges = kChallengesADay;
    attempts.clashes = kClashesADay;
  }
  if (attempts.week != monday) {
    attempts.week = monday;
    attempts.challengesOfWeek = attempts.clashesOfWeek = 0;
  }
  return attempts;
}

}  // namespace game
