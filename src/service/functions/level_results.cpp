// Levels that the player wins or loses, and what they give.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/calls/levels.h"
#include "data/records/levels.h"
#include "engine/base/random.h"
#include "rules/drops.h"
#include "rules/levels.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/tables.h"
#include "ui/key_strings.h"

namespace game {

namespace {

using Items = OrderedMap<int, int>;

/// Whether a level's reward comes this time.
bool isGiven(const std::vector<int>& code, bool isFirstClear) {
  if (code.size() < 2) return false;
  if (code.size() == 2) return true;
  if (isSpecialDrop(code)) return code[2] == kFirstClear && isFirstClear;
  return chance().whole(1, 100) <= code[2];
}

/// Enters a victory, and gives what the level's row promises for it.
Items win(Account& account, const std::string& level, int stars, const char* table, int row) {
  const auto levels = serviceTable<LevelDataClass>(table);
  const bool isFirstClear = !account.levelStars.contains(level);
  account.levelStars[level] = std::max(account.levelStars[level], stars);
  Items won;
  for (const std::string& item : (*levels)[row].items) {
    if (item.empty() || item == "0") continue;
    const std::vector<int> code = KeyStrings::StringToIntList(item);
    if (isGiven(code, isFirstClear)) won[code[0]] += code[1];
  }
  for (const auto& [item, count] : won) account.items[item] += count;
  return won;
}

int numberOf(const std::string& level) {
  return KeyStrings::StringToIntList(level).at(1);
}

}  // namespace

CLOUD_FUNCTION(CheckTickets) {
  return "1";
}

CLOUD_FUNCTION(SaveLevelOpen) {
  const int number = numberOf(call.rc_saveLevel);
  if (!kChallenge.has(number)) {
    return {{"items",
             itemList(win(account, call.rc_saveLevel, call.rc_saveLevelStar, "DataLevel(Cloud)", number))}};
  }
  Attempts& attempts = attemptsNow(account);
  if (attempts.challenges < 1) return nullptr;
  --attempts.challenges;
  ++attempts.challengesOfWeek;
  return {{"items", itemList(win(account, call.rc_saveLevel, call.rc_saveLevelStar, "DataLevelChall(Cloud)",
                                 number - kChallenge.first))}};
}

CLOUD_FUNCTION(SaveLevelChongTu) {
  ++attemptsNow(account).clashesOfWeek;
  return itemList(win(account, call.rc_saveLevel, 0, "DataChongTu(Cloud)", 0));
}

CLOUD_FUNCTION(SaveLevelXunHuan) {
  const int layer = numberOf(call.rc_saveLevel) - kLoop.first;
  return itemList(win(account, call.rc_saveLevel, 0, "DataLevelXunHuan(Cloud)", layer % 29));
}

CLOUD_FUNCTION(SaveLevelSeason) {
  const int layer = numberOf(call.rc_saveLevel) - kSeasonClimb.first;
  const Items won = win(account, call.rc_saveLevel, 0, "DataLevelSeason(Cloud)", layer % 29);
  const std::string key = addDevice(account);
  Json device = Json::object();
  for (const auto& [name, value] : account.devices.at(key).attributes) device[name] = value;
  return {{"item", itemList(won)}, {"device", {{"key", key}, {"data", device}}}};
}

CLOUD_FUNCTION(SaveLevelPata) {
  const int layer = numberOf(call.rc_saveLevel) - kTower.first;
  return itemList(win(account, call.rc_saveLevel, call.rc_saveLevelStar, "DataLevelPaTa(Cloud)", layer));
}

CLOUD_FUNCTION(LevelFailureReward) {
  return Json::array();
}

}  // namespace game
