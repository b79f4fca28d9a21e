/*
 * Keeps track of the working cameras and converts between world and screen. Both matrices are
 * computed anew from the object, the lens values and the visible size at each call.
 * worldToScreen() applies them, and rayThrough() undoes the same projection. The space is
 * left-handed: the camera looks along its own +z.
 */
#include "engine/look/look.h"

#include <glm/gtc/matrix_transform.hpp>

#include "engine/scene/object.h"
#include "engine/scene/world.h"
#include "engine/ui/ui.h"

namespace eng {

namespace {

/// The cameras that work, which are few while the scene's tree is large.
std::vector<Ref<Camera>>& workingCameras() {
  static std::vector<Ref<Camera>> cameras;
  return cameras;
}

}  // namespace

void Camera::workingChanged(bool working) {
  std::erase(workingCameras(), Ref<Camera>(this));
  if (working) workingCameras().push_back(this);
}

Ref<Camera> Camera::main() {
  Ref<Camera> first;
  for (const Ref<Camera>& camera : workingCameras()) {
    // With equal orders the one that began to work earlier stays, as only a higher order replaces
    // it.
    if (camera && (!first || camera->order > first->order)) first = camera;
  }
  return first;
}

Mat4 Camera::viewMatrix() const {
  // The conjugate of a unit rotation is its inverse. Points are first moved by the negative
  // position, then turned back.
  const Mat4 turned = glm::mat4_cast(glm::conjugate(object().rotation()));
  return glm::translate(turned, -object().position());
}

Mat4 Camera::projection() const {
  const Vec2 visible = world().ui().visibleSize();
  if (orthographicSize > 0) {
    const float side = orthographicSize * visible.x / visible.y;
    return glm::orthoLH_NO(-side, side, -orthographicSize, orthographicSize, near, far);
  }
  Mat4 lens = glm::perspectiveLH_NO(glm::radians(fieldOfView), visible.x / visible.y, near, far);
  // Tall windows show more above and below, like the interface, not less at the sides
  const float share = Canvas::kSize.y / visible.y;
  // The visible height cancels out of the horizontal factor, so the width seen depends on the
  // visible width alone.
  lens[0][0] *= share;
  lens[1][1] *= share;
  return lens;
}

Vec3 Camera::worldToScreen(const Vec3& point) const {
  const Vec4 seen = viewMatrix() * Vec4(point, 1), clip = projection() * seen;
  // Clip values run from -1 to 1: 0.5 becomes 0.75 of the screen. The tiny number avoids dividing
  // by zero for points level with the camera.
  const Vec2 share = Vec2(clip) / (clip.w == 0 ? 1e-6f : clip.w) * 0.5f + 0.5f;
  return Vec3(share * world().ui().visibleSize(), seen.z);
}

void Camera::rayThrough(Vec2 screen, Vec3& from, Vec3& direction) const {
  const Vec2 clip = screen / world().ui().visibleSize() * 2.f - 1.f;
  const Mat4 lens = projection();
  // Dividing by the lens factors gives the offset one unit ahead. By angle it tilts the direction;
  // in a flat view it shifts the start, and all rays are parallel.
  const Vec3 aside(clip.x / lens[0][0], clip.y / lens[1][1], 0), ahead(0, 0, 1);
  const bool isFlat = orthographicSize > 0;
  from = object().position() + (isFlat ? object().rotation() * aside : Vec3(0, 0, 0));
  direction = glm::normalize(object().rotation() * (isFlat ? ahead : aside + ahead));
}

}  // namespace eng
