// The stars that a victory earned.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class Starpanel final : public Behaviour {
 public:
  // In the order in which they are earned, and what is seen of those that are not
  std::vector<Ref<Image>> stars, starsBG;

  /// 1 to 3 of them; 4: a single one for levels that have no more; else none.
  void StarContrl(int i);
};

}  // namespace game
