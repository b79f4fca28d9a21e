#include "battle/fighter.h"

#include <glm/gtx/norm.hpp>

namespace game {

namespace {

constexpr float kReach = 6.6f;       ///< squared distance for each unit of range
constexpr float kWhiteFall = 0.64f;  ///< shares of the bar in a second

}  // namespace

Ref<BoxCollider> Fighter::body() const {
  const Ref<BoxCollider> box = object().get<BoxCollider>();
  return box && box->working() ? box : Ref<BoxCollider>();
}

bool Fighter::InMyDir(const Fighter& other, float range) const {
  return glm::distance2(object().position(), other.object().position()) < range * kReach;
}

void Fighter::LookAtTarget(const Vec3& point) {
  const Vec3 from = model->position();
  model->lookAt({point.x, from.y, point.z});
}

float Fighter::moveTowards(const Vec3& point, float step) {
  const Vec3 from = object().position();
  const float distance = glm::distance(from, point);
  if (distance <= step) {
    object().setPosition(point);
    return 0;
  }
  object().setPosition(from + (point - from) * (step / distance));
  return distance - step;
}

void Fighter::moveWhiteSlider() {
  if (!hpSlider || !whiteSlider) return;
  whiteSlider->set(std::max(whiteSlider->value() - kWhiteFall * gameClock().delta(), hpSlider->value()));
}

}  // namespace game
