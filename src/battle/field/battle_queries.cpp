/*
 * Answers questions about places without keeping any state. Choices among units measure from the
 * asking object or cast a ray ahead of it; questions about the pointer cast a ray from the
 * battle's main camera. GetBehindV3() turns a model's angles into a push with straight-line slopes
 * in place of sine and cosine.
 */
#include "battle/field/battle_queries.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <utility>

#include "battle/around.h"
#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "battle/units/tank_ai.h"
#include "engine/look/look.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"

namespace game {

namespace {

constexpr float kSight = 1000;
constexpr float kLineLength = 10;
constexpr float kLineHeight = 0.8f, kAboveFeet = 1.5f;

// std::fmod keeps the sign of its input, so -90 stays -90 and becomes 270 here. The slopes below
// need 0 to 360.
float fullTurn(float degrees) {
  const float rest = std::fmod(degrees, 360.f);
  return rest < 0 ? rest + 360 : rest;
}

constexpr float kSlope = 0.022f;  ///< reaches 1 after 45 degrees

/// How far back a model tilted about x reaches along x.
float behindInX(float tilt) {
  // A tilt of 30 gives -0.66, 90 gives -1, 200 gives 0.44 and 350 gives 0.22. At 45 the slope has
  // reached 0.99, so the step to the flat part is tiny.
  if (tilt < 45) return -tilt * kSlope;
  if (tilt < 135) return -1;
  if (tilt < 180) return -(180 - tilt) * kSlope;
  if (tilt < 225) return (tilt - 180) * kSlope;
  if (tilt < 315) return 1;
  return (360 - tilt) * kSlope;
}

/// How far back a model turned about y reaches along z.
float behindInZ(float turn) {
  // A turn of 0 gives -1, 60 gives -0.66, 120 gives 0.66 and 180 gives 1.
  if (turn < 45) return -1;
  if (turn < 90) return -(90 - turn) * kSlope;
  if (turn < 135) return (turn - 90) * kSlope;
  if (turn < 225) return 1;
  if (turn < 270) return (270 - turn) * kSlope;
  return -1;
}

/// Where the line of sight begins, and where it goes.
std::pair<Vec3, Vec3> sightOfPointer() {
  Vec3 from{0, 0, 0}, direction{0, 0, 0};
  GameManager::gameManager->mainCamera->rayThrough(world().input().pointer(), from, direction);
  return {from, direction};
}

}  // namespace

Ref<TankAI> BattleQueries::GetNearDisTarget(const std::vector<Ref<TankAI>>& units, const Object& asking) {
  return nearest(units, asking.position());
}

Ref<TankAI> BattleQueries::GetLongDisTarget(const std::vector<Ref<TankAI>>& units, const Object& asking) {
  return farthest(units, asking.position());
}

std::vector<Ref<TankAI>> BattleQueries::GetLineRangeEnemy(const std::vector<Ref<TankAI>>& units,
                                                          const Object& me) {
  Vec3 from = me.position();
  // `units` serves only to find the height, taken from its first entry. The result comes from the
  // ray, so it can hold units that aren't in the list.
  from.y = units.empty() || !units[0] ? from.y + kLineHeight : units[0]->object().position().y + kAboveFeet;
  std::vector<Ref<TankAI>> inLine;
  for (const RayHit& hit : world().physics().rayAll(from, me.forward(), kLineLength, layerBit(kUnitLayer))) {
    if (const Ref<TankAI> unit = hit.collider->object().get<TankAI>()) inLine.push_back(unit);
  }
  return inLine;
}

bool BattleQueries::SectorAttack(const Object& target, const Object& my, float angle, float radius) {
  const Vec3 way = target.position() - my.position();
  const float distance = glm::length(way);
  if (distance >= radius) return false;
  // Without a distance there is no direction to divide out; a target on the same spot counts as in
  // front.
  if (distance == 0) return true;
  // Rounding can push the product slightly past 1, where std::acos would give NaN.
  const float turn = std::acos(std::clamp(glm::dot(way / distance, my.forward()), -1.f, 1.f));
  // Half to each side: an angle of 90 reaches just under 45 degrees left and right.
  return glm::degrees(turn) < angle / 2;
}

RayHit BattleQueries::underPointer(LayerMask layers, Triggers triggers) {
  const auto [from, direction] = sightOfPointer();
  return world().physics().ray(from, direction, kSight, layers, triggers);
}

Ref<MapCube> BattleQueries::cellUnderPointer(int tankLine) {
  if (world().ui().pointerIsOverUi()) return {};  // the bar covers cells in the close look
  const auto [from, direction] = sightOfPointer();
  Ref<MapCube> first;
  // The loop counts on hits in order along the ray: the first cell that accepts the row wins, and
  // the road hides whatever lies behind it.
  for (const RayHit& hit : world().physics().rayAll(from, direction, kSight, layerBit(MapCube::kLayer))) {
    const Ref<MapCube> cell = hit.collider->object().get<MapCube>();
    if (!cell) break;  // the road
    if (cell->CanPlace(tankLine)) return cell;
    if (!first) first = cell;
  }
  // No cell accepts the row, but the first one is still returned, so CheckPlace() has a cell to
  // refuse.
  return first;
}

Vec3 BattleQueries::GetBehindV3(const Object& model, const Ref<Object>& toward, float dir) {
  Vec3 angles = model.localAngles();
  // Half a turn reverses the push: the model goes the way `toward` faces, not backwards from its
  // own front.
  if (toward) angles = toward->localAngles() + 180.f;
  return model.localPosition() + Vec3(behindInX(fullTurn(angles.x)), 0, behindInZ(fullTurn(angles.y))) * dir;
}

}  // namespace game
