#include "service/attempts.h"

#include <algorithm>

#include "data/records/items.h"
#include "rules/clash_attempts.h"
#include "rules/reward_tracks.h"
#include "rules/sign_in_days.h"
#include "rules/times.h"
#include "service/tables.h"

namespace game {

namespace {

constexpr int kChallengesADay = 2;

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

/// Whether today comes for the first time. Each day comes once: a clock that is set back brings none again,
/// and one that was wrong doesn't hold up those that follow.
bool beginDay(Attempts& attempts, const std::string& today) {
  constexpr std::size_t kRemembered = 60;
  std::vector<std::string>& past = attempts.pastDays;
  if (today == attempts.day || std::ranges::count(past, today) > 0) return false;
  if (!attempts.day.empty()) past.push_back(attempts.day);
  if (past.size() > kRemembered) past.erase(past.begin());
  attempts.day = today;
  return true;
}

}  // namespace

Attempts& attemptsNow(Account& account) {
  const DateTime now = gameClock().utcNow();
  Attempts& attempts = account.attempts;
  if (!beginDay(attempts, dayOf(now))) return attempts;
  attempts.challenges = kChallengesADay;
  attempts.clashes = kClashesADay;
  attempts.diamondClashes = attempts.goldClashes = 0;
  forgetTasks(account, "daily|");
  offerGift(account.signInDays);

  const std::string monday = weekOf(now);
  const auto isOfThisWeek = [&](const std::string& day) {
    return weekOf(timeOf(day + " 00:00:00")) == monday;
  };
  if (std::ranges::any_of(attempts.pastDays, isOfThisWeek)) return attempts;
  attempts.week = monday;
  attempts.challengesOfWeek = attempts.clashesOfWeek = 0;
  if (const int* const points = account.bestResults.find("clash")) attempts.clashPointsToPay = *points;
  account.bestResults.erase("clash");
  forgetTasks(account, "week|");
  account.claimed.erase(kClashTrack);
  return attempts;
}

DateTime latestTime(Account& account) {
  const Attempts& attempts = attemptsNow(account);
  std::string latest = attempts.day;
  for (const std::string& day : attempts.pastDays) latest = std::max(latest, day);
  return std::max(gameClock().utcNow(), timeOf(latest + " 00:00:00"));
}

}  // namespace game
