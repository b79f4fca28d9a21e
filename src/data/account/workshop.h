// What the forge and the gem bench are working on.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/account/belongings.h"
#include "rules/forge.h"

namespace game {

/// A bench of the forge, for weapons or for devices. Its work goes on while the game is closed.
struct ForgeLine {
  ForgeStatus status = ForgeStatus::lock;  ///< when it was last used, see forgeStatus()
  std::string startTime;                   ///< UTC
  int makeMinutes = 0;                     ///< from then on
  std::string overKey;                     ///< "row|quality" of the weapon, or row of the opened case
  OwnedWeapon weapon;                      ///< the player's once it is taken
  bool operator==(const ForgeLine&) const = default;
};
using ForgeLines = std::array<ForgeLine, kForgeLines>;

struct Forge {
  ForgeLines weapon, device;
  int sureCount = 0;                  ///< towards a weapon that is legendary for sure
  std::vector<std::string> madeGems;  ///< keys; made, not taken yet
  bool operator==(const Forge&) const = default;
};

}  // namespace game
