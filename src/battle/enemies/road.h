// The road that enemies walk to the player's base, as a place on the map.
#pragma once

#include <vector>

#include "game.h"

namespace game {

inline constexpr float kRoadWidth = 4;  ///< world units

/// The spot of the road that is nearest to a place.
struct RoadSpot {
  float away = 0;    ///< world units from the place to the middle of the road, on the ground
  float behind = 0;  ///< share of the way that enemies have walked there
};
RoadSpot nearestRoad(const Vec3& place);

/// The road, cut into squares: the middle of each.
std::vector<Vec3> roadSquares();

}  // namespace game
