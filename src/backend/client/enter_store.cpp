// Entering what the player bought and may still buy.
#include "backend/client/entered_parts.h"

namespace game {

namespace {

void enterShopping(SaveManager& player, const Shopping& shopping) {
  player.shopping = shopping;
}
const EnteredPart shopping(&Account::shopping, enterShopping);

}  // namespace

}  // namespace game
