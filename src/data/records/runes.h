// Rune gems, and the sets they form.
#pragma once

#include <array>
#include <string>

#include "engine/content/assets.h"
#include "engine/content/table.h"
#include "game.h"

namespace game {

/// What a gem or a set adds to a unit. Names ending in _P are fractions.
struct RuneGains {
  float _hp = 0;
  float _hp_P = 0;
  float _damageWL = 0;  ///< physical damage
  float _damageWL_P = 0;
  float _damageYS = 0;  ///< elemental damage
  float _damageYS_P = 0;
  float _range = 0;
  float _range_P = 0;
  float _rateTime = 0;
  float _rateTime_P = 0;
  float _crit_P = 0;
  float _critDamage_P = 0;
  float _defenWL = 0;
  float _defenWL_P = 0;
  float _defenYS = 0;
  float _defenYS_P = 0;
  float _dodge = 0;
};

/// One row for each kind and level of gem.
struct Rune_GemDataClass : RuneGains {
  std::string name;  ///< term; read by no code: that of its kind is shown
  SpriteRef icon;
  int _level = 0;  ///< 1 to 10

  // Read by no code.
  std::string description;
  std::string tip;
  std::string tip_des;
};
using Rune_GemDataClassTable = DataTable<Rune_GemDataClass>;
using Rune_GemDataClassObject = TableObject<Rune_GemDataClass>;

/// What the gems of a set gain together.
struct Rune_SetDataClass : RuneGains {
  std::string name;         ///< term
  std::string description;  ///< term
  SpriteRef icon;

  // Read by no code.
  int _countActive = 0;
  std::string tip;
  std::string tip_des;
};
using Rune_SetDataClassTable = DataTable<Rune_SetDataClass>;
using Rune_SetDataClassObject = TableObject<Rune_SetDataClass>;

/// One row for each kind of gem the player can own: its gem and sets at each level.
struct Rune_GemAddSetDataClass {
  std::string name;  ///< term
  /// From level 1: "gem row=set_set_set".
  std::array<std::string, 10> levels;
  std::string tip;  ///< read by no code
};
using Rune_GemAddSetDataClassTable = DataTable<Rune_GemAddSetDataClass>;
using Rune_GemAddSetDataClassObject = TableObject<Rune_GemAddSetDataClass>;

}  // namespace game
