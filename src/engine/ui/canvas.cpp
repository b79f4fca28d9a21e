/*
 * Converts world points into an object's own coordinates, tests them against its rectangle, and
 * lists the outermost canvases with the interface, giving them their common size and place.
 */
#include "engine/ui/canvas.h"

#include "engine/scene/object.h"
#include "engine/ui/ui_data.h"

namespace eng {

Vec2 toLocal(const Object& object, Vec2 point) {
  const Mat4& matrix = object.matrix();
  const Vec2 right(matrix[0]), up(matrix[1]), way = point - Vec2(matrix[3]);
  // Solves way = x * right + y * up. At scale 0 the axes span no area to divide by.
  const float area = right.x * up.y - right.y * up.x;
  if (area == 0) return {0, 0};
  return Vec2(way.x * up.y - way.y * up.x, right.x * way.y - right.y * way.x) / area;
}

bool rectContains(const Object& object, Vec2 point) {
  const Vec2 size = object.rectSize();
  const Vec2 fromCorner = toLocal(object, point) + object.rect().pivot * size;
  // Two far edges are left out, so a point on the border of two neighbours belongs to one.
  return fromCorner.x >= 0 && fromCorner.y >= 0 && fromCorner.x < size.x && fromCorner.y < size.y;
}

bool isHidden(const Object& object) {
  const Vec3& scale = object.localScale();
  return !object.activeSelf() || scale.x == 0 || scale.y == 0 || object.rect().position.x == Canvas::kParked;
}

void Canvas::workingChanged(bool working) {
  std::vector<Ref<Canvas>>& known = world().ui().data_->canvases;
  const Ref<Object> parent = object().parent();
  const bool isPart = parent && parent->getAbove<Canvas>();
  // A canvas that is switched on again is already listed and keeps its rectangle and place.
  if (!working || isPart || std::ranges::find(known, Ref<Canvas>(this)) != known.end()) return;
  known.push_back(this);
  object().setRect({.size = kSize});
  object().setPosition(kOrigin);
}

}  // namespace eng
