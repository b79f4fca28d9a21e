// Notices over the lobby: in the middle what has opened, above it what is done.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Both kinds wait in the player's state, also through battles, and leave it when they are shown.
class UI_TipBillboard final : public OnlyOne<UI_TipBillboard> {
 public:
  Ref<Object> middleTip, upTip;
  Ref<Label> tx_miContent, tx_upContent;

  /// Shows what waits in SaveManager::dic_tipBillboards_guideID, one after the other. Then the steward leads
  /// through one thing of it, unless the player is about something already, and the others get their rings.
  void CallNewSysTemTip();
  /// Shows what waits in SaveManager::list_tipInUpBillboards.
  void CallTipInUpBillboard();
  /// Something new is being announced; its guide comes next.
  bool isAnnouncing() const { return middleTip->activeSelf(); }

 protected:
  void created() override;
  void frame() override;

 private:
  Routine untilHome();
  Routine newSystemIE();
  /// Through one of these; the others get their rings.
  Routine lead(std::vector<int> guides);
  Routine upIE();
  Routine announce(Ref<Object> board, Ref<Label> label, std::string text, float reading);
  void show(const Ref<Object>& board, const Ref<Label>& label, const std::string& text);

  RoutineHandle co_newSystemBill, co_upBill;
  bool playerActs_ = false;  ///< something of the lobby was pressed
  double announcedAt_ = -1;  ///< when the present news came, in real time
};

}  // namespace game
