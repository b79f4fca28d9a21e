// The tavern: recruiting its heroes, and raising its level. New heroes come with RefeshHeroStoreList.
#pragma once

#include <string>

#include "game.h"

namespace game::calls {

struct BuyRole {
  using Answer = bool;    ///< the hero is the player's
  std::string rc_chKey;   ///< "row|quality|disposition|serial": one of the heroes on offer, under a new key
  std::string rc_weaKey;  ///< new, for the weapon that the hero comes with
};
struct HeroStoreLevel {
  int level = 0;
  int maxMinutes = 0;  ///< until new heroes come
};
struct HeroStoreLevelUp {
  using Answer = HeroStoreLevel;
  std::string rc_up = "up";
};

}  // namespace game::calls
