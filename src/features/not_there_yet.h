// For the operations of features that are still to come.
#pragma once

#include <string>

#include "engine/base/log.h"
#include "game.h"

namespace game {

/// Tells developers that something was asked of a feature that isn't built yet.
inline void notThereYet(const std::string& operation) {
  log::warning(operation + " isn't there yet");
}

}  // namespace game
