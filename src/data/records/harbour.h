// What the harbour earns.
#pragma once

#include <string>

#include "engine/content/table.h"
#include "game.h"

namespace game {

struct AutoIncomeDataClass {
  int item = 0;
  float _upPer = 0;  ///< of it in three minutes

  std::string name;  ///< read by no code
};
using AutoIncomeDataClassTable = DataTable<AutoIncomeDataClass>;
using AutoIncomeDataClassObject = TableObject<AutoIncomeDataClass>;

}  // namespace game
