// How a battle ends, and who is told.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

struct BattleOutcome {
  inline static int _victoryID = 0;                 ///< 0 undecided, 1 won, 2 lost
  inline static bool isVictoryTold = false;         ///< to the service
  inline static bool b_chongTuStartBattle = false;  ///< clash: the player is ready

  /// What comes now is shown by the battle's last panel.
  static bool isDecided() { return _victoryID > 0 || isVictoryTold; }
  /// Tells the service, once. It is told before the last dialogue: whoever closes the game there has won.
  void tellVictory();
  /// Wins the battle, unless it is over.
  void VictorySet();
  /// Loses it, unless it is over.
  void Failure();
  /// Loses it as if most waves were over, for tests.
  void TestFailure();
  /// Ends the endless loop with what was reached.
  void CheckXHToOver();
  void SetFailGuideID(int guideID);
  /// Clash: no more heroes, let them come.
  void ChonTuGoBattle();

  // The scene gives these
  Ref<Object> victoryPanel, failurePannel, enmeyInfo;
  Ref<Button> btn_chongtuGoBattle;
};

}  // namespace game
