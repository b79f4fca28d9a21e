// A hero changes class, and leaves.
#pragma once

#include <string>

#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

/// Takes the next step of a class change, for its price.
struct Tansfer {
  using Answer = bool;  ///< the hero has it
  std::string rc_chKey;
  std::string rc_tansferID;  ///< "At1" to "Bt3"
};
/// Gives back all that the hero's steps have cost.
struct TansferReset {
  using Answer = Rewards;
  std::string rc_chKey;
};
/// Lets a hero go. Answers what comes back: the cores, and what starting over gives.
struct TalentDeportation {
  using Answer = Rewards;
  std::string rc_chKey;
  std::string rc_assTalentID;
};

}  // namespace game::calls
