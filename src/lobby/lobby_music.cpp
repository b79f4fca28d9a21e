// What the lobby plays: the islands, and something calmer while a page covers them.
#include "engine/content/description.h"
#include "engine/ui/ui.h"
#include "lobby/lobby_manager.h"
#include "ui/music.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

/// Boxes only darken the islands: their backdrop lies over the lobby's lower left corner, a page's own ground
/// or nothing of the home panel does otherwise.
bool islandsAreCovered() {
  if (!LobbyManager::me->camera_home->active()) return true;
  const std::vector<Ref<Object>> there = world().ui().hits({90, 60});
  return !there.empty() && !there[0]->isBelow(*UIManager::uiManager->main) && there[0]->name() != "btn_BG";
}

}  // namespace

class LobbyMusic final : public Behaviour {
  void started() override { start(listen()); }

  Routine listen() {
    while (true) {
      if (LobbyManager::me) object().get<Music>()->heard = islandsAreCovered() ? 1 : 0;
      co_await realSeconds(0.2f);
    }
  }
};

BEHAVIOUR(LobbyMusic) {}

}  // namespace game
