// What bonds, waves and choices raise for units in a battle, by the numbers that tables have for it.
#pragma once

namespace game {

enum RaisedAttribute {
  kRaisedDamage = 0,
  kRaisedPhysicalDefence = 1,
  kRaisedElementalDefence = 2,
  kRaisedCritical = 3,
  kRaisedAttackSpeed = 4,
  kRaisedRange = 5,
  kRaisedDodge = 6,
  kRaisedRecovery = 7,  ///< only by bonds
  kRaisedHitRate = 8,
  // From here on bonds mean something else
  kRaisedBlocks = 9,  ///< how many enemies it holds
  kRaisedHitPoints = 10,
};

}  // namespace game
