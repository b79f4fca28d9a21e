// The in-game store.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// One offer.
class UI_StoreHead final : public Behaviour {
 public:
  Ref<Label> tx_count;
  Ref<Image> im_qualityBG, im_icon;
  int _remain = 0;  ///< purchases left of a limited offer
};

}  // namespace game
