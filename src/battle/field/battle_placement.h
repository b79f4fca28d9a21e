// A head on its way from the deploy bar to a cell, and the unit that was tapped.
#pragma once

#include <string>

#include "data/records/units.h"
#include "game.h"

namespace game {

class MapCube;
class TankStatus;
class UpgradePanel;

/// Every hero's unit is built when the battle starts and waits off the field, on a cell of its own. To place
/// it moves that cell into the place of the chosen one; to withdraw it moves the cell out again.
struct BattlePlacement {
  enum Drag { None = 0, Dragging = 1, Dropped = 2 };
  inline static int _receviedStarDrag = None;
  inline static int _receviedTankLine = 0;  ///< row of the unit
  inline static TankDataClass receivedTankData;
  inline static bool b_userSkillPointer = false;  ///< a commander's skill is being aimed
  inline static int aimingEnded = -1;             ///< frame whose tap belonged to such a skill
  static bool isAiming();                         ///< a tap now means nothing else

  Ref<TankStatus> receviedButton;  ///< the head
  int _receviedIdMettle = 0;       ///< its camp: 1 or 2
  Ref<MapCube> touchMapCube;       ///< the cell under the pointer, or the one whose unit was tapped last
  bool b_mapCubeHaveTank = false, canNotPlace = false, isColliderMapCube = false;

  Ref<Object> placeHint;  ///< tells why the hero can't stand there

  // Heads
  Ref<Object> selectTankPanel;  ///< the deploy bar
  Ref<Object> tankHeadButton;   ///< the pattern
  Ref<TankStatus> SetHeadButton(const std::string& chKey);
  /// Builds a head's unit and keeps it off the field.
  void CreatDestroyTank(TankStatus& head);
  static int GetTankline(const std::string& chKey);
  static int GetCampID(int tankLine);
  /// A negative row: that of the hero.
  static std::string GetChName(const std::string& chKey, int tankLine);
  /// Of the hero's position in the selected team; 1 outside it.
  static int GetChKeyLevel(const std::string& chKey);
  int _headCount = 0;  ///< made so far

  // Placing
  /// Looks at the cell under the pointer.
  void CheckPlace();
  /// Every frame of a drag: the same, and builds there once the head was dropped.
  void SetTank();
  /// A unit that waits off the field takes over the cell. Its own cell is the head's `saveMapcube`.
  void CheckIAmBackTank(TankStatus& head, MapCube& target);

  /// A circle around a unit or a place for one, and outlines on all whom it would reach.
  void ShowRange(const Vec3& center, float range, const Color& color);
  void HideRangeMesh();
  Ref<Object> rangeMesh;
  /// How far away others must stay from those who fight alone.
  void ShowDuXingRange() const;
  void CloseDuXingRange() const;

  Ref<UpgradePanel> upgradeTankPanel;  ///< shows the unit that was tapped
};

}  // namespace game
