// Animation state machines as content describes them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/math.h"

namespace eng {

/// How something is drawn while a clip plays. Only the picture changes: the game reads the same placement as
/// without the animation.
struct Pose {
  Vec3 offset{0, 0, 0};
  Vec3 angles{0, 0, 0};  ///< degrees
  Vec3 scale{1, 1, 1};
  float alpha = 1;
};

struct PoseKey {
  float time = 0;
  Pose pose;
};

/// The movement of one part of the model, or of the object itself when the name is empty.
struct Track {
  std::string part;
  std::vector<PoseKey> keys;
};

/// Calls an action, or switches a descendant on ("on name") or off ("off name").
struct ClipEvent {
  float time = 0;
  std::string action;
  std::string argument;
};

struct Transition {
  std::string trigger;  ///< empty: when the clip has ended
  std::string to;
};

struct AnimatorState {
  std::string name;
  float length = 1;  ///< seconds
  bool loop = false;
  std::vector<ClipEvent> events;  ///< by time
  std::vector<Track> tracks;
  std::vector<Transition> transitions;
};

struct AnimatorController {
  std::string name;
  std::vector<AnimatorState> states;    ///< begins in the first
  std::vector<Transition> transitions;  ///< from any state
};

/// How a part is drawn so many seconds into a clip; at rest when the clip doesn't move it.
Pose poseAt(const AnimatorState& state, std::string_view part, float time);

}  // namespace eng
