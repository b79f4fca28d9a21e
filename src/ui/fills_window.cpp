// A canvas as large as the window shows, so that its corners are those of the picture; or an image over all
// of it.
#include "engine/content/description.h"
#include "engine/ui/ui.h"
#include "game.h"

namespace game {

class FillsWindow final : public Behaviour {
 public:
  float share = 1;  ///< of the window's size

 private:
  void frame() override {
    const Vec2 size = world().ui().visibleSize() * share;
    if (object().rectSize() != size) object().setRectSize(size);
  }
};

BEHAVIOUR(FillsWindow) {
  FIELD(share);
}

}  // namespace game
