// What the lobby plays: the islands, and something calmer while panels cover them.
#include "engine/content/description.h"
#include "lobby/lobby_manager.h"
#include "ui/music.h"

namespace game {

class LobbyMusic final : public Behaviour {
  void frame() override {
    if (LobbyManager::me) object().get<Music>()->heard = LobbyManager::me->camera_home->active() ? 0 : 1;
  }
};

BEHAVIOUR(LobbyMusic) {}

}  // namespace game
