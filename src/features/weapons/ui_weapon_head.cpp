#include "features/weapons/ui_weapon_head.h"

#include "engine/content/description.h"

namespace game {

BEHAVIOUR(UI_WeaponHead) {
  FIELD(weaponIcon);
  FIELD(qualityBG);
  FIELD(tx_title);
  FIELD(tx_cost);
  FIELD(tx_level);
  FIELD(ef_change);
}

void UI_WeaponHead::CallEF_Change() {
  ef_change->setActive(true);
  later(1, [this] { ef_change->setActive(false); });
}

}  // namespace game
