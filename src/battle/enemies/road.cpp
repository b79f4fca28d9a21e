/*
 * Treats routes as chains of straight pieces, measured on the ground without height. The nearest
 * spot is found piece by piece, first within one route and then among all routes to a base. The
 * same search lets somebody from beside a route join it, while roadSquares walks along the pieces
 * to cover them with squares.
 */
#include "battle/enemies/road.h"

#include <algorithm>
#include <cmath>
#include <glm/geometric.hpp>
#include <limits>

#include "battle/enemies/routes.h"

namespace game {

namespace {

Vec2 onGround(const Vec3& place) {
  return {place.x, place.z};
}

/// Between two points of a route.
Vec2 nearestBetween(Vec2 from, Vec2 to, Vec2 place) {
  const Vec2 way = to - from;
  // This is the squared length, which makes the quotient a share of the way. From (0, 0) to (10,
  // 0), the place (4, 3) gives 40 / 100 = 0.4 and so (4, 0). Two equal points would divide by
  // zero.
  const float length = glm::dot(way, way);
  return length > 0 ? from + way * std::clamp(glm::dot(place - from, way) / length, 0.f, 1.f) : from;
}

RoadSpot nearestOn(const Route& route, Vec2 place) {
  RoadSpot nearest{.away = std::numeric_limits<float>::max()};
  float walked = 0;
  for (std::size_t i = 0; i + 1 < route.size(); ++i) {
    const Vec2 from = onGround(route[i]), to = onGround(route[i + 1]);
    const Vec2 middle = nearestBetween(from, to, place);
    const float away = glm::distance(place, middle);
    // Until the loop ends, behind holds world units; the division below turns it into a share.
    if (away < nearest.away) nearest = {away, walked + glm::distance(from, middle), middle};
    walked += glm::distance(from, to);
  }
  if (walked > 0) nearest.behind /= walked;
  return nearest;
}

}  // namespace

RoadSpot nearestRoad(const Vec3& place, bool opposingBase) {
  RoadSpot nearest{.away = std::numeric_limits<float>::max()};
  for (const Ref<GetWaypoint>& way : Ways::to(opposingBase).tslist) {
    const RoadSpot spot = nearestOn(way->waypoint, onGround(place));
    if (spot.away < nearest.away) nearest = spot;
  }
  return nearest;
}

int joinRoute(Route& route, const Vec3& place) {
  const Vec2 here = onGround(place);
  // Allows one road width more than the nearest piece. If that is 1 away, the search from the end
  // takes the last piece within 5, even if an earlier one is closer.
  const float farthest = nearestOn(route, here).away + kRoadWidth;
  int next = int(route.size()) - 1;
  for (; next > 0; --next) {
    const auto after = route.begin() + next;
    const Vec2 spot = nearestBetween(onGround(after[-1]), onGround(after[0]), here);
    if (glm::distance(here, spot) > farthest) continue;
    // The new point takes its height from the point after it.
    route.insert(after, Vec3(spot.x, after->y, spot.y));
    break;
  }
  return next;
}

std::vector<Vec3> roadSquares() {
  std::vector<Vec3> squares;
  const auto add = [&squares](const Vec3& middle) {
    const auto overlaps = [&](const Vec3& other) {
      // Squares less than 3 apart on both axes count as the same, which drops repeats at corners
      // and where routes share a road.
      return std::abs(other.x - middle.x) < kRoadWidth - 1 && std::abs(other.z - middle.z) < kRoadWidth - 1;
    };
    if (std::ranges::none_of(squares, overlaps)) squares.push_back(middle);
  };
  const GetWaypointManager& ways = *GetWaypointManager::me;
  for (const Ref<GetWaypoint>& way : ways.tslist) {
    Route route = way->waypoint;
    if (ways._isReverseID < 0) std::ranges::reverse(route);  // the map was built from its gate on
    for (std::size_t i = 0; i + 1 < route.size(); ++i) {
      const Vec3 step = route[i + 1] - route[i];
      // The first square lies under the gate, and what is left over under the base
      const int steps = int(glm::length(step) / kRoadWidth);
      for (int at = i == 0 ? 1 : 0; at <= steps && steps > 0; ++at)
        add(route[i] + step * (float(at) * kRoadWidth / glm::length(step)));
    }
  }
  return squares;
}

}  // namespace game
