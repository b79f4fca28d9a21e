// Levels that the player wins, and what they give.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/calls/levels.h"
#include "data/records/levels.h"
#include "engine/base/random.h"
#include "rules/drops.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"
#include "ui/key_strings.h"

namespace game {

namespace {

/// Whether a level's reward comes this time.
bool isGiven(const std::vector<int>& code, bool isFirstClear) {
  if (code.size() < 2) return false;
  if (code.size() == 2) return true;
  if (isSpecialDrop(code)) return code[2] == kFirstClear && isFirstClear;
  return chance().whole(1, 100) <= code[2];
}

}  // namespace

CLOUD_FUNCTION(SaveLevelOpen) {
  const std::string& level = call.rc_saveLevel;
  const int stars = call.rc_saveLevelStar;
  const auto table = serviceTable<LevelDataClass>("DataLevel(Cloud)");
  const LevelDataClass& row = (*table)[KeyStrings::StringToIntList(level).at(1)];
  const bool isFirstClear = !account.levelStars.contains(level);
  account.levelStars[level] = std::max(account.levelStars[level], stars);

  OrderedMap<int, int> won;
  for (const std::string& item : row.items) {
    const std::vector<int> code = KeyStrings::StringToIntList(item);
    if (isGiven(code, isFirstClear)) won[code[0]] += code[1];
  }
  for (const auto& [item, count] : won) account.items[item] += count;
  return {{"items", itemList(won)}};
}

}  // namespace game
