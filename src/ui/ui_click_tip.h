// The ring around the button that a lobby guide wants pressed next.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Added to the button by the guide. Has no ring beside a button that has one already.
class UI_ClickTip final : public Behaviour {
 public:
  bool b_forci = false;  ///< nothing else can be pressed, and the next step follows
  int _forciNum = 0;     ///< the number of this step

  /// The ring is gone at once: the next one may come beside it in the same frame.
  void TakeOff();

 protected:
  void started() override;
  void frame() override;

 private:
  void PointerSet();
  /// Where the ring would be cut off it lies closer around the button.
  void keepWhole();

  Ref<Object> tipsImage;
  Ref<Button> btn_check;
};

}  // namespace game
