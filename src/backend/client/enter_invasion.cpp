// Entering the player's part in the invasion.
#include "backend/client/entered_parts.h"

namespace game {

namespace {

void enterInvasion(SaveManager& player, const Invasion& invasion) {
  player.hasInvasionData = invasion;
}
const EnteredPart invasion(&Account::invasion, enterInvasion);

}  // namespace

}  // namespace game
