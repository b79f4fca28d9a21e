// Tables of plain values and texts.
#pragma once

#include <string>

#include "engine/content/table.h"
#include "game.h"

namespace game {

/// A number: a general constant, the experience for a level, or a band of a leaderboard with its rewards.
struct MyDataClass {
  float _count = 0;
  std::string type;       ///< leaderboards: the text of the band
  std::string rankItem1;  ///< leaderboards: reward codes
  std::string rankItem2;
};
using MyDataClassTable = DataTable<MyDataClass>;
using MyDataClassObject = TableObject<MyDataClass>;

/// Texts; what they mean depends on the table.
struct StringStringDataClass {
  std::string name;
  std::string string0;
  std::string string1;
};
using StringStringDataClassTable = DataTable<StringStringDataClass>;
using StringStringDataClassObject = TableObject<StringStringDataClass>;

}  // namespace game
