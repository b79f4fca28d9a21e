/*
 * Places children by a plan that counts from an upper left corner with y downwards, and then turns
 * it into positions around the parent's pivot with y upwards. Each round sizes the children,
 * plans, fits the rectangle if asked, and moves what is out of place. Differences too small to
 * matter are left alone, so that rounding isn't reported as a change.
 */
#include "engine/scene/object.h"
#include "engine/ui/ui_data.h"

namespace eng {
namespace {

constexpr float kRounding = 0.01f;  // canvas units; smaller differences are none

bool differ(Vec2 a, Vec2 b) {
  return std::abs(a.x - b.x) > kRounding || std::abs(a.y - b.y) > kRounding;
}

bool resize(Object& object, Vec2 size) {
  if (!differ(object.rectSize(), size)) return false;
  object.setRectSize(size);
  return true;
}

}  // namespace

void Flow::workingChanged(bool working) {
  if (working && !std::exchange(isListed_, true)) world().ui().data_->flows.push_back(this);
}

bool Flow::layOut() {
  Object& self = object();
  bool moved = false;
  std::vector<Object*> children;
  std::vector<Vec2> sizes;
  for (int i = 0; i < self.childCount(); ++i) {
    const Ref<Object> child = self.child(i);
    if (!child->activeSelf() || !child->hasRect()) continue;
    const Vec2 own = child->rectSize();
    const Vec2 size{cell.x > 0 ? cell.x : own.x, cell.y > 0 ? cell.y : own.y};
    moved |= resize(*child, size);
    children.push_back(child.get());
    sizes.push_back(size);
  }

  const Plan plan = direction == Direction::Grid ? planGrid(sizes) : planLine(sizes);
  // Has to come before the size is read below, since the children are placed in the rectangle as
  // fitted.
  if (fits) moved |= fitTo(plan.size);

  const Vec2 size = self.rectSize(), pivot = self.rect().pivot;
  // Negative where the children don't fit, which at Place::End makes them stick out at the start.
  // A row 300 wide with padding 10 and 200 of children has 80 to spare, so at Place::Middle it
  // begins at 50.
  const Vec2 spare = size - 2.f * padding - plan.size;
  const float share = place == Place::Start ? 0 : place == Place::Middle ? 0.5f : 1;
  const Vec2 start = padding + spare * Vec2(direction == Direction::Column ? 0.5f : share,
                                            direction == Direction::Row ? 0.5f : share);
  for (std::size_t i = 0; i < children.size(); ++i) {
    const Vec2 childPivot = children[i]->rect().pivot;
    const Vec2 corner = start + plan.corners[i];
    const Vec3 now = children[i]->localPosition();
    // With both pivots in the middle, a child of 40 x 20 at corner 0, 0 of a parent of 200 x 100
    // goes to -80, 40.
    const Vec2 wanted{-pivot.x * size.x + corner.x + childPivot.x * sizes[i].x,
                      (1 - pivot.y) * size.y - corner.y - (1 - childPivot.y) * sizes[i].y};
    if (!differ(Vec2(now), wanted)) continue;
    children[i]->setLocalPosition({wanted, now.z});
    moved = true;
  }
  return moved;
}

Flow::Plan Flow::planLine(const std::vector<Vec2>& sizes) const {
  Plan plan;
  if (sizes.empty()) return plan;
  const int along = direction == Direction::Row ? 0 : 1, across = 1 - along;
  float used = 0;
  for (const Vec2& size : sizes) {
    plan.size[across] = std::max(plan.size[across], size[across]);
    plan.corners.emplace_back(0)[along] = used;
    used += size[along] + spacing[along];
  }
  // Takes off the gap after the last child: 30 and 50 with spacing 10 use 100 but measure 90.
  plan.size[along] = used - spacing[along];
  for (std::size_t i = 0; i < sizes.size(); ++i) {
    plan.corners[i][across] = (plan.size[across] - sizes[i][across]) / 2;
  }
  return plan;
}

Flow::Plan Flow::planGrid(const std::vector<Vec2>& sizes) const {
  Plan plan;
  if (sizes.empty()) return plan;
  const Vec2 step = sizes.front() + spacing;
  // A row has one gap fewer than cells, hence the added spacing: 340 wide with padding 10, cells
  // of 100 and spacing 10 gives 330 / 110 = 3. The rounding keeps a row that just fits from losing
  // its last cell.
  const float room = object().rectSize().x - 2 * padding + spacing.x + kRounding;
  const int inRow = columns > 0 ? columns : step.x > 0 ? std::max(1, int(room / step.x)) : int(sizes.size());
  for (int i = 0; i < int(sizes.size()); ++i) {
    plan.corners.push_back(step * Vec2(i % inRow, i / inRow));
    plan.size = glm::max(plan.size, plan.corners.back() + sizes.front());
  }
  // A list that grows downwards begins where its full rows do, however little it holds.
  if (fits && columns == 0) plan.size.x = std::max(plan.size.x, float(inRow) * step.x - spacing.x);
  return plan;
}

bool Flow::fitTo(Vec2 content) {
  Object& self = object();
  const Rect& rect = self.rect();
  // A grid that counts its columns from its width can't also set that width.
  bool fitsWidth = rect.anchorMin.x == rect.anchorMax.x && (direction != Direction::Grid || columns > 0);
  bool fitsHeight = rect.anchorMin.y == rect.anchorMax.y;
  if (const Ref<Label> label = self.get<Label>()) {
    content = glm::max(content, label->measured());
    fitsWidth = fitsWidth && !label->wraps;
  }
  // The outer Flow would set its cell size again each round and undo the fit.
  if (const Ref<Flow> above = self.parent() ? self.parent()->get<Flow>() : Ref<Flow>()) {
    fitsWidth = fitsWidth && above->cell.x <= 0;
    fitsHeight = fitsHeight && above->cell.y <= 0;
  }
  const bool isEmpty = content == Vec2(0, 0);  // has no frame either
  const Vec2 own = self.rectSize(), wanted = isEmpty ? content : content + 2 * padding;
  return resize(self, {fitsWidth ? wanted.x : own.x, fitsHeight ? wanted.y : own.y});
}

}  // namespace eng
