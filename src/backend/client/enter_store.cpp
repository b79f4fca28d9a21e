// Entering what the player bought and may still buy.
#include "backend/client/entered_parts.h"

namespace game {

namespace {

void GetServer_GetStoreData_OverSet(SaveManager& player, const Shopping& shopping) {
  player.shopping = shopping;
}
const EnteredPart shopping(&Account::shopping, GetServer_GetStoreData_OverSet);

}  // namespace

}  // namespace game
