/*
 * Describes the reward tracks in a table and answers what a track counts, which row comes next and
 * whether its time is up. The kind of count in the table decides where TrackCounts::of looks.
 */
#include "rules/reward_tracks.h"

#include <algorithm>

#include "engine/base/value_in.h"
#include "rules/times.h"

namespace game {

namespace {

// The index is the track's number, so the order matters: kClashTrack relies on the clashes being
// at 1.
constexpr std::array<RewardTrack, kRewardTracks> kTracks{{
    {"DataStarReward", RewardTrack::Stars},
    {"DataChangTuStageReward", RewardTrack::ClashesOfWeek},
    {"DataJiJinReward(Cloud)", RewardTrack::Stars, "", "buyJiJin"},
    {"DataBuildCountReward(Cloud)", RewardTrack::Uses, "buildCount"},
    {"DataOpenBoxReward(Cloud)", RewardTrack::Uses, "openBoxCount"},
    {"DataUseMoneyReward(Cloud)", RewardTrack::Uses, "useMoney"},
    {"DataTalentUpReward(Cloud)", RewardTrack::Uses, "victorySeasonCount", "buyTalentUpJiJin"},
    {"DataTalentWashReward(Cloud)", RewardTrack::Uses, "openTimeBoxCount"},
    {"DataRuneUpReward(Cloud)", RewardTrack::Uses, "victoryChallCount"},
    {"DataUseDiamondReward(Cloud)", RewardTrack::Uses, "useDiamond"},
}};

}  // namespace

const RewardTrack& rewardTrack(int track) {
  return kTracks.at(std::size_t(track));
}

int TrackCounts::of(const RewardTrack& track) const {
  if (track.counts == RewardTrack::Stars) return stars;
  if (track.counts == RewardTrack::ClashesOfWeek) return clashesOfWeek;
  return valueIn(uses, track.use);
}

// Goes by the highest claimed row, in whatever order they come, and skips gaps: 0 and 2 of 5 rows
// give 3.
int nextReward(const std::vector<int>& claimed, int rows) {
  const int next = claimed.empty() ? 0 : std::ranges::max(claimed) + 1;
  return std::min(next, rows);
}

// Less than one whole minute left already counts as over.
bool isTrackOver(const std::string& end, eng::DateTime now) {
  return !end.empty() && wholeMinutes(now, timeOf(end)) < 1;
}

}  // namespace game
