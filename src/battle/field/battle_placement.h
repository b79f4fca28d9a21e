// A head on its way from the deploy bar to a cell, and the unit that was tapped.
#pragma once

#include "data/records/units.h"
#include "game.h"

namespace game {

class MapCube;

struct BattlePlacement {
  enum Drag { None = 0, Dragging = 1, Dropped = 2 };
  inline static int _receviedStarDrag = None;
  inline static int _receviedTankLine = 0;  ///< row of the unit
  inline static TankDataClass receivedTankData;
  inline static bool b_userSkillPointer = false;  ///< a commander's skill is being aimed

  Ref<Object> receviedButton;  ///< the head
  int _receviedIdMettle = 0;   ///< its camp: 1 or 2
  Ref<MapCube> touchMapCube;   ///< the cell under the pointer
  bool b_mapCubeHaveTank = false, canNotPlace = false, isColliderMapCube = false;

  Ref<MapCube> getmapCube;  ///< the cell whose unit is shown in the upgrade panel
  bool startLockUpgradeButton = false, startUpgradeOpening = false;
};

}  // namespace game
