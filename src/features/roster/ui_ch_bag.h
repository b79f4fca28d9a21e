// The hero bag: all heroes of the player in one list.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "features/roster/ui_ch_head.h"
#include "game.h"

namespace game {

class UI_ButtonDisHide;
class UI_Page;

/// Borrows the heads of the team screen while it is open, and its list of heroes to choose from.
class UI_ChBag final : public OnlyOne<UI_ChBag> {
 public:
  bool iAmOpen = false;
  std::vector<Ref<UI_ChHead>> headComs_inTeam;  ///< heads that stand on the team otherwise

  Ref<Object> choiceGrid_InMy, choicePannel_InMy;
  Ref<UI_Page> choiceAllBtn_InMy;
  Ref<Label> tx_noRoleTip;
  Ref<UI_ButtonDisHide> closeDisHide;  ///< what the bag covers

  void BtnSetInMy();
  /// Also sends to the game service what has changed.
  void BtnSetColse();
  /// Puts heads back on their positions of the team screen.
  void HeadRebackToTeam(const std::vector<Ref<UI_ChHead>>& heads);
  void SetLeft(const std::string& chKey);

 private:
  void swapLists();
};

}  // namespace game
