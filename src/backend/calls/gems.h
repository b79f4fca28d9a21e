// Making gems, and raising them.
#pragma once

#include <string>
#include <vector>

#include "backend/calls/cloud_list.h"
#include "game.h"

namespace game::calls {

/// Makes gems of all chips of one kind. They are kept until the player takes them.
struct StartMakeDiamond {
  using Answer = std::vector<std::string>;  ///< keys
  int rc_itemId = 0;
  int rc_count = 0;  ///< chips at most
};
/// The gems that were made and not taken yet.
struct LoadCanMakeGemSave {
  using Answer = std::vector<std::string>;
  std::string rc_getCanMakeGemSave = "get";
};
/// Takes them.
struct GetAllMakedGems {
  using Answer = void;
  std::string rc_getAllMakeGems = "get";
};

struct MergedGem {
  std::string key;  ///< another one than before; empty: it failed
  int level = 0;
  float failureBack = 0;  ///< the share of the essence that came back
};
/// Raises a gem by one level, with rune essence and luck.
struct SyntheticDiamondToOne {
  using Answer = MergedGem;
  std::string rc_1gemID;
};

struct FedGem {
  std::string key;  ///< another one when its level rose
  int exp = 0;
};
/// Feeds gems to another one.
struct RuneLevelUp {
  using Answer = FedGem;
  std::string rc_gemKey;
  CloudList rc_removeArr;     ///< keys, each with a ":" behind it
  int rc_runeID = 0;          ///< the page on which the gem is,
  std::string rc_fatherName;  ///< and its position there; "null" when it is in the bag
};

}  // namespace game::calls
