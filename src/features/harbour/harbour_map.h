// What the map of the weekly challenge is made of, beside the harbour.
#pragma once

#include <vector>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class UI_LevelChallPoint;

struct HarbourMap {
  // The way to it
  Ref<Button> btn_goKaiTuo;
  Ref<Object> obj_challONMask, obj_challOFFMask;  ///< "open today", or when it is
  Ref<Label> tx_remainCount;                      ///< attempts

  // The map
  Ref<Object> allChap;  ///< holds the harbours
  std::vector<Ref<UI_LevelChallPoint>> allPoints;
  Ref<Object> nowOpenPoint, nextOpenPoint;  ///< places of this week's harbour and of the next one

  // Who costs more in the levels of the harbour that was pressed
  Ref<Object> downRoleHeadGrid;
  std::vector<Ref<Object>> downRoleHeads;
};

}  // namespace game
