// From things in the lobby's scene to places on the interface.
#pragma once

#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

class GetCanvasStaticLocalPos final : public OnlyOne<GetCanvasStaticLocalPos> {
 public:
  /// A little above a thing of the scene, as a local position on this object.
  Vec3 CanvasStaticLocalPos(const Ref<Object>& thing) const;
};

}  // namespace game
