// What the codes of level drops say: "item|count", or "item|count|mark".
#pragma once

#include <vector>

namespace game {

inline constexpr int kFirstClear = 888;  ///< given only once
inline constexpr int kHourlyIncome = 777;

/// Whether the code bears one of these marks. Any other mark from 1 on makes it a drop by chance.
inline bool isSpecialDrop(const std::vector<int>& code) {
  return code.size() >= 3 && (code[2] == kFirstClear || code[2] == kHourlyIncome);
}

}  // namespace game
