// How fast a battle runs, and how it opens.
#pragma once

#include "engine/look/look.h"
#include "game.h"

namespace game {

struct BattlePace {
  float _setTimeScale = 1.2f;  ///< normal speed
  float _saveTimeScale = 1;    ///< to go back to after a pause

  Ref<Camera> mainCamera;
  float _saveField = 0;             ///< field of view, in degrees, that the opening zoom ends at
  bool cameraStartAniOver = false;  ///< it has
  bool b_zoomNeedBig = true;        ///< the zoom button leads closer

  float _tipsTimr = 0;           ///< seconds since a hero last asked to be placed
  float _nowNextfillAmount = 0;  ///< share of the time to the next wave
  RoutineHandle co_warning;
};

}  // namespace game
