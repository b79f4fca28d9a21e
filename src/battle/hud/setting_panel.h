// The menu of a paused battle, and the ways out of a battle.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Loading;

class SettingPanel final : public OnlyOne<SettingPanel> {
 public:
  Ref<Object> btn_goHome;      ///< only for battles that can't begin anew
  Ref<Object> btn_goReBattle;  ///< for all others
  Ref<Label> tx_tips;          ///< why the battle can't begin anew
  Ref<UI_Loading> loadingPannle;

  void OpenPanel();
  void ClosePanel();
  /// The Escape key: turns the page of a picture tip, closes what else lies on top, lets a battle go on that
  /// waited in the background, or opens the menu.
  void EscapePressed();
  /// From the start, for free during the first half of the waves; later it costs the entry and a defeat.
  void Restart();
  /// The same level again, whatever happened.
  void GoRestart();
  /// Loses the battle, at the beginning of a wave after a few seconds.
  void ToFailure();
  /// Leaving a battle that still runs loses it, too; before a clash is left the player is always asked.
  void RetrunToLobby();
  /// The battle is over: what leads out of it may get ready.
  void ReadyLoadLoading();

 protected:
  void created() override;

 private:
  /// Says why, or offers to pay.
  bool SpeModeNotRestart();
  void ShowFialRestartPop();
  void FailAndRestart();
  void loadAgain();
  Routine loseSoon();
  void goHome();
};

}  // namespace game
