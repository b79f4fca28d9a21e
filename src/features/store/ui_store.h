// The in-game store.
#pragma once

#include "engine/ui/widgets.h"
#include "features/not_there_yet.h"
#include "game.h"

namespace game {

/// One offer.
class UI_StoreHead final : public Behaviour {
 public:
  Ref<Label> tx_count;
  Ref<Image> im_qualityBG, im_icon;
  int _remain = 0;  ///< purchases left of a limited offer
};

/// The show of what a talent box held.
class UI_ShowGetTalent final : public Behaviour {
 public:
  inline static Ref<UI_ShowGetTalent> me;
  bool iAmOpen = false;
  void BtnCloseSet() { notThereYet("UI_ShowGetTalent::BtnCloseSet"); }
};

}  // namespace game
