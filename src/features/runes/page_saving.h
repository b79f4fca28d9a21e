// Gems that rise get other keys, so the game service has to know before on which pages they are.
#pragma once

#include "backend/play_fab_manager.h"
#include "engine/base/finally.h"
#include "game.h"
#include "ui/ui_manager.h"

namespace game {

/// Sends what has changed on rune pages, and waits for it. The game looks busy meanwhile.
inline Routine pagesSaved() {
  if (!PlayFabManager::me->runeDetailIsChge) co_return;
  ++UIManager::waitsUnderWay;
  const Finally over(*UIManager::uiManager, [] { --UIManager::waitsUnderWay; });
  PlayFabManager::me->SaveToServer_RuneDetail();
  const auto isSaved = [] { return !PlayFabManager::me->runeDetailIsChge; };
  co_await until(isSaved);
}

}  // namespace game
