// Shows a long text under a title.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_PopLong final : public OnlyOne<UI_PopLong> {
 public:
  Ref<Label> tx_title, tx_des;

  void CallMe(const std::string& title, const std::string& des);
  /// The published rates of the talent box. Nothing while the game service has sent none.
  void ShowGongShi();
  void BtnCloseSet();
};

}  // namespace game
