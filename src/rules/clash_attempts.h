// How many clashes a day has, and what further ones cost.
#pragma once

namespace game {

inline constexpr int kClashesADay = 3;  ///< without those that are bought

// The price of one more clash today, after so many were bought with the same currency
constexpr int NeedDimond(int _buyCount) {
  constexpr int kSlowRise = 5;  // later ones get dearer faster
  return 20 * (_buyCount <= kSlowRise ? _buyCount + 1 : 3 * _buyCount - 9);
}
constexpr int NeedGold(int _buyCount) {
  return 50 * NeedDimond(_buyCount);
}
static_assert(NeedDimond(5) == 120 && NeedDimond(6) == 180 && NeedGold(7) == 12'000);

}  // namespace game
