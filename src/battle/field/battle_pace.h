// How fast a battle runs, how it opens, and its pauses.
#pragma once

#include "engine/look/look.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// Seconds of game time in which the battle wasn't paused.
Routine battleSeconds(float time);

struct BattlePace {
  float _setTimeScale = 1.2f;  ///< normal speed
  float _saveTimeScale = 0;    ///< the speed that the player chose, to go back to after a pause

  float pausedTime = 0;  ///< seconds of game time that the battle has been paused so far

  // Speeds are remembered for the next battle
  void TwoTimesGame();
  void FourTimesGame();
  void SetTimeGameOne();
  void SetTimeGameTwo();
  void SetTimeGameFour();
  void GetGameSpeed();
  // While the player is busy with another program
  void TimeStop();
  void TimeRevert();

  Ref<Camera> mainCamera;
  float _saveField = 0;             ///< field of view, in degrees, that the opening zoom ends at
  bool cameraStartAniOver = false;  ///< it has
  bool b_zoomNeedBig = true;        ///< the zoom button leads closer
  void ChangeZoomBtnImage(bool b_needBig);

  // The scene gives these
  Ref<Toggle> twoTimesButton, fourTimesButton;  ///< one of them is shown
  Ref<Object> btn_timeRevert;
  Ref<Button> btn_cameraZoom;
  Ref<Object> im_zoomBig, im_zoomSamll;
};

}  // namespace game
