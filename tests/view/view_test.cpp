/*
 * Renders a small world through the whole view and compares colours at places on the ground. The
 * fixture builds a camera, a sun and a grey floor, and tests add models, effects or canvases to
 * them. A picture is taken either through a saved file or straight from the window; both ways fill
 * the same member, which the colour lookup then reads, so a picture has to be taken before colours
 * are asked for and again after each change.
 */
#include "engine/view/view.h"

#include <unistd.h>

#include <glm/geometric.hpp>

#include "engine/anim/animator.h"
#include "engine/content/assets.h"
#include "engine/io/files.h"
#include "engine/look/model_shape.h"
#include "engine/scene/object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/widgets.h"
#include "engine/view/pixels.h"
#include "support/world_test.h"

namespace eng {
namespace {

/// A camera 20 units above the ground looks down on it; up on the picture is forward in the world.
struct ViewTest : WorldTest {
  ViewTest() : WorldTest({.dataFolder = "", .bundleFolders = {"assets/bundles"}}) {
    const Ref<Object> eye = world.create("camera");
    eye->setPosition({0, 20, 0});
    eye->setLocalAngles({90, 0, 0});
    // From a height of 20 the angle spans 2 * 20 * tan(26.565 degrees) = 20 units, so a unit on
    // the ground takes 360 / 20 = 18 pixels.
    eye->add<Camera>().fieldOfView = 53.13f;  // shows 20 units from top to bottom
    Light& light = world.create("light")->add<Light>();
    // The sun stands 45 degrees high on the side of negative x, so a box throws a shadow as long
    // as it is high towards positive x.
    light.towardsSun = {-1, 1, 0};
    // Begins far behind the ground, which is about 20 units from the camera, so fog doesn't touch
    // the measured colours.
    light.fogFrom = 1000, light.fogTo = 2000;
    // Sunk by half its thickness, which puts the top of the ground at height 0.
    place(box({60, 1, 60}), {0, -0.5f, 0});
  }

  static std::shared_ptr<ModelShape> box(const Vec3& size) {
    const auto shape = std::make_shared<ModelShape>();
    ModelPiece& piece = shape->pieces.emplace_back();
    piece.size = size;
    piece.chamfer = 0;
    piece.color = "808080";
    return shape;
  }
  Model& place(std::shared_ptr<const ModelShape> shape, const Vec3& at) {
    const Ref<Object> object = world.create("model");
    object->setPosition(at);
    Model& model = object->add<Model>();
    model.shape = std::move(shape);
    return model;
  }
  void take() {
    // The process number keeps tests that run side by side from writing to the same file.
    const std::string file = testing::TempDir() + "view_test_" + std::to_string(getpid()) + ".png";
    ASSERT_TRUE(view.savePicture(file));
    picture = readPng(readFile(file).value_or(""));
    std::remove(file.c_str());
  }
  // Reads the window's own framebuffer after an ordinary draw, without the detour through a PNG
  // file.
  void takePlain() {
    view.draw();
    picture = readFramebuffer(0, view.window().width(), view.window().height());
  }
  /// The colour over a place on the ground.
  Color at(float x, float z) const {
    // Rows count downwards, so forward means a smaller row: at(5, 5) reads column 410 and row 90.
    // This holds for height 0; higher things appear further from the middle, such as the edge of a
    // box 2 high, seen at 20 / 18 = 1.11 instead of 1.
    const int column = int(320 + x * 18), row = int(180 - z * 18);
    const std::uint8_t* pixel = &picture.rgba[std::size_t(row * picture.width + column) * 4];
    return Color::bytes(pixel[0], pixel[1], pixel[2]);
  }

