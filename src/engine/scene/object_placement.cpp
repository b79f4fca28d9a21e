// Where objects are: placement in the world and rectangles of the interface.
#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/object.h"

namespace eng {

// Goes through the whole tree even where matrices are invalid already, because changes_ has to
// rise for each object.
void Object::placementChanged() {
  matrixValid_ = false;
  ++changes_;
  for (const auto& child : children_) child->placementChanged();
}

// Worked out on demand and kept until placementChanged. Scaling the columns of the rotation means
// that scale acts first, then rotation, then the move; the parent's matrix comes last.
const Mat4& Object::matrix() const {
  if (!matrixValid_) {
    Mat4 local = glm::mat4_cast(localRotation_);
    for (int i = 0; i < 3; ++i) local[i] *= localScale_[i];
    local[3] = Vec4(localPosition(), 1);
    matrix_ = parent_ ? parent_->matrix() * local : local;
    matrixValid_ = true;
  }
  return matrix_;
}

// Undoes the steps of matrix() in reverse, outermost parent first. An axis scaled to zero can't be
// undone and gives 0.
Vec3 Object::toLocal(const Vec3& point) const {
  const Vec3 inParent = parent_ ? parent_->toLocal(point) : point;
  Vec3 local = glm::inverse(localRotation_) * (inParent - localPosition());
  for (int i = 0; i < 3; ++i) local[i] = localScale_[i] == 0 ? 0 : local[i] / localScale_[i];
  return local;
}

Vec3 Object::localPosition() const {
  // With a rect, x and y follow from the anchors, and only z is read from localPosition_.
  return rect_ ? Vec3(anchorPoint() + rect_->position, localPosition_.z) : localPosition_;
}

void Object::setLocalPosition(const Vec3& position) {
  if (position == localPosition()) return;
  localPosition_ = position;
  // The rect stores the offset from its anchor point: for a position of (15, 3) and an anchor
  // point of (10, 0) that is (5, 3).
  if (rect_) rect_->position = Vec2(position) - anchorPoint();
  placementChanged();
}

void Object::setPosition(const Vec3& position) {
  setLocalPosition(parent_ ? parent_->toLocal(position) : position);
}

Quat Object::rotation() const {
  return parent_ ? parent_->rotation() * localRotation_ : localRotation_;
}

void Object::setRotation(const Quat& rotation) {
  // Takes the parent's rotation off on the left, as rotation() puts it on there.
  setLocalRotation(parent_ ? glm::inverse(parent_->rotation()) * rotation : rotation);
}

void Object::setLocalRotation(const Quat& rotation) {
  localRotation_ = glm::normalize(rotation);
  placementChanged();
}

void Object::setLocalScale(const Vec3& scale) {
  if (scale == localScale_) return;
  localScale_ = scale;
  placementChanged();
}

void Object::place(const Placement& placement) {
  setPosition(placement.position);
  setRotation(placement.rotation);
  Vec3 scale = placement.scale;
  if (parent_) {
    const Vec3 around = parent_->scale();
    // Divides by the scale around it: a wanted 3 below a parent of 2 gives 1.5 locally. Where the
    // parent's scale is 0 no local value could help, so the old one stays.
    for (int i = 0; i < 3; ++i) scale[i] = around[i] == 0 ? localScale_[i] : scale[i] / around[i];
  }
  setLocalScale(scale);
}

Vec3 Object::scale() const {
  return parent_ ? parent_->scale() * localScale_ : localScale_;
}

Vec3 Object::localAngles() const {
  const glm::mat3 turned = glm::mat3_cast(localRotation_);
  // Rotations are built as y * x * z, which makes this element minus the sine of the x angle.
  // Rounding may carry it past 1, where asin has no result, hence the clamp.
  const float sine = std::clamp(-turned[2][1], -1.f, 1.f);
  // Looking straight up or down, turns about y and z are the same: all goes to y.
  const bool upright = std::abs(sine) < 0.99999f;
  Vec3 angles{std::asin(sine),
              upright ? std::atan2(turned[2][0], turned[2][2]) : std::atan2(-turned[0][2], turned[0][0]),
              upright ? std::atan2(turned[0][1], turned[1][1]) : 0};
  angles = glm::degrees(angles);
  for (int i = 0; i < 3; ++i) {
    if (angles[i] < 0) angles[i] += 360;
    // A tiny negative angle plus 360 can round to exactly 360, which would leave the range from 0
    // up to but not including 360.
    if (angles[i] >= 360) angles[i] = 0;
  }
  return angles;
}

void Object::setLocalAngles(const Vec3& degrees) {
  const Vec3 angles = glm::radians(degrees);
  // Turns about z first, then x, then y. localAngles() takes rotations apart in this same order,
  // so both must change together.
  setLocalRotation(glm::angleAxis(angles.y, Vec3(0, 1, 0)) * glm::angleAxis(angles.x, Vec3(1, 0, 0)) *
                   glm::angleAxis(angles.z, Vec3(0, 0, 1)));
}

void Object::lookAt(const Vec3& point) {
  const Vec3 way = point - position();
  if (way == Vec3(0)) return;
  const Vec3 ahead = glm::normalize(way);
  const Vec3 side = glm::cross(Vec3(0, 1, 0), ahead);
  // When the way is straight up or down, the cross product vanishes and can't be normalized, so
  // the x axis serves as right.
  const Vec3 right = glm::length(side) > 1e-6f ? glm::normalize(side) : Vec3(1, 0, 0);
  setRotation(glm::quat_cast(glm::mat3(right, glm::cross(ahead, right), ahead)));
}

const Rect& Object::rect() const {
  static const Rect none;
  return rect_ ? *rect_ : none;
}

void Object::setRect(const Rect& rect) {
  if (rect_ && *rect_ == rect) return;
  if (!rect_) rect_ = std::make_unique<Rect>();
  *rect_ = rect;
  placementChanged();
}

void Object::addRects() {
  if (!rect_) {
    const Vec3 position = localPosition_;
    // A fresh rect alone would put the object at its default place. Setting the former position
    // again turns it into an offset from the anchor point.
    setRect({});
    setLocalPosition(position);
  }
  for (const auto& child : children_) child->addRects();
}

void Object::setAnchoredPosition(const Vec2& position) {
  Rect changed = rect();
  changed.position = position;
  setRect(changed);
}

// Measured from the parent's pivot. With both anchors at 1, a parent pivot of 0.5 and a parent
// size of (200, 100) it is (100, 50). Needs rect_ whenever the parent has one.
Vec2 Object::anchorPoint() const {
  if (!parent_ || !parent_->rect_) return {0, 0};
  const Vec2 share = glm::mix(rect_->anchorMin, rect_->anchorMax, rect_->pivot) - parent_->rect_->pivot;
  return share * parent_->rectSize();
}

Vec2 Object::rectSize() const {
  const Rect& own = rect();
  if (!parent_ || own.anchorMin == own.anchorMax) return own.size;
  // Size adds to the span of the anchors: anchors from 0 to 1, a parent of 200 and a size of -20
  // make 180.
  return own.size + (own.anchorMax - own.anchorMin) * parent_->rectSize();
}

void Object::setRectSize(const Vec2& size) {
  Rect changed = rect();
  // Adds only the difference, so the share that the anchors give stays: to get from 180 to 150, a
  // size of -20 becomes -50.
  changed.size += size - rectSize();
  setRect(changed);
}

}  // namespace eng
