// The ring around the button that a lobby guide wants pressed next.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Added to the button by the guide. Does nothing beside a button that has a ring already.
class UI_ClickTip final : public Behaviour {
 public:
  bool b_forci = false;  ///< nothing else can be pressed; the button is a copy made for this step
  int _forciNum = 0;     ///< the number of that step

 protected:
  void started() override;

 private:
  void PointerSet();

  Ref<Object> tipsImage;
  Ref<Button> btn_check;
};

}  // namespace game
