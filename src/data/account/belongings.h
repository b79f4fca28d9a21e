// What the player owns. Heroes, weapons, devices and gems are known by keys, "row|quality|...".
#pragma once

#include <array>
#include <string>

#include "game.h"

namespace game {

struct OwnedHero {
  int row = 0;
  std::string weapon;                    ///< its key
  OrderedMap<std::string, int> talents;  ///< row to quality
  int runePage = 0;
  std::string classChange;  ///< "At2"; empty for none
  std::string nickName;
  bool isLocked = false;
  bool operator==(const OwnedHero&) const = default;
};

/// Another entry for a weapon, paid for and not taken yet.
struct EntryProposal {
  std::string replaces, name;
  float value = 0;
  bool operator==(const EntryProposal&) const = default;
};

struct OwnedWeapon {
  OrderedMap<std::string, float> attributes;  ///< the level among them
  std::string hero;                           ///< who carries it; empty for the bag
  std::array<std::string, 3> deviceSlots;     ///< as answers tell them; empty for those it lacks
  EntryProposal proposal;
  bool isLocked = false;
  bool operator==(const OwnedWeapon&) const = default;
};

struct OwnedDevice {
  OrderedMap<std::string, float> attributes;  ///< the level among them
  bool isFitted = false;
  bool isLocked = false;
  bool operator==(const OwnedDevice&) const = default;
};

struct OwnedGem {
  int experience = 0;
  bool isFitted = false;
  bool operator==(const OwnedGem&) const = default;
};

}  // namespace game
