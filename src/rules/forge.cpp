/*
 * Follows a forge line from its lock to the finished job, and sets the odds, the sure weapon and
 * the price of ending early. Status and time left are derived from stored values and the given
 * clock, so nothing here runs a timer. Callers store what comes back, such as the new count.
 */
#include "rules/forge.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "rules/times.h"

namespace game {

ForgeLock forgeLock(bool isDevice, int line) {
  const ForgeLock kWeapons[kForgeLines] = {{"1|1"}, {"1|20019"}, {"1|20044"}, {"1|20059"}};
  const ForgeLock kDevices[kForgeLines] = {{"1|25"}, {"", 90}, {"", 300}, {"", 600}};
  return (isDevice ? kDevices : kWeapons)[line];
}

ForgeStatus forgeStatus(ForgeStatus last, bool isWon, float secondsLeft) {
  // A lock opened here ends the call; the time left matters only to a line that is making
  // something.
  if (last == ForgeStatus::lock && isWon) return ForgeStatus::open;
  return last == ForgeStatus::making && secondsLeft <= 0 ? ForgeStatus::over : last;
}

float forgeSecondsLeft(const std::string& startTime, int makeMinutes, eng::DateTime now) {
  const float whole = float(makeMinutes) * 60;
  const float left = whole - float(now.secondsSince(timeOf(startTime)));
  // More than twice the whole time means a start further ahead than the job is long. A job of 30
  // minutes that starts 31 minutes from now would have 61 left, and counts as over.
  return left > 2 * whole ? 0 : std::max(left, 0.f);
}

ForgeChances forgeChances(int alloy, bool isMasterBlueprint) {
  if (alloy > 0 && isMasterBlueprint) return {100, 0, 0};
  const float amount = float(alloy);
  const float q4 = 4 + 0.1f * amount, q3 = 10 + 0.5f * amount;
  // Ten alloy give 5, 15 and 60 percent, which leaves 20 for quality 1. The minimum keeps the sum
  // within 100 for larger amounts.
  return {q4, q3, std::min(100 - q3 - q4, 40 + 2 * amount)};
}

int forgedQuality(const ForgeChances& chances, float luck) {
  if (luck < chances.q4) return 4;
  if (luck < chances.q4 + chances.q3) return 3;
  return luck < chances.q4 + chances.q3 + chances.q2 ? 2 : 1;
}

SureWeapon countForge(int count, int alloy) {
  const int next = count + kSureStep + alloy;
  // What goes beyond the sure count is dropped, as the count starts again from 0.
  return next < kSureCount ? SureWeapon{next, false} : SureWeapon{0, true};
}

int jobsToSureWeapon(int count, int alloy) {
  const int step = kSureStep + alloy;
  // Division rounded up, to agree with countForge: from 1180 without alloy it takes 29 / 10, so 2
  // jobs.
  return std::max(1, (kSureCount - count + step - 1) / step);
}

int RefereshNeedDiamond(float seconds) {
  return seconds < kReelSeconds ? 0 : eng::roundHalfEven(seconds / kReelSeconds);
}

FinishPrice OverMakeCheckSet(float seconds, int ownedReels) {
  const int needed = RefereshNeedDiamond(seconds), reels = std::clamp(ownedReels, 0, needed);
  return {reels, needed - reels};
}

int forgeTimeCut(bool first, bool second, bool third) {
  // The best card counts alone; the cuts don't add up.
  return third ? 20 : second ? 15 : first ? 12 : 0;
}

int GetFirstMakingLine(const std::vector<ForgeJob>& jobs) {
  if (jobs.size() < 2) return -1;
  return std::ranges::min_element(jobs, {}, [](const ForgeJob& job) { return job.start.ticks; })->line;
}

}  // namespace game
