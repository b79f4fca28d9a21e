// Talent cores and the heroes who carry them.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/cloud_list.h"
#include "game.h"

namespace game::calls {

inline constexpr char kNoCore[] = "empty";

/// Puts a core into a hero's slot, takes one out, or both in the same slot.
struct TalentWash {
  using Answer = void;
  std::string rc_chKey;
  std::string rc_deletTalentKey;  ///< the core that comes out, "row|quality" or kNoCore
  std::string rc_washTalentKey1;  ///< the one that goes in, likewise
};

/// What the player has learnt in the tree of leadership, as rows.
struct SaveGenius {
  using Answer = void;
  CloudList rc_geniusArr;
};

}  // namespace game::calls
