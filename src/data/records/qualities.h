// The qualities that the code knows; 0 is the plainest.
#pragma once

namespace game {

inline constexpr int kEpic = 3, kLegendary = 4;

}  // namespace game
