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

/// Raises talents in the library. Or gives a hero's core a better quality: then rc_newLevels is empty.
struct TalentLevelUp {
  using Answer = void;
  CloudList rc_newLevels;  ///< "talent row=level"
  std::string rc_chKey = {}, rc_lvUpTalentKey = kNone;
  std::string rc_washTalentKey1 = kNone, rc_washTalentKey2 = kNone, rc_washTalentKey3 = kNone;  ///< used up

  static constexpr char kNone[] = "0";
};

/// Turns three cores of one quality into another.
struct TalentSynthetic {
  using Answer = std::string;  ///< its key
  std::string rc_talentKey1, rc_talentKey2, rc_talentKey3;
};

/// Awakens places of the handbook.
struct HandBookQualityAwake {
  using Answer = void;
  CloudList rc_awakeArr;  ///< "weapon|20|1": kind, row and place
};

/// What the player has learnt in the tree of leadership, as rows.
struct SaveGenius {
  using Answer = void;
  CloudList rc_geniusArr;
};

}  // namespace game::calls