  View view{world, {.title = "test", .width = 640, .height = 360, .quality = Quality::Plain}};
  Pixels picture;
};

TEST_F(ViewTest, LightShadowAndColoursFollowTheScene) {
  place(box({2, 2, 2}), {0, 1, 0}).tint = Color::hex(0xFF0000);
  Model& ghost = place(box({2, 0.2f, 2}), {-6, 0.1f, 0});
  ghost.tint = Color{0, 0, 1, 0.5f};
  Model& marked = place(box({2, 0.2f, 2}), {0, 0.1f, 5});
  marked.outlineColor = Color::hex(0x00FF00);
  marked.outlineWidth = 0.3f;
  place(box({2, 2, 2}), {0, 1, -5}).object().setActive(false);
  take();

  // 0.216 in linear light, times 1.04 at the top of a piece: sun at 45 degrees and the whole sky
  const Color ground = at(5, 5);
  EXPECT_NEAR(ground.r, 0.536f, 0.01f);
  EXPECT_NEAR(ground.g, 0.510f, 0.01f);
  EXPECT_NEAR(ground.b, 0.501f, 0.01f);
  EXPECT_NEAR(at(0, -5).r, ground.r, 0.01f) << "an inactive object is seen";

  EXPECT_GT(at(0, 0).r, 0.4f);
  EXPECT_LT(at(0, 0).g, 0.05f);
  // The shadow covers x from 1 to 3 and the box is seen up to 1.11, so 1.8 is shaded ground. Its
  // mirror place at -1.8 lies in the sun.
  EXPECT_LT(at(1.8f, 0).r, ground.r * 0.75f) << "no shadow on the side away from the sun";
  EXPECT_NEAR(at(-1.8f, 0).r, ground.r, 0.02f);

  // The blue tint leaves the model no red, so half of the ground's red is all there is. In blue,
  // model and ground are alike, and the mixture changes nothing.
  EXPECT_NEAR(at(-6, 0).r, ground.r / 2, 0.03f) << "half of the ground shows through";
  EXPECT_NEAR(at(-6, 0).b, ground.b, 0.03f);

  // The model ends at 1 and its outline at 1.3, so 1.15 lies on the outline and 1.6 on the ground
  // beyond it.
  EXPECT_GT(at(1.15f, 5).g, 0.95f) << "no outline";
  EXPECT_NEAR(at(0, 5).g, ground.g, 0.03f) << "the outline covers the model";
  EXPECT_NEAR(at(1.6f, 5).g, ground.g, 0.05f) << "the outline is too wide";
}

TEST_F(ViewTest, EffectsPlayInTheSceneAndOnCanvases) {
  const Ref<Object> spark = world.create("spark");
  spark->setPosition({5, 0.1f, 5});
  spark->add<Effect>().kind = world.assets().effect("cellReady");
  const Ref<Object> canvas = world.create("canvas");
  canvas->add<Canvas>();
  const Ref<Object> heal = world.create("heal", canvas);
  heal->setAnchoredPosition({-600, 0});
  heal->add<Effect>().kind = world.assets().effect("cell");
  heal->setLocalAngles({90, 0, 0});  // lies on the ground by itself: turned to the viewer
  take();
  // Nothing stands at (5, -5), so its plain ground is the measure for both effects.
  EXPECT_GT(at(5, 5).g, at(5, -5).g + 0.1f) << "no sign on the ground";
  // 600 canvas units to the left are 200 pixels; the frame is 75 units away from its middle
  EXPECT_GT(at((-200.f - 24.5f) / 18, 0).g, at(5, -5).g + 0.1f) << "no effect on the canvas";
}

TEST_F(ViewTest, PlainPicturesShowTheSameLightAndShadowEachTime) {
  place(box({2, 2, 2}), {0, 1, 0});
  world.create("canvas")->add<Canvas>().object().add<Effect>().kind = world.assets().effect("cell");
  take();
  const Color ground = at(5, 5), shadow = at(1.8f, 0);
  // The saved picture sets the measure. Drawing twice shows that a plain picture also agrees when
  // another one came before it.
  for (int i = 0; i < 2; ++i) {
    takePlain();
    EXPECT_NEAR(at(5, 5).r, ground.r, 0.01f) << i;
    EXPECT_NEAR(at(1.8f, 0).r, shadow.r, 0.02f) << i;
  }
}

TEST_F(ViewTest, TheSceneIsBackAsSoonAsNothingCoversIt) {
  takePlain();
  const Color ground = at(5, 5);
  const Ref<Object> page = world.create("page");
  page->add<Canvas>();
  const Ref<Object> wall = world.create("wall", page);
  // Larger than the canvas, and blue without any red, so a red of 0 means that the scene is fully
  // covered.
  wall->setRect({.size = {4000, 4000}});
  wall->add<Image>().shape = "plain";
  wall->get<Image>()->tint = Color::hex(0x0000FF);
  for (int i = 0; i < 2; ++i) {
    takePlain();
    EXPECT_EQ(at(5, 5).r, 0) << i;
  }
  page->setActive(false);
  takePlain();
  // The first picture after the page is gone must already show the scene, in exactly the colour it
  // had before.
  EXPECT_EQ(at(5, 5).r, ground.r);
}

TEST_F(ViewTest, AnimatorsMoveThePictureAndNotTheObject) {
  const auto shape = box({1, 0.4f, 1});
  // The piece is tied to this part by name, so the part's track moves it in addition to the track
  // of the whole model: 4 to the right and 3 forwards put it at (4, 3).
  shape->parts.push_back({.name = "arm", .parent = "", .pivot = {0, 0, 0}});
  shape->pieces.front().part = "arm";
  Model& model = place(shape, {0, 0.2f, 0});
  model.tint = Color::hex(0xFF0000);
  const auto controller = std::make_shared<AnimatorController>();
  AnimatorState& state = controller->states.emplace_back();
  state.name = "Wave";
  state.tracks.push_back({"", {{0, {.offset = {4, 0, 0}}}}});     // the whole model 4 to the right
  state.tracks.push_back({"arm", {{0, {.offset = {0, 0, 3}}}}});  // its part 3 forwards
  model.object().add<Animator>().controller = controller;
  take();
  EXPECT_LT(at(4, 3).g, 0.1f);
  EXPECT_GT(at(0, 0).g, 0.3f);
  EXPECT_EQ(model.object().position(), Vec3(0, 0.2f, 0));
}

}  // namespace
}  // namespace eng
