/*
 * Renews the attempts, tasks and gift of a day or week when they are next asked for, without a
 * timer. attemptsNow compares the day and week noted in the account with the clock. On a change it
 * packs the old period into a snapshot, then restores the one kept for the new period or begins
 * afresh. The day is settled before the week. Callers should come through attemptsNow before they
 * read the counts, as these may still be those of an earlier day.
 */
#include "service/attempts.h"

#include <algorithm>
#include <utility>

#include "data/records/items.h"
#include "engine/base/value_in.h"
#include "rules/challenge.h"
#include "rules/clash_attempts.h"
#include "rules/reward_tracks.h"
#include "rules/season.h"
#include "rules/sign_in_days.h"
#include "rules/times.h"
#include "service/shopping.h"
#include "service/tables.h"

namespace game {

namespace {

// Moves the tasks whose names start with `kind` out of the account, such as "daily|3" for
// "daily|". They are copied in one loop and erased in another, so the map doesn't change while it
// is read.
OrderedMap<std::string, TaskSteps> takeTasks(Account& account, const std::string& kind) {
  OrderedMap<std::string, TaskSteps> taken;
  for (const auto& [task, steps] : account.tasks) {
    if (task.starts_with(kind)) taken[task] = steps;
  }
  for (const auto& [task, steps] : taken) account.tasks.erase(task);
  return taken;
}
void giveTasks(Account& account, const OrderedMap<std::string, TaskSteps>& tasks) {
  for (const auto& [task, steps] : tasks) account.tasks[task] = steps;
}

/// The gift for signing in: the next of its line, or the first of another one.
void offerGift(SignInDays& days) {
  // After the last gift of a line this assignment sets the line alone and puts all other fields
  // back to their defaults. Before that, the line and the count of claimed gifts stay.
  if (days.claimed >= kGiftsOfLine) {
    days = {.line =
                nextGiftLine(days.line, serviceTable<DailyPackageDataClass>("DataDailyPackage")->Count())};
  }
  days.canGet = true;
}

template <class Past>
void remember(OrderedMap<std::string, Past>& all, const std::string& day, const Past& past) {
  constexpr std::size_t kRemembered = 60;
  if (day.empty()) return;  // a new account
  all[day] = past;
  // The 61st entry pushes out the first one in the map.
  if (all.size() > kRemembered) all.erase(all.begin()->first);
}

// Packs up the day that the account still names, so it has to run before that name changes.
// Season, boxes and invasion carry days of their own. Where one of them names another day, it
// wasn't used on this one, and the snapshot gets the full climbs, or 0 boxes or tickets. The daily
// tasks leave the account here.
PastDay leaveDay(Account& account) {
  const Attempts& attempts = account.attempts;
  const std::string& day = attempts.day;
  const Season& season = account.season;
  const TalentBoxes& boxes = account.talentBoxes;
  const Invasion& invasion = account.invasion;
  PastDay past{.challenges = attempts.challenges,
               .clashes = attempts.clashes,
               .diamondClashes = attempts.diamondClashes,
               .goldClashes = attempts.goldClashes,
               .climbs = season.day == day ? season.attempts : kSeasonAttempts,
               .boxes = boxes.day == day ? boxes.openedToday : 0,
               .huntTickets = invasion.day == day ? invasion.boughtTickets : 0,
               .cards = {},
               .hasGift = account.signInDays.canGet,
               .tasks = takeTasks(account, "daily|")};
  for (const auto& [card, owned] : account.shopping.cards) {
    // Every text starts with an empty one, so without the first check a new account would count
    // all its cards as claimed.
    if (!day.empty() && owned.claimed.starts_with(day)) past.cards.push_back(card);
  }
  return past;
}

/// What has a day of its own notices by itself that another one has begun.
void beginDay(Account& account) {
  Attempts& attempts = account.attempts;
  attempts.challenges = kChallengesADay;
  attempts.clashes = kClashesADay;
  attempts.diamondClashes = attempts.goldClashes = 0;
  // A gift that wasn't taken yesterday doesn't add up with today's, as canGet is only a flag.
  offerGift(account.signInDays);
}

void resumeDay(Account& account, const std::string& day, const PastDay& past) {
  Attempts& attempts = account.attempts;
  attempts.challenges = past.challenges;
  attempts.clashes = past.clashes;
  attempts.diamondClashes = past.diamondClashes;
  attempts.goldClashes = past.goldClashes;
  // With today's date in them, these three don't take the day for a new one and renew what is
  // restored below.
  account.season.day = account.talentBoxes.day = account.invasion.day = day;
  account.season.attempts = past.climbs;
  account.talentBoxes.openedToday = past.boxes;
  account.invasion.boughtTickets = past.huntTickets;
  for (const int card : past.cards) account.shopping.cards[card].claimed = day;
  // The flag still belongs to the day that was left. The gift comes back only if it was still
  // waiting when the resumed day was last left.
  account.signInDays.canGet = false;
  if (past.hasGift) offerGift(account.signInDays);
  giveTasks(account, past.tasks);
}

// Reads the week's counts and clears them in one go. A week without a snapshot therefore needs no
// step of its own to begin.
PastWeek leaveWeek(Account& account) {
  Attempts& attempts = account.attempts;
  PastWeek past{.challenges = std::exchange(attempts.challengesOfWeek, 0),
                .clashes = std::exchange(attempts.clashesOfWeek, 0),
                .clashPoints = valueIn(account.bestResults, "clash"),
                .claimed = valueIn(account.claimed, kClashTrack),
                .tasks = takeTasks(account, "week|")};
  account.bestResults.erase("clash");
  account.claimed.erase(kClashTrack);
  return past;
}

void resumeWeek(Account& account, const PastWeek& past) {
  Attempts& attempts = account.attempts;
  attempts.challengesOfWeek = past.challenges;
  attempts.clashesOfWeek = past.clashes;
  // A week without points or claimed rewards gets no entry, just as leaveWeek left it.
  if (past.clashPoints > 0) account.bestResults["clash"] = past.clashPoints;
  if (!past.claimed.empty()) account.claimed[kClashTrack] = past.claimed;
  giveTasks(account, past.tasks);
}

/// Earlier versions noted past days alone, and kept the name of another week after a clock had been wrong.
void nameWeek(Attempts& attempts, const std::string& monday) {
  const auto isOfThisWeek = [&](const std::string& day) {
    return weekOf(timeOf(day + " 00:00:00")) == monday;
  };
  // The exchange empties the old list, so this takes effect once at most. With the week named,
  // attemptsNow returns before it would treat the week as a new one.
  if (std::ranges::any_of(std::exchange(attempts.pastDays, {}), isOfThisWeek)) attempts.week = monday;
}

}  // namespace

Attempts& attemptsNow(Account& account) {
  const DateTime now = gameClock().utcNow();
  const std::string today = dayOf(now), monday = weekOf(now);
  Attempts& attempts = account.attempts;
  // A week can't change without the day, so this one comparison is enough for both.
  if (today == attempts.day) return attempts;
  remember(account.pastDays, attempts.day, leaveDay(account));
  attempts.day = today;
  mendPurchases(account.shopping);
  if (const PastDay* const past = account.pastDays.find(today)) {
    resumeDay(account, today, *past);
    // Erased only after resuming, since `past` points into the map. From here on the day is the
    // current one and no longer a past one.
    account.pastDays.erase(today);
  } else {
    beginDay(account);
  }

  nameWeek(attempts, monday);
  if (monday == attempts.week) return attempts;
  remember(account.pastWeeks, attempts.week, leaveWeek(account));
  attempts.week = monday;
  if (const PastWeek* const past = account.pastWeeks.find(monday)) {
    resumeWeek(account, *past);
    account.pastWeeks.erase(monday);
  }
  return attempts;
}

// attemptsNow comes first: after a clock was set back, it moves the later day into pastDays, where
// the loop finds it. If the clock says 3 May and 10 May was seen, the result is midnight on 10
// May. On the latest day itself the clock's own time is later than midnight and wins.
DateTime latestTime(Account& account) {
  const Attempts& attempts = attemptsNow(account);
  std::string latest = attempts.day;
  for (const auto& [day, past] : account.pastDays) latest = std::max(latest, day);
  return std::max(gameClock().utcNow(), timeOf(latest + " 00:00:00"));
}

}  // namespace game
