// Reward tracks: each counts something that the player does, and has a reward for every so many of it.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "engine/base/ordered_map.h"
#include "engine/scene/clock.h"

namespace game {

inline constexpr int kRewardTracks = 10;
inline constexpr char kClashTrack[] = "1";  ///< counts by the week, so its rewards come anew with each

struct RewardTrack {
  const char* table;  ///< its rewards
  enum Counts { Stars, ClashesOfWeek, Uses } counts;
  const char* use = "";   ///< which of the player's uses it counts
  const char* fund = "";  ///< the use that is there once the fund was bought which opens the track; or empty
};
const RewardTrack& rewardTrack(int track);

/// What tracks count.
struct TrackCounts {
  int stars = 0, clashesOfWeek = 0;
  const eng::OrderedMap<std::string, int>& uses;

  int of(const RewardTrack& track) const;
  bool isOpen(const RewardTrack& track) const { return !*track.fund || uses.contains(track.fund); }
};

/// The row that the player is on the way to: the one after the highest that was claimed. As many as there are
/// when that was the last.
int nextReward(const std::vector<int>& claimed, int rows);
/// Whether a track is over. Times are UTC; without an end it never is.
bool isTrackOver(const std::string& end, eng::DateTime now);

}  // namespace game
