#include "rules/talents.h"

#include <algorithm>
#include <array>

namespace game {

int BreakTalentGetEXP(int quality) {
  constexpr std::array kFragments{10, 20, 50, 150, 500};
  return quality >= 0 && quality < int(kFragments.size()) ? kFragments[std::size_t(quality)] : 0;
}

int talentSlots(int heroQuality, int heroRow) {
  const bool hasOneMore = heroRow == 33 || heroRow == 34;
  return std::clamp(heroQuality, 2, 4) + hasOneMore;
}

}  // namespace game
