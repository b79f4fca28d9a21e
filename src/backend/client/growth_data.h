// The genius tree and the handbook, at the game service.
#pragma once

#include <string>
#include <vector>

#include "backend/client/unsaved.h"
#include "game.h"

namespace game {

struct GrowthData {
  Unsaved geniusIsChge;
  OrderedMap<std::string, std::vector<std::string>>
      readyDic_handBookType_LineOrqID;  ///< awakened: kind to "row|place"

  void SaveToServer_Genius();
  void GetServer_HandBookAwakeStatus();

 private:
  bool isAwakening_ = false;  ///< the service hasn't answered yet
};

}  // namespace game
