// Heroes: where they stand, how far they have come, and what they are called.
#pragma once

#include <string>

#include "backend/calls/cloud_list.h"
#include "game.h"

namespace game::calls {

struct ChangeRoleLocation {
  using Answer = void;
  CloudList rc_inTeamArray;  ///< "position=hero=team"; without a hero the position is empty
  std::string rc_selectTeamID;
};
struct ChangeRoleLevels {
  using Answer = void;
  CloudList rc_newLevels;  ///< "position=level"
};
struct BuyPosition {
  using Answer = void;
  int rc_chPoint = 0;
};
struct SetRoleNickName {
  using Answer = void;
  CloudList rc_nickArray;  ///< "hero=name"
};
/// What can be locked, as SetLockStatus numbers it.
enum class LockType { Hero, Weapon, Talent, Device };
struct SetLockStatus {
  using Answer = void;
  CloudList rc_lockArray;  ///< "type=key=0 or 1"; the key of a talent core may hold "=" itself
};
struct ChangeRoleTalent {
  using Answer = void;
  CloudList rc_mainArray;             ///< "position=team=hero"
  CloudLists rc_talentPointUseArray;  ///< for each of them "talent|points"
};
struct ChangeRoleRuneID {
  using Answer = void;
  CloudList rc_newRuneIDs;  ///< "hero=page"
};
struct ChangeUserSkillID {
  using Answer = void;
  std::string rc_newIDs;  ///< "0|1"
};
struct ChangeLordHead {
  using Answer = void;
  std::string rc_newID;
};
/// The talents that a new player chose for the first hero.
struct NewGameSelectTalent {
  using Answer = void;
  CloudList rc_talents;
};

}  // namespace game::calls
