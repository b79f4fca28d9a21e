/*
 * Opens a panel over any description and lets it take presses only after 0.4 real seconds.
 */
#include "battle/hud/unasked_panel.h"

#include "engine/ui/canvas.h"
#include "ui/ui_manager.h"

namespace game {

void openUnasked(const Ref<Object>& panel) {
  constexpr float kNoticed = 0.4f;  ///< seconds
  UIManager& ui = *UIManager::uiManager;
  ui.CloseDescription();
  ui.SetChildOpenPannel(panel);
  Ref<Group> group = panel->get<Group>();
  if (!group) group = panel->add<Group>();
  group->takesPointer = false;
  ui.start([group]() -> Routine {
    co_await realSeconds(kNoticed);
    // The panel may be gone by the end of the wait.
    if (group) group->takesPointer = true;
  });
}

}  // namespace game
