/*
 * Computes the harbour's income in steps of three minutes, up to a cap, and the limits for handing
 * it over. The other income figures share the same star factor.
 */
#include "rules/harbour.h"

#include <algorithm>
#include <limits>

#include "engine/base/numbers.h"
#include "rules/item_rows.h"

namespace game {

namespace {

constexpr int kStep = 3, kStepsOfAnHour = 20;

float factor(int item, int stars) {
  return growsWithStars(item) ? 1 + float(stars * _oneUpPer) * 0.01f : 1;
}

}  // namespace

bool growsWithStars(int item) {
  constexpr int kFirstEmblem = 55, kLastMedal = 66;
  const bool isTicket = item == kHuntTickets || item == kTowerTickets || item == kStamina;
  return !isTicket && (item < kFirstEmblem || item > kLastMedal);
}

HarbourStock harbourIncome(int item, float rate, int minutes, int stars, float rest) {
  // The integer division drops unfinished steps: 100 minutes are 33 steps, as 99 are.
  const auto after = [=](int time) { return rate * float(time / kStep) * factor(item, stars); };
  const float hold = after(kLongestIncome) + 1;
  // Rounding to three decimals comes before the cut to whole items, so a float error such as
  // 2.9999998 still yields 3.
  const float earned = eng::roundTo(std::min(rest + after(countedMinutes(minutes)), hold), 3);
  const int whole = eng::truncated(earned);
  return {whole, earned - float(whole)};
}

int countedMinutes(int minutes) {
  return minutes < kShortestIncome ? 0 : std::min(minutes, kLongestIncome) / kStep * kStep;
}

int shownHourlyIncome(int item, float rate, int stars) {
  return std::max(eng::roundHalfEven(rate * kStepsOfAnHour * factor(item, stars)), 1);
}

int minutesToFirst(int item, float rate, int minutes, int stars, float rest) {
  // Tries minute after minute with harbourIncome itself, so the forecast cannot differ from what
  // is paid out. The max allows one try even beyond the longest time.
  for (int then = minutes; then <= std::max(minutes, kLongestIncome); ++then) {
    if (harbourIncome(item, rate, then, stars, rest).whole > 0) return then - minutes;
  }
  return -1;
}

int harbourLimit(int item) {
  switch (item) {
    case kStamina:
      return 200;
    case kTowerTickets:
      return 100;
    case kHuntTickets:
      return 160;
    default:
      return 0;
  }
}

int harbourRoom(int item, int held) {
  const int limit = harbourLimit(item);
  return limit == 0 ? std::numeric_limits<int>::max() : std::max(limit - held, 0);
}

Cargo cargoAfter(int minutes) {
  return minutes < 60 ? Cargo::Less : minutes < 300 ? Cargo::Normal : Cargo::More;
}

}  // namespace game
