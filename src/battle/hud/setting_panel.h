// The menu of a paused battle, and the ways out of a battle.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class SettingPanel final : public Behaviour {
 public:
  Ref<Label> tx_tips;  ///< why the battle can't begin again

  void OpenPanel();
  void ClosePanel();
  /// From the start, if fewer than half of the waves are over.
  void Restart();
  /// The same level again, whatever happened.
  void GoRestart();
  void ToFailure();
  void RetrunToLobby();
};

}  // namespace game
