// The road that enemies walk to a base, as a place on the map.
#pragma once

#include <vector>

#include "game.h"
#include "rules/numbers/enemy_input.h"

namespace game {

inline constexpr float kRoadWidth = 4;  ///< world units

/// The spot of the road that is nearest to a place.
struct RoadSpot {
  float away = 0;     ///< world units from the place to the middle of the road, on the ground
  float behind = 0;   ///< share of the way that enemies have walked there
  Vec2 middle{0, 0};  ///< of the road, there
};
RoadSpot nearestRoad(const Vec3& place, bool opposingBase = false);

/// Adds the spot where somebody from beside a route joins it, and returns its index. When the route passes
/// him several times, that is where enemies come last.
int joinRoute(Route& route, const Vec3& place);

/// The road to the player's base, cut into squares: the middle of each.
std::vector<Vec3> roadSquares();

}  // namespace game
