/*
 * Moves and turns a fighter, tests its reach, and keeps a pooled bar over its head. showHpSlider
 * takes the bar, HPSliderMoveMe follows the camera's view of hpPosition, and hideHpSlider returns
 * it. Without a bar the methods that update it do nothing.
 */
#include "battle/fighter.h"

#include <glm/geometric.hpp>

#include "battle/around.h"
#include "battle/field/game_manager.h"
#include "engine/scene/pools.h"
#include "engine/ui/canvas.h"

namespace game {

Ref<BoxCollider> Fighter::NoOnBoxCollider() const {
  const Ref<BoxCollider> box = object().get<BoxCollider>();
  return box && box->working() ? box : Ref<BoxCollider>();
}

bool Fighter::InMyDir(const Fighter& other, float range) const {
  return isInReach(object().position(), other.object().position(), range);
}

void Fighter::LookAtTarget(const Vec3& point) {
  const Vec3 from = model->position();
  // Looks at the target's place but at the model's own height, so it doesn't tilt.
  model->lookAt({point.x, from.y, point.z});
}

float Fighter::moveTowards(const Vec3& point, float step) {
  const Vec3 from = object().position();
  const float distance = glm::distance(from, point);
  // Also catches a distance of zero, which would be divided by below. From 10 away with a step of
  // 3, it moves three tenths of the way and 7 remain.
  if (distance <= step) {
    object().setPosition(point);
    return 0;
  }
  object().setPosition(from + (point - from) * (step / distance));
  return distance - step;
}

void Fighter::showHpSlider(const Ref<Object>& pattern, bool atOpponentsBase) {
  if (!pattern) return;
  const GameManager& battle = *GameManager::gameManager;
  const Ref<Object>& box = atOpponentsBase && battle.bloodBoxEnemy ? battle.bloodBoxEnemy : battle.bloodBox;
  hpSlider = world().pools().take("battlePool", pattern, Canvas::kOrigin, box)->get<Slider>();
  // Places it at once, or it would show at the origin until the next update.
  HPSliderMoveMe();
}

void Fighter::hideHpSlider() {
  if (hpSlider) world().pools().giveBack(hpSlider->object());
  // Forgotten at once, since the pool may hand the bar to another fighter.
  hpSlider = nullptr;
}

void Fighter::showHp() {
  if (hpSlider) hpSlider->set(hpShare());
}

void Fighter::HPSliderMoveMe() {
  if (!hpSlider) return;
  const Vec3 at = GameManager::gameManager->mainCamera->worldToScreen(hpPosition->position());
  hpSlider->object().setAnchoredPosition({at.x, at.y});
  hpSlider->set(hpShare());
}

}  // namespace game
