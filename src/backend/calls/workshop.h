// What makes weapons and devices better, for a price.
#pragma once

#include <string>

#include "backend/calls/cloud_list.h"
#include "data/account/rewards.h"
#include "game.h"

namespace game::calls {

/// Feeds weapons and items ("item=row|quality", once for each piece) to a weapon.
struct WeaponLevelUp {
  using Answer = void;
  std::string rc_weaKey;
  CloudList rc_removeArr;
};
/// Gives a weapon another entry for others of its quality.
struct WeaponJingLian {
  using Answer = std::string;  ///< "critP++|0.05"
  std::string rc_weaKey;
  CloudList rc_removeArr;
};
/// Proposes another entry for one that the weapon has.
struct WeaponEntryChange_GetOne {
  using Answer = std::string;  ///< "critP++|0.05"
  std::string rc_weaKey, rc_selectAttName, rc_selectID;
};
/// Takes the proposal.
struct WeaponEntryChange_SetNewEntry {
  using Answer = void;
  std::string rc_weaKey, rc_selectAttName;
};
/// Gives the proposal up. What it cost is spent.
struct WeaponEntryChange_KeepOld {
  using Answer = void;
  std::string rc_weaKey;
};
/// Breaks a device up, or takes it back to level 1.
struct DeviceBreakOrReset {
  using Answer = Rewards;
  std::string rc_devKey;
  std::string rc_isBreak;  ///< "true" or "false"
};
/// Gives a free slot another shape.
struct WeaponDevWash {
  using Answer = int;  ///< the new shape
  std::string rc_weaKey, rc_slotID, rc_shapeID;
};

}  // namespace game::calls
