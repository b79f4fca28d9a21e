#include "service/attempts.h"

namespace game {

namespace {

constexpr int kChallengesADay = 2, kClashesADay = 3;

void forgetTasks(Account& account, const std::string& kind) {
  const OrderedMap<std::string, TaskSteps> tasks = account.tasks;
  for (const auto& [task, steps] : tasks) {
    if (task.starts_with(kind)) account.tasks.erase(task);
  }
}

}  // namespace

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
    forgetTasks(account, "daily|");
  }
  if (attempts.week != monday) {
    attempts.week = monday;
    attempts.challengesOfWeek = attempts.clashesOfWeek = 0;
    forgetTasks(account, "week|");
  }
  return attempts;
}

}  // namespace game
