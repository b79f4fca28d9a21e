// What a guide of the lobby points at.
#pragma once

#include <functional>
#include <string>

#include "game.h"

namespace game {

class GuideTarget {
 public:
  /// A widget by its name, "btn_team", or one somewhere below another, "level_pop/btn_goBattle". The finders
  /// of guide_finders.h find what has no name.
  GuideTarget(const char* way, float seconds = 2.5f);
  GuideTarget(std::function<Ref<Object>()> find) : find_(std::move(find)) {}

  std::string path;       ///< empty when a finder finds it
  float patience = 2.5f;  ///< in seconds; then the step is left out
  std::string says;       ///< term of what the steward says there; empty: nothing new
  /// Tells what the player lacks when a tour ends because this isn't there.
  std::function<std::string()> lacks;

  /// Absent while the player can't see it or press it.
  Ref<Object> seen() const { return find_(); }

 private:
  std::function<Ref<Object>()> find_;
};

/// Whether the player can reach and press a widget now.
bool canBePressed(const Object& widget);

}  // namespace game
