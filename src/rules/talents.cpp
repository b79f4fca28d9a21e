#include "rules/talents.h"

#include <array>

namespace game {

int BreakTalentGetEXP(int quality) {
  constexpr std::array kFragments{10, 20, 50, 150, 500};
  return quality >= 0 && quality < int(kFragments.size()) ? kFragments[std::size_t(quality)] : 0;
}

}  // namespace game
