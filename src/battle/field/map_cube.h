// A cell of the map, on which one unit can stand.
#pragma once

#include <string>

#include "battle/units/tank_ai.h"
#include "game.h"

namespace game {

/// A unit that is withdrawn keeps its cell: both wait off the field, and a fresh cell takes the place.
class MapCube final : public Behaviour {
 public:
  static constexpr const char* kGround = "InGround";  ///< tag of ground cells; all others are raised
  static constexpr float kHighGround = 1.5f;          ///< local height from which units see farther

  Ref<TankAI> tankAI;             ///< absent on a free cell
  int _tankLine = 0;              ///< row of the unit
  int _idJob = 0, _idMettle = 0;  ///< what it counts for in bonds
  bool iAmEbase = false;          ///< a cell of the opposing base

  // Upgrades bought for the unit
  int levelDamage = 0, levelRange = 0, levelRatetime = 0;
  int _selectInt = 0;        ///< the one chosen in the panel: 1 damage, 2 attack speed, 3 range
  float _saveAddRadius = 0;  ///< range gained by the height

  bool isGround() const { return object().tag == kGround; }
  bool CanPlace(int tankLine) const;
  /// Builds the hero's unit here, with all that the player gave it.
  void BuildTank(const std::string& chKey);
  /// Takes the unit off the field, by the player's wish or by its death.
  void DestroyTank();

  // Upgrades for gold. 1 damage, 2 attack speed, 3 range
  int levelOf(int upgrade) const;
  int upgradeCost(int upgrade) const;
  bool isFullyUpgraded(int upgrade) const;
  /// Returns false when the player has too little gold or the unit can't get any better.
  bool UpAttribute(int upgrade);

 private:
  void ReplaceMapCube();
};

}  // namespace game
