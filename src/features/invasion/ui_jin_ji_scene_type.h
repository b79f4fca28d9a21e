// A part of the invaded islands.
#pragma once

#include <vector>

#include "game.h"

namespace game {

/// Its children carry colliders, which tell where it is on the map.
class UI_JinJi_SceneType final : public Behaviour {
 public:
  int _myType = 0;              ///< row of dataJinJiAtt_Map: what enemies gain here
  std::vector<int> _dataLines;  ///< battle scenes, one of which is drawn
};

}  // namespace game
