// Going to battle, and what comes of it.
//
// A battle is paid for when it begins, and ends with one result: so nobody is paid for a battle that never
// was.
#include <algorithm>
#include <nlohmann/json.hpp>

#include "backend/calls/levels.h"
#include "engine/base/random.h"
#include "rules/battle_result.h"
#include "rules/drops.h"
#include "rules/item_rows.h"
#include "rules/level_rewards.h"
#include "rules/modes.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/lists.h"
#include "service/played_level.h"

namespace game {

namespace {

using Items = OrderedMap<int, int>;

/// The client gives the number of a mode, and that of a level with or without what tells the mode.
std::string levelToEnter(const calls::CheckTickets& call) {
  const int line = numberIn(call.rc_dataLine);
  const ModeRow* const mode = modeOfService(numberIn(call.rc_modeID));
  if (!mode) throw std::invalid_argument("no mode: " + call.rc_modeID);
  if (mode->mode == LevelMode::ChongTu) return kClashLevel;
  const int first = mode->levels.first;
  return call.rc_difficulty + '|' + std::to_string(line < first ? line + first : line);
}

/// Takes attempts where a mode counts them. Those of the challenge are taken by the victory.
void takeAttempt(Account& account, LevelMode mode) {
  Attempts& attempts = attemptsNow(account);
  if (mode == LevelMode::Challenge && attempts.challenges < 1) refuse("0");
  if (mode == LevelMode::ChongTu && --attempts.clashes < 0) refuse("0");
}

void endBattle(Account& account, const std::string& level, const Json& nothing) {
  int* open = account.battles.find(level);
  if (!open) refuse(nothing);
  if (--*open == 0) account.battles.erase(level);
}

std::vector<LevelReward> rewardsOf(const Account& account, const PlayedLevel& level) {
  PositionLevels levels;
  for (const auto& [id, position] : account.positions) levels[id] = position.level;
  return levelRewards(level.data, {.mode = level.mode,
                                   .wonBefore = account.levelStars.contains(level.id),
                                   .layer = level.layer,
                                   .teamLevel = teamLevel(levels)});
}

void give(Account& account, const Items& items) {
  for (const auto& [item, count] : items) account.items[item] += count;
}

/// Enters a victory, and gives what the level promises for it.
Items win(Account& account, const PlayedLevel& level, int stars) {
  Items won;
  for (const LevelReward& reward : rewardsOf(account, level)) {
    const bool comes =
        reward.comesByChance() ? chance().whole(0, 100) < reward.mark : reward.mark != kHourlyIncome;
    if (comes && reward.count > 0) won[reward.item] += reward.count;
  }
  give(account, won);
  int& best = account.levelStars[level.id];
  best = std::max(best, std::clamp(stars, 0, 3));
  return won;
}

}  // namespace

CLOUD_FUNCTION(CheckTickets) {
  const PlayedLevel level = playedLevel(levelToEnter(call));
  if (!isReached(level, account)) refuse("0");
  takeAttempt(account, level.mode);
  const EntryCost cost = entryCost(level.mode, level.data);
  if (cost.count > 0) pay(account, cost.item, cost.count, "0");
  ++account.battles[level.id];
  return "1";
}

CLOUD_FUNCTION(SaveLevelOpen) {
  const PlayedLevel level = playedLevel(call.rc_saveLevel);
  endBattle(account, level.id, {{"items", Json::array()}});
  if (level.mode == LevelMode::Challenge) {
    Attempts& attempts = attemptsNow(account);
    --attempts.challenges;
    ++attempts.challengesOfWeek;
  }
  return {{"items", itemList(win(account, level, call.rc_saveLevelStar))}};
}

CLOUD_FUNCTION(SaveLevelChongTu) {
  endBattle(account, kClashLevel, Json::array());
  ++attemptsNow(account).clashesOfWeek;
  return itemList(win(account, playedLevel(kClashLevel), 0));
}

CLOUD_FUNCTION(SaveLevelXunHuan) {
  endBattle(account, call.rc_saveLevel, Json::array());
  return itemList(win(account, playedLevel(call.rc_saveLevel), 0));
}

/// The season's battles are not counted yet.
CLOUD_FUNCTION(SaveLevelSeason) {
  const Items won = win(account, playedLevel(call.rc_saveLevel), 0);
  const std::string key = addDevice(account);
  Json device = Json::object();
  for (const auto& [name, value] : account.devices.at(key).attributes) device[name] = value;
  return {{"item", itemList(won)}, {"device", {{"key", key}, {"data", device}}}};
}

CLOUD_FUNCTION(SaveLevelPata) {
  const PlayedLevel level = playedLevel(call.rc_saveLevel);
  const int sweeps = numberIn(call.rc_saoDang);
  if (sweeps == 0) {
    endBattle(account, level.id, Json::array());
    return itemList(win(account, level, call.rc_saveLevelStar));
  }
  if (sweeps < 0 || !account.levelStars.contains(level.id)) refuse(nullptr);
  pay(account, kTowerTickets, sweeps * level.data._ticketNeed, nullptr);
  Items won;
  for (int i = 0; i < sweeps; ++i) {
    for (const auto& [item, count] : win(account, level, 0)) won[item] += count;
  }
  return itemList(won);
}

CLOUD_FUNCTION(SaveLevelJinJi) {
  endBattle(account, call.rc_saveLevel, Json::array());
  return itemList(win(account, playedLevel(call.rc_saveLevel), 0));
}

CLOUD_FUNCTION(LevelFailureReward) {
  const PlayedLevel level = playedLevel(call.rc_saveLevel);
  endBattle(account, level.id, Json::array());
  Items won;
  const int waves = waveCount(level), over = std::clamp(numberIn(call.rc_waveNow), 0, waves);
  for (const LevelReward& reward : rewardsOf(account, level)) {
    const int count = reward.mark == 0 ? defeatReward(reward.count, over, waves) : 0;
    if (count > 0 && level.mode != LevelMode::XunHuan)
      won[reward.item] += count;  // layers were paid one by one
  }
  give(account, won);
  return itemList(won);
}

}  // namespace game
