// A canvas to put widgets on, and a hand that presses them.
#pragma once

#include "engine/scene/object.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "support/world_test.h"

namespace eng {

class UiTest : public WorldTest {
 protected:
  /// An object with a rectangle in the middle of its parent; on the canvas when none is given.
  Ref<Object> rectangle(const std::string& name, Vec2 size, Vec2 position = {0, 0}, Ref<Object> parent = {}) {
    const Ref<Object> made = world.create(name, parent ? parent : canvas);
    made->setRect({.position = position, .size = size});
    return made;
  }

  void movePointer(Vec2 at) {
    world.input().movePointer(at);
    world.frame();
  }
  void press() {
    world.input().pressButton(0, true);
    world.frame();
  }
  void release() {
    world.input().pressButton(0, false);
    world.frame();
  }
  void click(Vec2 at) {
    movePointer(at);
    press();
    release();
  }
  void click(const Ref<Object>& widget) { click(pointOf(widget)); }
  Vec2 pointOf(const Ref<Object>& widget) {
    Vec2 point{0, 0};
    EXPECT_TRUE(world.ui().screenPointOf(*widget, point)) << widget->name() << " can't be seen";
    return point;
  }

  Ref<Object> canvas = [this] {
    const Ref<Object> made = world.create("Canvas");
    made->add<Canvas>();
    return made;
  }();
};

/// Equal but for rounding.
inline testing::AssertionResult isAt(Vec2 actual, Vec2 expected) {
  if (glm::distance(actual, expected) < 0.05f) return testing::AssertionSuccess();
  return testing::AssertionFailure() << actual.x << ", " << actual.y << " instead of " << expected.x << ", "
                                     << expected.y;
}

constexpr Vec2 kMiddle = Canvas::kSize / 2.f;

}  // namespace eng
