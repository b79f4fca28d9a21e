// Going to battle, and what comes of it.
//
// A battle is paid for when it begins, and ends with one result: so nobody is paid for a battle that never
// was.
#include <algorithm>
#include <utility>

#include "backend/calls/levels.h"
#include "engine/base/random.h"
#include "rules/battle_result.h"
#include "rules/challenge.h"
#include "rules/clash.h"
#include "rules/drops.h"
#include "rules/item_rows.h"
#include "rules/level_rewards.h"
#include "rules/modes.h"
#include "service/attempts.h"
#include "service/belongings.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/invasion.h"
#include "service/lists.h"
#include "service/played_level.h"
#include "service/tables.h"
#include "service/task_steps.h"

namespace game {

namespace {

/// The client gives the number of a mode, and that of a level with or without what tells the mode.
std::string levelToEnter(const calls::CheckTickets& call) {
  const int line = numberIn(call.rc_dataLine);
  const ModeRow* const mode = modeOfService(numberIn(call.rc_modeID));
  if (!mode) throw std::invalid_argument("no mode: " + call.rc_modeID);
  if (mode->mode == LevelMode::ChongTu) return kClashLevel;
  const int first = mode->levels.first;
  return call.rc_difficulty + '|' + std::to_string(line < first ? line + first : line);
}

void checkHarbour(const PlayedLevel& level) {
  const bool isChallenge = level.mode == LevelMode::Challenge;
  if (isChallenge && !isHarbourOpen(level.layer, gameClock().utcNow())) refuse("L_notopentoday");
}

/// Takes attempts where a mode counts them. Those of the challenge are taken by the
/// victory, those of the season before its battle is prepared.
void takeAttempt(Account& account, LevelMode mode) {
  Attempts& attempts = attemptsNow(account);
  if (mode == LevelMode::Challenge && attempts.challenges < 1) refuse("L_tip_nocount");
  if (mode == LevelMode::ChongTu) {
    if (--attempts.clashes < 0) refuse("L_tip_nocount");
    ++attempts.clashesToRank;
  }
  const bool isPrepared = mode != LevelMode::Season || std::exchange(account.season.isPrepared, false);
  if (!isPrepared) refuse("L_tip_nocount");
}

/// Ends the battle of a level with what `reward` gives, once: a game that asks again hears the same.
template <class Reward>
Rewards endBattle(Account& account, int battle, const std::string& level, const Reward& reward) {
  constexpr std::size_t kKept = 20;
  BattleLog& log = account.battleLog;
  if (const Rewards* told = log.ended.find(battle)) return *told;
  const std::string* open = log.open.find(battle);
  if (!open || *open != level) refuse(kNotPossible);
  log.open.erase(battle);
  const Rewards rewards = reward();
  log.ended[battle] = rewards;
  if (log.ended.size() > kKept) log.ended.erase(log.ended.begin()->first);
  return rewards;
}

/// What the season's map adds.
float mapGain(const std::string& map) {
  const auto maps = serviceTable<AutoIncomeDataClass>("DataSeasonAtt_Map(Cloud)");
  const int row = numberIn(map);
  if (row < 0 || row >= maps->Count()) refuse(kNotPossible);
  return (*maps)[row]._upPer;
}

std::vector<LevelReward> rewardsOf(const Account& account, const PlayedLevel& level, float gain = 0) {
  return levelRewards(level.data, {.mode = level.mode,
                                   .wonBefore = account.levelStars.contains(level.id),
                                   .layer = level.layer,
                                   .teamLevel = teamLevelOf(account),
                                   .mapGain = gain});
}

/// Enters a victory, and gives what the level promises for it.
Rewards win(Account& account, const PlayedLevel& level, int stars, float gain = 0) {
  OrderedMap<int, int> won;
  for (const LevelReward& reward : rewardsOf(account, level, gain)) {
    const bool comes =
        reward.comesByChance() ? chance().whole(0, 100) < reward.mark : reward.mark != kHourlyIncome;
    if (comes && reward.count > 0) won[reward.item] += reward.count;
  }
  give(account, won);
  if (!account.levelStars.contains(level.id)) account.news.push_back(level.id);
  int& best = account.levelStars[level.id];
  best = std::max(best, std::clamp(stars, 0, 3));
  countTask(account, TaskType::assignLevelOver, level.id);
  countTask(account, TaskType::typeLevelOver, taskGroup(level.mode, level.id));
  return {.items = won};
}

/// A level of one of these modes; each has its own function.
PlayedLevel levelOf(const std::string& id, std::initializer_list<LevelMode> modes) {
  const PlayedLevel level = playedLevel(id);
  if (std::ranges::find(modes, level.mode) == modes.end()) throw std::invalid_argument("another mode: " + id);
  return level;
}

}  // namespace

CLOUD_FUNCTION(CheckTickets) {
  constexpr std::size_t kMostOpen = 20;  // those that nobody told the end of
  const PlayedLevel level = playedLevel(levelToEnter(call));
  checkHarbour(level);
  if (!isReached(level, account)) refuse("L_tip_weidatiaojian");
  if (call.rc_enemyPoint >= 0 && isGone(account, call.rc_enemyPoint)) refuse("L_invasion_gone");
  takeAttempt(account, level.mode);
  const EntryCost cost = entryCost(level.mode, level.data);
  if (cost.count > 0) pay(account, cost.item, cost.count);
  BattleLog& log = account.battleLog;
  if (log.open.size() == kMostOpen) log.open.erase(log.open.begin()->first);
  log.open[++log.last] = level.id;
  if (level.mode == LevelMode::ChongTu && call.rc_difficulty == "3") log.hardClash = log.last;
  return log.last;
}

CLOUD_FUNCTION(SaveLevelOpen) {
  const PlayedLevel level = levelOf(call.rc_saveLevel, {LevelMode::Normal, LevelMode::Challenge});
  return endBattle(account, call.rc_battle, level.id, [&] {
    if (level.mode == LevelMode::Challenge) {
      Attempts& attempts = attemptsNow(account);
      if (attempts.challenges < 1) refuse("L_tip_nocount");
      --attempts.challenges;
      ++attempts.challengesOfWeek;
      SaveUseLocalCount(account, "victoryChallCount");
    }
    return win(account, level, call.rc_saveLevelStar);
  });
}

CLOUD_FUNCTION(SaveLevelChongTu) {
  return endBattle(account, call.rc_battle, kClashLevel, [&] {
    ++attemptsNow(account).clashesOfWeek;
    const bool wasHard = call.rc_battle == account.battleLog.hardClash;
    return win(account, playedLevel(kClashLevel), 0, wasHard ? kMoreForHard : 0);
  });
}

CLOUD_FUNCTION(SaveLevelXunHuan) {
  const PlayedLevel level = levelOf(call.rc_saveLevel, {LevelMode::XunHuan});
  return endBattle(account, call.rc_battle, level.id, [&] { return win(account, level, 0); });
}

CLOUD_FUNCTION(SaveLevelSeason) {
  const PlayedLevel level = levelOf(call.rc_saveLevel, {LevelMode::Season});
  return endBattle(account, call.rc_battle, level.id, [&] {
    // When a new season has begun meanwhile, a floor that isn't reached there only pays
    const bool counts = isReached(level, account);
    Rewards won = win(account, level, 0, mapGain(call.rc_mapID));
    if (!counts) account.levelStars.erase(level.id);
    won.devices = {addDevice(account)};
    SaveUseLocalCount(account, "victorySeasonCount");
    return won;
  });
}

CLOUD_FUNCTION(SaveLevelPata) {
  constexpr int kMostSweeps = 100;  // at once
  const PlayedLevel level = levelOf(call.rc_saveLevel, {LevelMode::PaTa});
  const int sweeps = numberIn(call.rc_saoDang);
  if (sweeps == 0) {
    return endBattle(account, call.rc_battle, level.id,
                     [&] { return win(account, level, call.rc_saveLevelStar); });
  }
  if (sweeps < 0 || sweeps > kMostSweeps || !account.levelStars.contains(level.id)) refuse(kNotPossible);
  pay(account, kTowerTickets, std::int64_t(sweeps) * level.data._ticketNeed);
  Rewards won;
  for (int i = 0; i < sweeps; ++i) {
    for (const auto& [item, count] : win(account, level, 0).items) won.items[item] += count;
  }
  return won;
}

CLOUD_FUNCTION(SaveLevelJinJi) {
  const PlayedLevel level = levelOf(call.rc_saveLevel, {LevelMode::JinJi});
  return endBattle(account, call.rc_battle, level.id, [&] {
    Rewards won = win(account, level, 0);
    hitInvader(account, call.rc_enemyPoint, level.layer, won);
    return won;
  });
}

CLOUD_FUNCTION(NewsTold) {
  std::erase_if(account.news, [&](const std::string& level) {
    return std::ranges::find(call.rc_levels, level) != call.rc_levels.end();
  });
}

CLOUD_FUNCTION(LevelFailureReward) {
  const PlayedLevel level = playedLevel(call.rc_saveLevel);
  const int waves = waveCount(level), over = std::clamp(numberIn(call.rc_waveNow), 0, waves);
  const bool isOver = paysDefeat(over, waves) || account.battleLog.ended.contains(call.rc_battle);
  if (!isOver) return {};
  return endBattle(account, call.rc_battle, level.id, [&]() -> Rewards {
    // Layers of the loop were paid one by one; the challenge takes no attempt for a defeat and pays nothing.
    if (level.mode == LevelMode::XunHuan || level.mode == LevelMode::Challenge) return {};
    OrderedMap<int, int> won;
    const float gain = level.mode == LevelMode::Season ? mapGain(call.rc_mapID) : 0;
    for (const LevelReward& reward : rewardsOf(account, level, gain)) {
      const int count = reward.mark == 0 ? defeatReward(reward.count, over, waves) : 0;
      if (count > 0) won[reward.item] += count;
    }
    give(account, won);
    return {.items = won};
  });
}

}  // namespace game
