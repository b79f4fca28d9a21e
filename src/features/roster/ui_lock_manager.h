// The lock that guards a hero, weapon, talent core or device against being used up.
#pragma once

#include <string>

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_LockManager final : public Behaviour {
 public:
  /// Shows whether what has this key is locked.
  void ResetLockStatus(const std::string& /*key*/) { notThereYet("UI_LockManager::ResetLockStatus"); }
};

}  // namespace game
