#include "service/attempts.h"

#include "data/records/items.h"
#include "rules/reward_tracks.h"
#include "rules/sign_in_days.h"
#include "rules/times.h"
#include "service/tables.h"

namespace game {

namespace {

constexpr int kChallengesADay = 2, kClashesADay = 3;

void forgetTasks(Account& account, const std::string& kind) {
  const OrderedMap<std::string, TaskSteps> tasks = account.tasks;
  for (const auto& [task, steps] : tasks) {
    if (task.starts_with(kind)) account.tasks.erase(task);
  }
}

/// The gift for signing in: the next of its line, or the first of another one.
void offerGift(SignInDays& days) {
  if (days.claimed >= kGiftsOfLine) {
    days = {.line =
                nextGiftLine(days.line, serviceTable<DailyPackageDataClass>("DataDailyPackage")->Count())};
  }
  days.canGet = true;
}

}  // namespace

Attempts& attemptsNow(Account& account) {
  const DateTime now = gameClock().utcNow();
  const std::string today = dayOf(now), monday = weekOf(now);

  Attempts& attempts = account.attempts;
  if (hasBegun(today, attempts.day)) {
    attempts.day = today;
    attempts.challenges = kChallengesADay;
    attempts.clashes = kClashesADay;
    attempts.diamondClashes = attempts.goldClashes = 0;
    forgetTasks(account, "daily|");
    offerGift(account.signInDays);
  }
  if (hasBegun(monday, attempts.week)) {
    attempts.week = monday;
    attempts.challengesOfWeek = attempts.clashesOfWeek = 0;
    if (const int* const points = account.bestResults.find("clash")) attempts.clashPointsToPay = *points;
    account.bestResults.erase("clash");
    forgetTasks(account, "week|");
    account.claimed.erase(kClashTrack);
  }
  return attempts;
}

}  // namespace game
