/*
 * Enables the first i stars for 1 to 3, only the second for 4, else none; outside 1 to 3 the
 * backgrounds vanish too.
 */
#include "battle/hud/starpanel.h"

namespace game {

BEHAVIOUR(Starpanel) {
  FIELD(stars);
  FIELD(starsBG);
}

void Starpanel::StarContrl(int i) {
  constexpr int kSingle = 4;
  const bool counts = i >= 1 && i <= 3;
  for (int star = 0; star < int(stars.size()); ++star) {
    stars[std::size_t(star)]->setEnabled(counts ? star < i : i == kSingle && star == 1);
    if (!counts) starsBG[std::size_t(star)]->setEnabled(false);
  }
}

}  // namespace game
