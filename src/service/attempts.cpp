#include "service/attempts.h"

#include "rules/times.h"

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
  const DateTime now = gameClock().utcNow();
  const std::string today = dayOf(now), monday = weekOf(now);

  Attempts& attempts = account.attempts;
  if (attempts.day != today) {
    attempts.day = today;
    attempts.challenges = kChallengesADay;
    attempts.clashes = kClashesADay;
    attempts.diamondClashes = attempts.goldClashes = 0;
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
