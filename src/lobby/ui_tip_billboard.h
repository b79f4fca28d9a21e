// The notice bar at the upper edge of the lobby.
#pragma once

#include "features/not_there_yet.h"
#include "game.h"

namespace game {

class UI_TipBillboard final : public Behaviour {
 public:
  inline static Ref<UI_TipBillboard> me;
  /// Shows what waits in SaveManager::list_tipInUpBillboards.
  void CallTipInUpBillboard() { notThereYet("UI_TipBillboard::CallTipInUpBillboard"); }
};

}  // namespace game
