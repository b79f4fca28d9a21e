// Until when the offers of a page are there.
#pragma once

#include "data/enums.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// On the label. The store writes it with everything else that changes with the day.
class UI_TimeTextShow final : public Behaviour {
 public:
  GfitPackType packType = GfitPackType::dayPack;
  bool isOfSeason = false;  ///< instead: what a new season refills

  /// Until midnight; for a week until its Sunday. 0 for packs that stay.
  static int minutesLeft(GfitPackType packType, DateTime now);
  void AwakeSet();
};

}  // namespace game
