// A row of tabs, of which the pressed one stands out.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_Toggles final : public Behaviour {
 public:
  Ref<Object> btnSwitchLight;  ///< lies behind the chosen tab
  Vec2 localV2{0, 0};          ///< its place there
  std::vector<Ref<Label>> toggleTexts;
  std::vector<Ref<Image>> toggleImages;
  Color baseColor = Color::hex(0x304158), toColor;
  Ref<Object> grid;  ///< content that goes back to `gridResetV2` on every switch
  Vec2 gridResetV2{2500, 0};

  void BtnSwitchChange(const Ref<Button>& button);
};

}  // namespace game
