// The icon of a weapon.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_WeaponHead final : public Behaviour {
 public:
  std::string weaKey;
  std::string status;      ///< where it is; "inTeam": with a hero of the player, "inStore": with one for sale
  std::string havedChKey;  ///< the hero who carries it
  int _qualityID = 0, _typeID = 0, _level = 1;

  Ref<Label> tx_title, tx_cost, tx_level;
  Ref<Image> weaponIcon, qualityBG;
  Ref<Object> ef_change;  ///< plays when the hero gets another weapon

  void CallEF_Change();
  void ResetShowJingLianLevelImage() { /* the marks of refits are still to come */
  }
  void SetDeviceSlot() { /* and so are the devices in its slots */
  }
};

}  // namespace game
