// The player, as the lobby shows them: name, level and the way to the next one.
#pragma once

#include <string>

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Lord final : public OnlyOne<UI_Lord> {
 public:
  Ref<Label> tx_userName, tx_level;
  Ref<Slider> slider_level;

  /// `remainStar`: stars above those that the present level took.
  void RefreshUserLevel(int remainStar);
  /// The player has this name from now on.
  void GetSetUserName(const std::string& name);
};

}  // namespace game
