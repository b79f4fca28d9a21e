#include "one_place.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cmath>
#include <cstring>
#include <string>
#include <utility>

#include "app/sample_battle.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "battle/field/dashboard.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "engine/base/value_in.h"
#include "engine/ui/arrange.h"
#include "rules/battle_result.h"
#include "rules/enemy_scaling.h"
#include "service/local_cloud.h"
#include "typical_account.h"
#include "ui/key_strings.h"

namespace game::balance {

namespace {

/// Before the battle begins.
void setHealthOfEnemies(float factor) {
  for (WaveDataClass& wave : LevelsState::me->getWave->Table.Rows) {
    for (WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      const EnemyDataClass& enemy =
          (*Tables::me->dataEnemyM)[KeyStrings::StringToIntList(group._enemyLines).at(0)];
      const EnemyInput now = enemyInput(group, LevelsState::me->_difficult);
      group._hpUp += (factor - 1) * scaledEnemy(enemy, now, {}).hp / enemy._hp;
    }
  }
}

/// With the hands of a player who stands in the battle already.
void fight(Battle& battle, ScriptPlayer& hands) {
  chance().setSeed(std::uint64_t(battle.seed));
  setHealthOfEnemies(battle.enemies);
  GameManager& field = *GameManager::gameManager;
  const float usualPace =
      std::exchange(field._setTimeScale, battle.pace);  // fewer frames, and the same rules
  field.SetTimeGameOne();
  const double start = world().clock.gameTime();
  BattlePlayer(hands, battle.manner).playToTheEnd();
  battle.seconds = float(world().clock.gameTime() - start) / usualPace;
  battle.health = std::max(Home::_hp, 0.f);
  battle.wholeHealth = float(baseHitPoints(LevelsState::me->levelMode, battle.difficulty));
  battle.gold = field._gold;
  battle.stars = GameManager::_victoryID != 1              ? 0
                 : battle.health >= battle.wholeHealth     ? 3
                 : battle.health >= battle.wholeHealth / 2 ? 2
                                                           : 1;
  std::size_t next = 0;
  for (const std::string& hero : RosterState::me->inTeamList) {
    if (next == battle.heroes.size()) break;
    battle.heroes[next++] = {
        KeyStrings::GetTankLine(hero), valueIn(Dashboard::dicStatData_chKey_Damage, hero),
        valueIn(Dashboard::dicStatData_chKey_Heal, hero), valueIn(Dashboard::dicStatData_chKey_Kills, hero)};
  }
}

/// In a process of its own, after which everything is as before. What goes wrong is noted in the battle.
template <class Act>
void apart(Battle& battle, const Act& act) {
  if (const pid_t child = fork(); child != 0) {
    waitpid(child, nullptr, 0);
    return;
  }
  try {
    act();
  } catch (const std::exception& error) {
    std::strncpy(battle.trouble.data(), error.what(), battle.trouble.size() - 1);
  }
  _exit(0);
}

bool isWon(Battle& battle, ScriptPlayer& hands) {
  apart(battle, [&] {
    fight(battle, hands);
    battle.isOver = true;
  });
  return battle.stars > 0;
}

/// Fights again and again, nearer and nearer to the health at which victories turn into defeats.
void seekLimit(Battle& battle, ScriptPlayer& hands) {
  constexpr float kStep = 1.3f, kWeakest = 0.2f, kStrongest = 6;
  const auto beats = [&](float enemies) {
    battle.enemies = enemies;
    return isWon(battle, hands);
  };
  float won = 1, lost = 1;
  if (beats(1)) {
    while (won < kStrongest && beats(lost = won * kStep)) won = lost;
  } else {
    while (won > kWeakest && !beats(won = lost / kStep)) lost = won;
  }
  const float between = std::sqrt(won * lost);
  battle.strongest = beats(between) ? between : won;
}

/// The player in the lobby becomes another one.
void enterAccount(const Account& account) {
  PlayFabManager& backend = *PlayFabManager::me;
  dynamic_cast<LocalCloud&>(backend.cloud()).setAccount(account);
  LevelsState::me->dic_levelOpen.clear();
  SaveManager::itsNewGame = account.levelStars.empty();
  *backend.known = account;
  enterKnownAccount();
}

/// From the lobby into the battle that all of them are.
void goThere(const Battle& battle, ScriptPlayer& hands, const Options& options) {
  const int difficulty = options.isClash ? 1 : battle.difficulty;
  const int reached = options.mode.empty() ? battle.level : options.story;
  const Growth growth = typicalGrowth(difficulty, reached);
  std::vector<int> team;
  if (options.isAdded) team = options.beside;
  if (battle.hero >= 0) team.push_back(battle.hero);
  if (team.empty()) team = usualTeam(growth.heroes);
  enterAccount(typicalAccount(growth, difficulty, reached, team));
  const std::string number = std::to_string(battle.difficulty);
  enterBattle(hands, options.isClash         ? "ChongTu " + number
                     : !options.mode.empty() ? options.mode + " " + std::to_string(battle.level)
                                             : number + "|" + std::to_string(battle.level));
  hands.play("until shown btn_pause within 30");
  for (const auto& root : world().roots()) {  // nobody looks at it, and arranging it takes its time
    for (const Ref<Flow>& arranged : root->allBelow<Flow>()) arranged->setEnabled(false);
  }
}

}  // namespace

void fightAt(std::span<Battle> battles, ScriptPlayer& hands, const Options& options) {
  apart(battles.front(), [&] {
    goThere(battles.front(), hands, options);
    for (Battle& next : battles) options.seeksLimits ? seekLimit(next, hands) : void(isWon(next, hands));
  });
}

}  // namespace game::balance
