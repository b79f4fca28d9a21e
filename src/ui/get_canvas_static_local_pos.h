// From things in the lobby's scene to places on the interface.
#pragma once

#include "game.h"

namespace game {

class GetCanvasStaticLocalPos final : public Behaviour {
 public:
  static Ref<GetCanvasStaticLocalPos> me;

  /// A little above a thing of the scene, as a local position on this object.
  Vec3 CanvasStaticLocalPos(const Ref<Object>& thing) const;

 protected:
  void created() override;
};

}  // namespace game
