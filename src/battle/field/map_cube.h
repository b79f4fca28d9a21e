// A cell of the map, on which one unit can stand.
#pragma once

#include <string>
#include <vector>

#include "data/records/units.h"
#include "game.h"

namespace game {

class TankAI;
class TankStatus;

/// A unit that is withdrawn keeps its cell: both wait off the field, and a fresh cell takes the place. When
/// the unit comes back, its cell takes over the one it is dropped on.
class MapCube final : public Behaviour {
 public:
  static constexpr const char* sInGround = "InGround";  ///< tag of ground cells; all others are raised
  static constexpr int kLayer = 8;
  static constexpr Vec3 vector4000{4000, 0, 0};  ///< where cells wait, off the field
  static constexpr float kHighGround = 1.5f;     ///< local height from which units see farther

  Ref<TankAI> tankAI;             ///< absent on a free cell
  Ref<TankStatus> tankButton;     ///< the unit's head; absent on an opposing base
  int _tankLine = 0;              ///< row of the unit
  int _idJob = 0, _idMettle = 0;  ///< what it counts for in bonds
  bool iAmEbase = false;          ///< a cell of the opposing base ...
  int _popPaid = 0;               ///< ... and what that paid for the unit, in population
  std::string mapeCubeName;       ///< of the place, whichever cell is there

  bool isGround() const { return object().tag == sInGround; }
  bool isHigh() const { return object().localPosition().y >= kHighGround; }
  bool CanPlace(int tankLine) const;
  int population() const;  ///< that its unit takes

  /// Puts a unit here: a new one, or the one that waited on this cell. A cell of the opposing base may get
  /// the hero's key; without one the unit is made from its row.
  void BuildTank(const TankDataClass& receivedTankData, bool iAmBackTank, int tankLine,
                 const Ref<TankStatus>& tankButton, const std::string& chKey = "");
  /// Takes the unit off the field, by the player's wish or by its death. `noFreeze`: it can come back at
  /// once.
  void DestroyTank(bool noFreeze = false);
  /// Ends a summoned unit for good, with this cell.
  void RemoveTank();
  /// With the unit that waits here, into the place of another cell, which ends.
  void takeOver(MapCube& target);

  // Upgrades for gold. 1 damage, 2 attack speed, 3 range
  static constexpr int kAttackSpeed = 2;
  int levelDamage = 0, levelRange = 0, levelRatetime = 0;
  int _selectInt = 0;  ///< the one chosen in the panel
  int levelOf(int upgrade) const;
  int LevelFull() const { return levelDamage + levelRatetime + levelRange; }  ///< of all three
  int upgradeCost(int upgrade) const;
  bool isFullyUpgraded(int upgrade) const;
  /// What the next one adds: a share of damage or range, or a value of `TankAI::_upRatetimeP`.
  float upgradeGain(int upgrade) const;
  /// Tells the player when there is too little gold or the unit can't get any better.
  void UpAttribute(int upgrade);

  // Bonds, by a table of groups and "job" or "mettle"
  void SetJobAndMettleCombine(const JobDataClassObject& dataGroup, const std::string& typeString);
  void RemoveJobAndMettleCombine(const JobDataClassObject& dataGroup, const std::string& typeString);
  /// The mark over the unit.
  void SetJobAndMettleMarkImage(bool add);
  void ShowJobMettleIcon(bool show);

 protected:
  void created() override;

 private:
  void makeUnit(const TankDataClass& row, const std::string& chKey);
  /// The unit that came back can't stand here.
  bool B_PlackError(bool iAmBackTank) const;
  void joinField();
  void leaveBonds();
  void leaveField();
  /// Those who collect layers.
  void PlaceBuff_Set();
  void PlaceBuff_Remove();
  void GaoDiBuff_Set();
  void GaoDiBuff_Remove();
  /// Leaves a fresh cell in this one's place, and goes off the field.
  void ReplaceMapCube();
  void MoveOutTankButton();

  Ref<Object> jobMettleMarkPannel;  ///< the mark over the unit
  float _saveAddRadius = 0;         ///< range that high ground has added
};

}  // namespace game
