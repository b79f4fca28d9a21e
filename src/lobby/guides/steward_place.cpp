#include "lobby/guides/steward_place.h"

#include <limits>
#include <vector>

#include "engine/ui/ui.h"

namespace game {

namespace {

/// Upright, on the screen, in canvas units.
struct Area {
  Vec2 low, high;

  Area(Vec2 middle, Vec2 size) : low(middle - size / 2.f), high(middle + size / 2.f) {}
  /// The size of what both have.
  float shared(const Area& other) const {
    const Vec2 size = glm::max(glm::min(high, other.high) - glm::max(low, other.low), Vec2(0));
    return size.x * size.y;
  }
};

/// What lies on the canvas itself.
const Object* panelOf(const Object& widget) {
  const Object* panel = &widget;
  while (panel->parent() && !panel->parent()->get<Canvas>()) panel = panel->parent().get();
  return panel;
}

/// Texts and pictures that no other panel covers. What is larger than the steward is scenery.
std::vector<Area> whatIsShown(float largest) {
  constexpr float kAround = 30;  // so that small ones count, too
  const Ui& ui = world().ui();
  std::vector<Area> shown;
  const auto add = [&](const Object& object) {
    Vec2 middle{0, 0};
    const Vec2 size = object.rectSize() * Vec2(object.scale());
    if (size.x * size.y > largest || !ui.screenPointOf(object, middle)) return;
    const std::vector<Ref<Object>> hits = ui.hits(middle);
    if (hits.empty() || panelOf(*hits.front()) == panelOf(object)) shown.emplace_back(middle, size + kAround);
  };
  for (const Ref<Canvas>& canvas : ui.canvases()) {
    for (const Ref<Label>& label : canvas->object().allBelow<Label>(false)) {
      if (!label->text.empty()) add(label->object());
    }
    for (const Ref<Image>& image : canvas->object().allBelow<Image>(false)) {
      if (image->sprite) add(image->object());
    }
  }
  return shown;
}

}  // namespace

Vec3 placeOfSteward(const Object& steward, const Object& button) {
  constexpr float kApart = 30, kStep = 30;  ///< canvas units
  constexpr float kAway = 20;               ///< what he would rather cover than stand a unit farther away
  const Ui& ui = world().ui();
  Vec2 middle{0, 0};
  ui.screenPointOf(button, middle);
  const Area pressed(middle, button.rectSize() * Vec2(button.scale()) + 2 * kApart);
  const Vec2 size = steward.rectSize();
  const std::vector<Area> shown = whatIsShown(size.x * size.y);

  // He stays in the window when it gets smaller
  const Vec2 first = (ui.visibleSize() - Canvas::kSize + size) / 2.f + kApart,
             last = ui.visibleSize() - first;
  Vec2 best = (first + last) / 2.f;
  float least = std::numeric_limits<float>::infinity();
  for (float x = first.x; x <= last.x; x += kStep) {
    for (float y = first.y; y <= last.y; y += kStep) {
      const Area place({x, y}, size);
      if (place.shared(pressed) > 0) continue;
      float cost = kAway * glm::distance(Vec2(x, y), middle);
      for (const Area& each : shown) cost += place.shared(each);
      if (cost >= least) continue;
      least = cost;
      best = {x, y};
    }
  }
  return ui.screenToWorld(best);
}

}  // namespace game
