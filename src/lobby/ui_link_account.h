// How the player's account can be opened on another computer.
#pragma once

#include "engine/scene/only_one.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// On the settings panel. There are only e-mail addresses; accounts of other services aren't offered.
class UI_LinkAccount final : public OnlyOne<UI_LinkAccount> {
 public:
  Ref<Button> btn_linkEmail;  ///< adds an address, until there is one
  Ref<Object> im_light;       ///< there is one

  void SetLinkButtonShow();

 protected:
  void started() override { SetLinkButtonShow(); }
};

}  // namespace game
