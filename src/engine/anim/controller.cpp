/*
 * Works out the pose of one part at a given time by blending the two keys around it.
 */
#include "engine/anim/controller.h"

#include <algorithm>

namespace eng {

Pose poseAt(const AnimatorState& state, std::string_view part, float time) {
  const auto track = std::find_if(state.tracks.begin(), state.tracks.end(),
                                  [&](const Track& entry) { return entry.part == part; });
  if (track == state.tracks.end() || track->keys.empty()) return {};
  const auto& keys = track->keys;
  // Keys must be in order of time. As `next` is strictly later and `last` is not, the division
  // below never meets a zero span.
  const auto next =
      std::find_if(keys.begin(), keys.end(), [&](const PoseKey& key) { return key.time > time; });
  if (next == keys.begin()) return keys.front().pose;
  if (next == keys.end()) return keys.back().pose;
  const PoseKey& last = *std::prev(next);
  // Between keys at 1 and 3, time 1.5 gives 0.25. Angles blend as plain numbers, so 350 to 10
  // passes through 180.
  const float share = (time - last.time) / (next->time - last.time);
  const auto between = [&](const auto& from, const auto& to) { return from + (to - from) * share; };
  return {.offset = between(last.pose.offset, next->pose.offset),
          .angles = between(last.pose.angles, next->pose.angles),
          .scale = between(last.pose.scale, next->pose.scale),
          .alpha = between(last.pose.alpha, next->pose.alpha)};
}

}  // namespace eng
