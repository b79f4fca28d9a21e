// Tells who a hero is, wherever his head is pressed.
#pragma once

#include <vector>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_PopRoleDes final : public OnlyOne<UI_PopRoleDes> {
 public:
  Ref<Image> im_head, im_quality, im_job;
  Ref<Label> tx_name, tx_dingwei, tx_des;
  std::vector<Ref<Object>> skillIcons;  ///< three

  /// Describes a row of the hero table as it is at some quality.
  void CallPopRoleDes(int tankLine, int qualityID = 4);
  void BtnCloseSet();
};

}  // namespace game
