/*
 * Pulls, glides and zooms a camera over a large map and checks where it comes to rest. Each test
 * gets a battle that has opened and, inside it, a separate camera with its own slider. Touches,
 * buttons and the wheel are put into the world's input and take effect with the next frame, so a
 * frame runs between an input and its check.
 */
#include "battle/field/camera_slider.h"

#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "support/battle_test.h"

namespace game {
namespace {

constexpr float kMap = 3072, kClosest = 150;

class CameraSliderTest : public BattleTest {
 protected:
  CameraSliderTest() {
    begin("1|0");
    world.run(2);  // until the battle has opened
    const Ref<Object> object = world.create("large map");
    camera = object->add<Camera>();
    camera->orthographicSize = 360;
    object->setPosition({1500, 1500, -10});
    slider = object->add<CameraSlider>();
    world.frame();
  }
  Vec3 at() { return camera->object().position(); }
  void finger(int id, Input::Phase phase, Vec2 position) { world.input().touch(id, phase, position); }

  Ref<Camera> camera;
  Ref<CameraSlider> slider;
};

TEST_F(CameraSliderTest, TheMouseAndOneFingerPullTheMap) {
  world.input().movePointer({600, 300});
  world.input().pressButton(0, true);
  world.frame();
  world.input().movePointer({700, 340});
  world.frame();
  // The map follows the pointer: a pull of (100, 40) takes the camera from 1500, 1500 back to
  // 1400, 1460.
  EXPECT_EQ(at(), Vec3(1400, 1460, -10));
  world.run(0.1);
  world.input().pressButton(0, false);
  world.run(0.5);
  EXPECT_LT(at().x, 1400) << "it glides on";
  world.run(3);
  const Vec3 rests = at();
  world.run(0.5);
  EXPECT_EQ(at(), rests);

  slider->Slide(9000, 9000);
  // The camera's centre stops half a view height, 360, from the edge.
  EXPECT_EQ(at().y, 360) << "never beyond the edge";
  slider->Slide(-9000, -9000);
  EXPECT_EQ(at().y, kMap - 360);
}

TEST_F(CameraSliderTest, TwoFingersAndTheWheelChangeHowMuchIsSeen) {
  const float before = camera->orthographicSize;
  finger(1, Input::Phase::Began, {500, 300});
  finger(2, Input::Phase::Began, {600, 300});
  world.frame();
  finger(2, Input::Phase::Moved, {700, 300});
  world.frame();
  EXPECT_GT(camera->orthographicSize, before);
  finger(1, Input::Phase::Moved, {690, 300});
  world.frame();
  // The gap between the fingers went from 100 to 200 and then to 10, yet the size is back where it
  // was: the direction of a change counts, not its amount.
  EXPECT_FLOAT_EQ(camera->orthographicSize, before);
  EXPECT_EQ(at(), Vec3(1500, 1500, -10));
  for (const int id : {1, 2}) finger(id, Input::Phase::Ended, {690, 300});
  world.frame();
  world.frame();

  world.input().turnWheel(1);
  world.frame();
  EXPECT_LT(camera->orthographicSize, before);
  slider->ZoomIn(9000);
  EXPECT_EQ(camera->orthographicSize, kClosest);
  slider->ZoomOut(9000);
  const Vec2 screen = world.ui().visibleSize();
  EXPECT_FLOAT_EQ(2 * camera->orthographicSize * screen.x / screen.y, kMap) << "the whole width";
}

}  // namespace
}  // namespace game
