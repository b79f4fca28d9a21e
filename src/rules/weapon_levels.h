// How weapons rise: what a level takes, what a fed weapon brings, and what a level gives.
#pragma once

#include "rules/named_values.h"

namespace game {

inline constexpr int kHighestWeaponLevel = 30;
inline constexpr int kMostFedAtOnce = 10;

/// Experience from the level below to this one; 0 above the highest.
int WeaLevelUpNeedExp(int quality, int targetLevel);
/// What a weapon of some quality is worth beside the experience in it.
int WeaQualityGiveExp(int quality);

struct WeaponExperience {
  int quality = 0, level = 1;
  int heapExp = 0;  ///< gathered towards the next level
};
/// All that it has gathered since level 1.
int NowWeaponHeapAllExp(const WeaponExperience& weapon);
/// What the weapon brings to another one that it is fed to.
int GetWeaGiveExp(const WeaponExperience& weapon);

/// A weapon that holds this much experience. What it has beyond the highest level is in `heapExp`.
WeaponExperience GetLevel(int experience, int quality);

struct Feeding {
  WeaponExperience after;
  int gold = 0;  ///< for the experience that the weapon can use
};
Feeding feedWeapon(const WeaponExperience& weapon, int experience);

/// Device slots that are open at a level, 0 to 3.
int weaponSlots(int level);
/// The level that opens a slot, 0 to 2.
int levelOfSlot(int slot);

/// Raises the attributes of a weapon to a level; entries stay as they are. Client and service both do it,
/// with the same result to the last digit.
void LevelUpAndToAttData(NamedValues& attributes, int level);

}  // namespace game
