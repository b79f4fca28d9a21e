#include "engine/scene/object.h"
#include "engine/ui/arrange.h"

namespace eng {
namespace {

constexpr float kSlowing = 4;      // of a thrown content: its speed falls to 1/e in 1/4 s
constexpr float kReturning = 12;   // of content out of bounds, likewise
constexpr float kForgetting = 20;  // of the speed of a finger that stands still, likewise
constexpr float kWheelStep = 120;  // canvas units
constexpr float kSlowest = 1;      // units, and units per second, below which a movement ends
constexpr float kArrived = 0.01f;  // canvas units; closer is there

}  // namespace

Ref<Object> ScrollArea::content() const {
  return object().childCount() > 0 ? object().child(0) : Ref<Object>();
}

Vec2 ScrollArea::wayBack() const {
  const Ref<Object> inside = content();
  const Vec2 room = object().rectSize(), size = inside->rectSize();
  const Vec2 pivot = inside->rect().pivot;
  const Vec2 low =
      Vec2(inside->localPosition()) - pivot * size + object().rect().pivot * room;  // from our corner
  Vec2 way{0, 0};
  for (int axis = 0; axis < 2; ++axis) {
    const float spare = room[axis] - size[axis];
    way[axis] = spare >= 0 ? spare * pivot[axis] - low[axis] : std::clamp(low[axis], spare, 0.f) - low[axis];
    if (std::abs(way[axis]) < kArrived) way[axis] = 0;
  }
  return way;
}

void ScrollArea::workingChanged(bool) {
  held_ = false;
}

void ScrollArea::advance(float seconds) {
  const Ref<Object> inside = content();
  if (!inside || !inside->hasRect()) return;
  if (held_) {  // who stops before letting go doesn't throw
    velocity *= std::exp(-kForgetting * seconds);
    return;
  }
  if (glm::distance(inside->localPosition(), last_) > kSlowest)
    velocity = {0, 0};  // somebody has put it there
  Vec2 step = velocity * seconds;
  velocity *= std::exp(-kSlowing * seconds);
  const Vec2 back = wayBack();
  for (int axis = 0; axis < 2; ++axis) {
    if (back[axis] == 0) {
      if (std::abs(velocity[axis]) < kSlowest) velocity[axis] = 0;
      continue;
    }
    velocity[axis] = 0;
    step[axis] =
        std::abs(back[axis]) < kSlowest ? back[axis] : back[axis] * (1 - std::exp(-kReturning * seconds));
  }
  if (step != Vec2(0)) inside->setLocalPosition(inside->localPosition() + Vec3(step, 0));
  last_ = inside->localPosition();
}

void ScrollArea::wheelTurned(const Pointer& pointer) {
  const float speed = pointer.wheel * kWheelStep * kSlowing;  // slows down after just that way
  if (vertical) {
    velocity.y -= speed;
  } else {
    velocity.x += speed;
  }
}

bool ScrollArea::wantsDrag(const Pointer& pointer) const {
  const Vec2 way = glm::abs(pointer.screen - pointer.pressedAt);
  return content() && (way.x > way.y ? horizontal : vertical);
}

void ScrollArea::dragBegan(const Pointer&) {
  held_ = true;
  velocity = {0, 0};
}

void ScrollArea::dragged(const Pointer& pointer) {
  const Ref<Object> inside = content();
  if (!inside) return;
  Vec2 way = pointer.moved * Vec2(horizontal, vertical);
  const Vec2 back = wayBack();
  for (int axis = 0; axis < 2; ++axis) {
    if (back[axis] * way[axis] < 0) way[axis] /= 2;  // out of bounds it follows only half
  }
  inside->setLocalPosition(inside->localPosition() + Vec3(way, 0));
  last_ = inside->localPosition();
  velocity = way / world().clock.realDelta();
}

void ScrollArea::dragEnded(const Pointer&) {
  held_ = false;
}

}  // namespace eng
