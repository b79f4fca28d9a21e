// The chest on the islands that holds what the player's cards bring each day.
#pragma once

#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "features/store/ui_store_head.h"

namespace game {

/// In the lobby's scene. There is no chest until the player has had a card.
class UI_VipCardBox final : public OnlyOne<UI_VipCardBox> {
 public:
  Ref<Object> box_on, box_off;               ///< full; nothing to take
  Ref<Object> box_markQ1, box_markQ2;        ///< the second and the third card run
  Ref<Button> btn_canGetVipCardItems;        ///< lies over the chest
  std::vector<Ref<UI_StoreHead>> cardHeads;  ///< by their rows

  void ResetMyStatus();
  void GetVIPCardItems();

 protected:
  void started() override;
  void frame() override;

 private:
  void ShowCardGetBtn(bool pays);
  void ShowVipMark();

  float untilNextLook_ = 0;  ///< seconds
};

}  // namespace game
