// The forge, and what is merged or taken apart. Lines are known by "weapon" or "device" and a number.
#pragma once

#include <string>

#include "backend/calls/cloud_list.h"
#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

/// Begins a job on a free line.
struct Build {
  using Answer = void;
  std::string rc_type;
  /// "line|0|0|item|null": a blueprint or a device case. A master blueprint stands in the last place, behind
  /// "null".
  std::string rc_buildKey;
  std::string rc_inputCHJ;  ///< alloy for a weapon
};
/// Ends a job whose time is over, or ends it now for time reels and diamonds.
struct BuildFinish {
  using Answer = void;
  std::string rc_type, rc_buiLineID;
  std::string rc_btnOver;                     ///< "true": now
  std::string rc_useTimeReel, rc_useDimaond;  ///< what the player was told; the service works it out itself
};
/// Makes a job shorter by time reels.
struct BuildTimeUp {
  using Answer = void;
  std::string rc_inputCount, rc_type, rc_makeLineS;
};
struct TakeBuildItem {
  using Answer = Rewards;
  std::string rc_type, rc_buiLineID;
};
struct UnlockBuildLine {
  using Answer = void;
  std::string rc_type, rc_buiLineID;
};

/// Makes one device of five.
struct DeviceSynthetic {
  using Answer = Rewards;
  std::string rc_dKey1, rc_dKey2, rc_dKey3, rc_dKey4, rc_dKey5;
};

/// What came of breaking up many things at once.
struct BrokenUp {
  int count = 0;                      ///< of the things
  OrderedMap<int, int> items;         ///< row to count
  OrderedMap<int, int> talentPieces;  ///< talent to fragments
};
// All that may go of some qualities, ['0','2']
struct WeaponBreakMore {
  using Answer = BrokenUp;
  CloudList rc_qualitys;
  std::string rc_talentLine = "-1";
};
struct DeviceBreakMore {
  using Answer = BrokenUp;
  CloudList rc_qualitys;
  std::string rc_talentLine = "-1";
};
struct TalentBreakMore {
  using Answer = BrokenUp;
  CloudList rc_qualitys;
  std::string rc_talentLine = "-1";  ///< cores of this talent only; "-1": of all
};

}  // namespace game::calls
