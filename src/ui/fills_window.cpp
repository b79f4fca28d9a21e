// A canvas as large as the window shows, so that its corners are those of the picture.
#include "engine/content/description.h"
#include "engine/ui/ui.h"
#include "game.h"

namespace game {

class FillsWindow final : public Behaviour {
  void frame() override {
    const Vec2 size = world().ui().visibleSize();
    if (object().rectSize() != size) object().setRectSize(size);
  }
};

BEHAVIOUR(FillsWindow) {}

}  // namespace game
