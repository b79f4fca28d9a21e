// The genius tree and the handbook, at the game service.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

struct GrowthData {
  bool geniusIsChge = false;
  OrderedMap<std::string, std::vector<std::string>>
      readyDic_handBookType_LineOrqID;  ///< awakened: kind to "row|place"

  void SaveToServer_Genius();
  void GetServer_HandBookAwakeStatus();
};

}  // namespace game
