// A place on a way where the player is reminded of the captain's commands.
#pragma once

#include "game.h"

namespace game {

/// When an enemy comes here, the first command that is ready asks to be used. Ways can be walked in both
/// directions, so each zone belongs to one of them.
class BattleEventActive final : public Behaviour {
 public:
  bool IAmReverse = false;  ///< for ways that are walked backwards

 protected:
  void contactBegan(const Contact& contact) override;

 private:
  bool canActive() const;
  bool isDoing = false;  ///< somebody asked a moment ago
};

}  // namespace game
