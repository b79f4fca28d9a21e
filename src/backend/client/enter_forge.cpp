// Entering the benches of the forge.
#include "backend/client/entered_parts.h"

namespace game {

namespace {

void GetBuildData_OverSet(SaveManager& player, const Forge& forge) {
  player.dicWea_biuLine_buildBox = forge.weapon;
  player.dicDevice_biuLine_buildBox = forge.device;
  player.dic_baodiType_count["weapon"] = forge.sureCount;
}
const EnteredPart forge(&Account::forge, GetBuildData_OverSet);

}  // namespace

}  // namespace game
