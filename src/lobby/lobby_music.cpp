// What the lobby plays: the islands, something calmer while a page covers them, and danger during an invasion
// and before a battle in the Deep.
#include "engine/content/description.h"
#include "engine/ui/ui.h"
#include "features/invasion/ui_jin_ji_mo_wu.h"
#include "features/season/ui_season.h"
#include "lobby/lobby_manager.h"
#include "lobby/ui_loading.h"
#include "ui/music.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// Of what lies over the lobby's lower left corner. Boxes only darken the islands with their backdrop, and
/// masks are on another canvas.
bool islandsAreCovered() {
  const UIManager& ui = *UIManager::uiManager;
  if (!LobbyManager::me->camera_home->active()) return true;
  for (const Ref<Object>& there : world().ui().hits({90, 60})) {
    const bool isBackdrop = there->name() == "btn_BG";
    if (!isBackdrop && there->isBelow(ui.trendCanvas->object())) return !there->isBelow(*ui.main);
  }
  return false;
}

}  // namespace

class LobbyMusic final : public Behaviour {
  void started() override { start(listen()); }

  Routine listen() {
    while (true) {
      const bool isLoading = !LobbyManager::me || LobbyManager::me->ui_loading->object().active();
      const bool isInvaded = UI_JinJiMoWu::me && UI_JinJiMoWu::me->iAmOpen;
      const bool isDescending = UI_Season::me && UI_Season::me->isHeard;
      if (!isLoading)
        object().get<Music>()->heard = isInvaded || isDescending ? 2 : islandsAreCovered() ? 1 : 0;
      co_await realSeconds(0.2f);
    }
  }
};

BEHAVIOUR(LobbyMusic) {}

}  // namespace game
