/*
 * Projects a thing's position through the lobby's camera to the screen, moves it up there, and
 * converts the result to this object's local coordinates. It needs a lobby.
 */
#include "ui/get_canvas_static_local_pos.h"

#include "engine/content/description.h"
#include "engine/look/look.h"
#include "engine/ui/ui.h"
#include "lobby/lobby_manager.h"

namespace game {

BEHAVIOUR(GetCanvasStaticLocalPos) {}

Vec3 GetCanvasStaticLocalPos::CanvasStaticLocalPos(const Ref<Object>& thing) const {
  constexpr Vec2 kAbove{0, 100};
  const Vec2 screen(LobbyManager::me->camera_home->get<Camera>()->worldToScreen(thing->position()));
  return {world().ui().screenToLocal(screen + kAbove, object()), 0};
}

}  // namespace game
