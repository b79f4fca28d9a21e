// Marks of rewards in levels: "item|count|mark".
#pragma once

namespace game {

inline constexpr int kFirstClear = 888;  ///< given only once
inline constexpr int kHourlyIncome = 777;

/// Any other mark from 1 on makes a reward a drop by chance.
inline bool isSpecialDrop(int mark) {
  return mark == kFirstClear || mark == kHourlyIncome;
}

}  // namespace game
