// The forge's lines: what opens them, what comes out, and what ends a job earlier.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/clock.h"

namespace game {

inline constexpr int kForgeLines = 4;         ///< for weapons, and as many for devices
inline constexpr int _needGoldCount = 100;    ///< for a weapon
inline constexpr int _needYunTCHJ_max = 10;   ///< alloy in one job
inline constexpr int kMostSpareWeapons = 50;  ///< in the weapon bag; with more the forge waits for room

/// What opens a line: a level that was won, or else diamonds.
struct ForgeLock {
  std::string unlockLevelID;
  int _unlockDiamond = 0;
};
ForgeLock forgeLock(bool isDevice, int line);

enum class ForgeStatus { lock, open, making, over };
/// What has become of a line since it was last used.
ForgeStatus forgeStatus(ForgeStatus last, bool isWon, float secondsLeft);
/// 0 when the job is over, and also when it can't have begun: then a wrong clock told its start.
float forgeSecondsLeft(const std::string& startTime, int makeMinutes, eng::DateTime now);

/// Percent for a weapon of quality 4, 3 or 2. The rest are of quality 1.
struct ForgeChances {
  float q4, q3, q2;
};
ForgeChances forgeChances(int alloy, bool isMasterBlueprint);
/// `luck` is from 0 to below 100.
int forgedQuality(const ForgeChances& chances, float luck);

/// Every job brings the next sure weapon of quality 4 nearer.
inline constexpr int kSureCount = 1200, kSureStep = 10;
struct SureWeapon {
  int count = 0;        ///< from now on
  bool isSure = false;  ///< this job's weapon is
};
SureWeapon countForge(int count, int alloy);
/// The last of so many jobs with that alloy in each brings it, if none does before.
int jobsToSureWeapon(int count, int alloy);

inline constexpr int kReelSeconds = 60;
/// Time reels that end a job at once; the last minute is free.
int RefereshNeedDiamond(float seconds);
/// A diamond stands for each reel that is missing.
struct FinishPrice {
  int _useTimeReel = 0, _useDiamond = 0;
};
/// What it takes to end a job now.
FinishPrice OverMakeCheckSet(float seconds, int ownedReels);
/// What the player's cards take off a job, in percent. From the first card to the third.
int forgeTimeCut(bool first, bool second, bool third);

struct ForgeJob {
  int line = 0;
  eng::DateTime start;
};
/// Of several jobs the one that shows its countdown: the earliest. -1 for less than two.
int GetFirstMakingLine(const std::vector<ForgeJob>& jobs);

}  // namespace game
