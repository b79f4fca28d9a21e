// Weapons, their devices, and rune pages.
#pragma once

#include <string>

#include "backend/calls/cloud_list.h"
#include "game.h"

namespace game::calls {

struct ChangeWeaponLvAndLocation {
  using Answer = void;
  CloudList rc_locationArray;  ///< "weapon=hero", or "weapon=null" for the bag
  CloudList rc_levelArray;     ///< "weapon=level"
};
struct ChangeDeviceLvAndLocation {
  using Answer = void;
  CloudList rc_locationArray;  ///< "device=bag" or "device=team"
  CloudList rc_weaKeyZP;       ///< "weapon=slot=device", or "weapon=slot=null"
  CloudList rc_levelArray;     ///< "device=level"
};
struct ChangeRuneDetail {
  using Answer = void;
  CloudList rc_nameChgeArr;    ///< "page=name"
  std::string rc_posChgeJson;  ///< {page: {position: gem}}
  std::string rc_setChgeJson;  ///< {page: [set rows]}
};

}  // namespace game::calls
