// For tests of panels that ask the service: both sides know the same player.
#pragma once

#include "backend/ask.h"
#include "backend/calls/load.h"
#include "backend/play_fab_manager.h"
#include "service/local_cloud.h"

namespace game {

inline LocalCloud& localCloud() {
  return dynamic_cast<LocalCloud&>(PlayFabManager::me->cloud());
}
/// The player as the service keeps them.
inline Account& keptAccount() {
  return localCloud().account();
}

/// Changes the service's player, and lets the game hear of it.
template <class Change>
void meetAccount(const Change& change) {
  change(keptAccount());
  tell(calls::GetUserItems{}, PlayFabManager::me);
  world().run(0.2f);
}

}  // namespace game
