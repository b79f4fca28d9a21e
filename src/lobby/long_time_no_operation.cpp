/*
 * Measures real time since the last input in each frame; once the gap exceeds the limit, the check
 * switches itself off before the offline popup is called, so one stretch of idleness calls it
 * once.
 */
#include "lobby/long_time_no_operation.h"

#include "backend/play_fab_manager.h"
#include "engine/content/description.h"

namespace game {

BEHAVIOUR(LongTimeNoOperation) {
  FIELD(IsEditorOpen);
}

bool LongTimeNoOperation::isUsed(const Input& input) {
  // Stored ahead of the short-circuit below, so that pointer_ is the position of the last check
  // even while a button is held.
  const bool hasMoved = std::exchange(pointer_, input.pointer()) != input.pointer();
  return hasMoved || !input.touches().empty() || input.buttonHeld(0) || input.buttonHeld(1) ||
         input.wheel() != 0 || !input.keysDown().empty() || !input.typed().empty();
}

void LongTimeNoOperation::OpenCheck() {
  lasterTime = gameClock().realTime();
  isOpenCheck = IsEditorOpen;
}

void LongTimeNoOperation::frame() {
  if (!isOpenCheck) return;
  const double now = gameClock().realTime();
  if (isUsed(world().input())) lasterTime = now;
  if (now - lasterTime <= maxTimeOffset) return;
  CloseCheck();
  PlayFabManager::me->NetWorkOfflineLongPop();
}

}  // namespace game
