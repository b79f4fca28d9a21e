/*
 * Draws small scenes of coloured boxes into a real window and reads single pixels back to see what
 * covers what. The fixture sets up a canvas, puts boxes on it, draws over a black background and
 * names the colour at a place, so black means that nothing was drawn there. Tests change the
 * objects between two draws, and those about time also let the world run, since the view carries
 * what is vanishing from one picture to the next.
 */
#include "engine/view/ui_view.h"

#include "engine/anim/animator.h"
#include "engine/look/look.h"
#include "engine/scene/object.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "engine/view/gl.h"
#include "engine/view/window.h"
#include "support/world_test.h"

namespace eng {
namespace {

constexpr Color kRed{1, 0, 0}, kGreen{0, 1, 0};

/// Draws in a small window, in which a pixel is 10 canvas units wide. Places are canvas units from the
/// middle.
class UiViewTest : public WorldTest {
 protected:
  UiViewTest() {
    world.ui().setScreen({192, 108});
    canvas = world.create("Canvas");
    canvas->add<Canvas>();
  }
  Ref<Object> box(const Ref<Object>& parent, Vec2 middle, float size, const Color& color) {
    const Ref<Object> made = world.create("box", parent);
    made->setRect({.position = middle, .size = Vec2(size)});
    Image& image = made->add<Image>();
    image.shape = "plain";
    image.tint = color;
    return made;
  }
  void draw() {
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    view.draw(192, 108);
  }
  /// "red", "green", "mixed" or "black".
  std::string at(Vec2 place) {
    std::uint8_t pixel[4];
    // The canvas's middle is pixel (96, 54), and OpenGL counts rows from the bottom, so y goes up
    // in both: {-50, 0} reads pixel (91, 54).
    glReadPixels(int(96 + place.x / 10), int(54 + place.y / 10), 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
    if (pixel[0] > 250 && pixel[1] < 5) return "red";
    if (pixel[1] > 250 && pixel[0] < 5) return "green";
    return pixel[0] < 5 && pixel[1] < 5 ? "black" : "mixed";
  }

  // Members are built in this order and destroyed in reverse, so the window is there for the whole
  // life of the view.
  Window window{"test", 192, 108};
  UiView view{[](const Sprite&, int, int) { return Pixels{}; }};
  Ref<Object> canvas;
};

TEST_F(UiViewTest, LaterObjectsAndHigherCanvasesCoverOthers) {
  const Ref<Object> first = box(canvas, {0, 0}, 200, kRed);
  box(first, {50, 0}, 100, kGreen);
  const Ref<Object> low = world.create("Low");
  low->add<Canvas>().order = -1;
  // Created last, yet order -1 puts its canvas beneath the other one. It reaches 200 to each side
  // and the red box just 100, so it is seen at -150 and covered at -50.
  box(low, {0, 0}, 400, kGreen);
  draw();
  EXPECT_EQ(at({-50, 0}), "red");
  EXPECT_EQ(at({50, 0}), "green");
  EXPECT_EQ(at({-150, 0}), "green");
}

std::shared_ptr<AnimatorController> vanishing() {
  const auto controller = std::make_shared<AnimatorController>();
  controller->states.push_back({.name = "Open", .length = 0.1f});
  controller->states.push_back(
      {.name = "Vanish", .length = 0.12f, .tracks = {{"", {{0, {}}, {0.12f, {.alpha = 0}}}}}});
  return controller;
}

TEST_F(UiViewTest, WhatHasAWayToVanishIsSeenForAMomentMore) {
  world.create("camera")->add<Camera>();
  const auto controller = vanishing();
  const Ref<Object> below = box(canvas, {0, 0}, 400, kGreen), above = box(canvas, {0, 0}, 200, kRed);
  for (const Ref<Object>& panel : {below, above}) panel->add<Animator>().controller = controller;
  draw();
  above->setAnchoredPosition({Canvas::kParked, 0});
  below->setActive(false);
  // Half of the 0.12 seconds, so the red panel is half faded over black. The green one was closed
  // at the same time and reaches further out: at 150, beyond the red one, it must be gone already.
  world.run(0.06);
  draw();
  EXPECT_EQ(at({0, 0}), "mixed");
  EXPECT_EQ(at({150, 0}), "black") << "what lay below shines through";
  above->setAnchoredPosition({0, 0});
  world.run(0.02);
  draw();
  EXPECT_EQ(at({0, 0}), "red") << "opened again at once";
  above->setAnchoredPosition({Canvas::kParked, 0});
  // Longer than the whole fade and without a picture in between, so the next one may show nothing
  // of the panel.
  world.run(0.2);
  draw();
  EXPECT_EQ(at({0, 0}), "black") << "pictures that come seldom show what is there now";
}

TEST_F(UiViewTest, WindowsVanishOverAPageWithoutACamera) {
  box(canvas, {0, 0}, 400, kGreen);
  const Ref<Object> panel = box(canvas, {0, 0}, 200, kRed);
  panel->add<Animator>().controller = vanishing();
  draw();
  panel->setAnchoredPosition({Canvas::kParked, 0});
  // Four steps of 0.04 make 0.16 seconds, which is past the end of the fade, with a picture after
  // each step. The green box stays open all the while and must be what is left.
  for (int i = 0; i < 4; ++i) {
    world.run(0.04);
    draw();
  }
  EXPECT_EQ(at({0, 0}), "green");
}

TEST_F(UiViewTest, ButtonsAreLitBelowThePointerUnlessTheyFillTheWindow) {
  const Ref<Object> button = box(canvas, {0, 0}, 200, {1, 1, 1});
  button->get<Image>()->shape = "button secondary";
  button->add<Button>();
  // The button is tinted white, so the red of the middle pixel serves as its brightness. The
  // world's frame comes before the drawing so that the moved pointer is taken in.
  const auto redWhile = [&](Vec2 pointer) {
    world.input().movePointer(pointer);
    world.frame();
    draw();
    std::uint8_t pixel[4];
    glReadPixels(96, 54, 1, 1, GL_RGBA, GL_UNSIGNED_BYTE, pixel);
    return int(pixel[0]);
  };
  const Vec2 inside = Canvas::kSize / 2.f, outside(-10, -10);
  EXPECT_GT(redWhile(inside), redWhile(outside));
  // The button now fills the canvas, and the pointer must no longer make a difference.
  button->setRect({.size = Canvas::kSize});
  EXPECT_EQ(redWhile(inside), redWhile(outside));
}

TEST_F(UiViewTest, HiddenThingsAreNotDrawn) {
  // Each way is applied to the parent alone, while the pixel that is read belongs to its green
  // child. Black therefore proves that the child is hidden along with it, and that no red is left
  // behind it.
  const std::pair<const char*, std::function<void(Object&)>> ways[] = {
      {"inactive", [](Object& object) { object.setActive(false); }},
      {"scaled to nothing",
       [](Object& object) {
         object.setLocalScale({0, 1, 1});
       }},
      {"parked",
       [](Object& object) {
         object.setAnchoredPosition({Canvas::kParked, 0});
       }},
      {"faded", [](Object& object) { object.add<Group>().alpha = 0; }},
      {"on a canvas that isn't drawn", [](Object& object) { object.add<Canvas>().drawn = false; }},
  };
  for (const auto& [name, hide] : ways) {
    const Ref<Object> parent = box(canvas, {0, 0}, 200, kRed);
    box(parent, {0, 0}, 100, kGreen);
    draw();
    EXPECT_EQ(at({0, 0}), "green") << name;
    hide(*parent);
    draw();
    EXPECT_EQ(at({0, 0}), "black") << name;
    // The next way starts with a visible pair of its own, so the old one has to go first.
    parent->destroy();
    world.frame();
  }
}

TEST_F(UiViewTest, ScrollAreasCutOffWhatSticksOut) {
  const Ref<Object> area = box(canvas, {0, 0}, 200, {1, 1, 1, 0});
  area->add<ScrollArea>();
  const Ref<Object> content = box(area, {0, 0}, 600, kRed);
  content->setLocalAngles({0, 0, 30});  // cut straight all the same
  draw();
  // The area ends 100 from the middle, which is the left edge of pixel 86: -95 still reads that
  // pixel and -105 the one next to it. Even turned, the content reaches at least 300 in each
  // direction, so without the cut all three places would be red.
  EXPECT_EQ(at({-95, 0}), "red");
  EXPECT_EQ(at({-105, 0}), "black");
  EXPECT_EQ(at({0, 105}), "black");
}

TEST_F(UiViewTest, PartlyFilledPicturesShowTheirShare) {
  const Ref<Object> object = box(canvas, {0, 0}, 400, kRed);
  Image& image = *object->get<Image>();
  const auto quarters = [&] {  // clockwise from the upper right one
    return at({100, 100}) + ' ' + at({100, -100}) + ' ' + at({-100, -100}) + ' ' + at({-100, 100});
  };
  // A fill grows from the opposite side towards the one it is named for, so half a fill to the
  // right shows the left quarters. Clockwise starts at the top: a quarter is the upper right one,
  // and 0.75 lacks just the upper left one.
  const std::tuple<Image::Fill, float, std::string> shares[] = {
      {Image::Fill::Right, 0.5f, "black black red red"},
      {Image::Fill::Up, 0.5f, "black red red black"},
      {Image::Fill::Clockwise, 0.25f, "red black black black"},
      {Image::Fill::Clockwise, 0.75f, "red red red black"},
      {Image::Fill::Clockwise, 1, "red red red red"},
  };
  for (const auto& [towards, share, seen] : shares) {
    image.fillTowards = towards;
    image.fill = share;
    draw();
    EXPECT_EQ(quarters(), seen) << int(towards) << ' ' << share;
  }
}

TEST_F(UiViewTest, MorePicturesThanFitIntoGraphicsMemoryAtOnce) {
  for (int i = 0; i < 12; ++i) {
    const auto sprite = std::make_shared<Sprite>();
    sprite->name = "portrait" + std::to_string(i);
    sprite->portrait = i % 2 ? "odd" : "even";
    const Ref<Object> object = world.create("picture", canvas);
    object->setRect({.position = {i * 100 - 550, 0}, .size = {100, 100}});
    object->add<Image>().sprite = sprite;
  }
  UiView wide{[](const Sprite& sprite, int, int) {
    // The view has to set its own viewport again after this, or its drawing would be squeezed into
    // a single pixel.
    glViewport(0, 0, 1, 1);  // as drawing a portrait leaves it
    // One picture takes 1000 * 1000 * 4 bytes, so the twelve need 48 million. Neighbours differ in
    // colour, which shows when one stands in the other's place.
    Pixels pixels{1000, 1000, std::vector<std::uint8_t>(4'000'000, 0)};
    for (std::size_t i = 0; i < pixels.rgba.size(); i += 4) {
      pixels.rgba[i + (sprite.portrait == "odd" ? 0 : 1)] = pixels.rgba[i + 3] = 255;
    }
    return pixels;
  }};
  wide.draw(192, 108);
  for (int i = 0; i < 12; ++i) EXPECT_EQ(at({i * 100 - 550, 0}), i % 2 ? "red" : "green") << i;
}

}  // namespace
}  // namespace eng
