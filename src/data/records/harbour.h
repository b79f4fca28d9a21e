// What the harbour earns.
#pragma once

#include <string>

#include "engine/content/table.h"
#include "game.h"

namespace game {

struct HarbourIncomeDataClass {
  int item = 0;      ///< row
  float _upPer = 0;  ///< of it in three minutes

  std::string name;  ///< read by no code
};
using HarbourIncomeDataClassTable = DataTable<HarbourIncomeDataClass>;
using HarbourIncomeDataClassObject = TableObject<HarbourIncomeDataClass>;

}  // namespace game
