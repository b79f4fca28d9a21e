// How many clashes a day has, and what further ones cost.
#pragma once

namespace game {

inline constexpr int kClashesADay = 3;  ///< without those that are bought

/// The price of one more clash today, after so many were bought with the same currency.
constexpr int clashPrice(bool inDiamonds, int bought) {
  constexpr int kSlowRise = 5;  // later ones get dearer faster
  const int steps = bought <= kSlowRise ? bought + 1 : 3 * bought - 9;
  return steps * (inDiamonds ? 20 : 1000);
}
static_assert(clashPrice(true, 5) == 120 && clashPrice(true, 6) == 180 && clashPrice(false, 7) == 12'000);

}  // namespace game
