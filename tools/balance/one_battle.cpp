/*
 * Plays one battle through the game's own singletons and copies the outcome into the Battle.
 * enterAccount() has to come first, as it swaps the account and resets the flags that a new battle
 * reads; goToBattle() then loads the battle, and fight() changes its enemies, plays it and
 * collects the results. Levels, field, base and statistics are global state, so a process holds
 * one battle at a time.
 */
#include "one_battle.h"

#include <algorithm>
#include <utility>

#include "app/sample_battle.h"
#include "backend/client/entered_parts.h"
#include "backend/play_fab_manager.h"
#include "battle/field/dashboard.h"
#include "battle/field/game_manager.h"
#include "battle/field/home.h"
#include "battle/field/new_game_manager.h"
#include "battle/field/supply_home.h"
#include "data/state/levels_state.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "data/tables.h"
#include "engine/base/random.h"
#include "engine/base/value_in.h"
#include "engine/io/stores.h"
#include "engine/ui/arrange.h"
#include "rules/battle_result.h"
#include "rules/enemy_scaling.h"
#include "rules/key_lists.h"
#include "rules/levels.h"
#include "service/local_cloud.h"
#include "ui/key_strings.h"

namespace game::balance {

namespace {

/// Before the battle begins.
void setHealthOfEnemies(float factor) {
  for (WaveDataClass& wave : LevelsState::me->getWave->Table.Rows) {
    for (WaveChildDataClass& group : wave.waveChildData->Table.Rows) {
      // The first enemy of the line stands for the whole group; an empty line throws here.
      const EnemyDataClass& enemy =
          (*Tables::me->dataEnemyM)[KeyLists::StringToIntList(group._enemyLines).at(0)];
      const EnemyInput now = enemyInput(group, LevelsState::me->_difficult);
      // The addition is counted in multiples of the enemy's unscaled _hp. With factor 1.2, a
      // scaled hp of 300 and an _hp of 100 it is 0.2 * 300 / 100 = 0.6, and factor 1 adds nothing.
      group._hpUp += (factor - 1) * scaledEnemy(enemy, now, {}).hp / enemy._hp;
    }
  }
}

/// It goes on for as long as the player holds out, or can pay.
void playLoop(Battle& battle, BattlePlayer& player) {
  while (GameManager::_victoryID == 0 && !Home::hasFallen()) {
    // Played in short slices, so that the wave can be noted in between. The last one noted is
    // where the player fell.
    player.playToTheEnd(1);
    battle.wave = LevelsState::me->_waveXunHuan;
    const SupplyHome& supplies = *SupplyHome::me;
    // 0 means no loss yet, which keeps later damage from overwriting the first wave.
    if (battle.firstLoss == 0 && supplies._hp < supplies._allhp) battle.firstLoss = battle.wave;
  }
}

}  // namespace

void enterAccount(const Account& account) {
  constexpr char kBuysPopulation[] = "1|4";  // from this battle on gold does it by itself
  world().stores().saveFile.remove("IsOn");
  PlayFabManager& backend = *PlayFabManager::me;
  // Throws std::bad_cast when the backend runs on any other cloud.
  dynamic_cast<LocalCloud&>(backend.cloud()).setAccount(account);
  LevelsState::me->dic_levelOpen.clear();
  SaveManager::itsNewGame = account.levelStars.empty();
  RunState::b_autoAlterChoice = false;
  if (account.levelStars.contains(kBuysPopulation)) NewGameManager::SetAutoLevelUp();
  *backend.known = account;
  // It is handed nothing, so the account must be in the cloud and in `known` by now.
  enterKnownAccount();
}

void goToBattle(ScriptPlayer& hands, const std::string& where) {
  enterBattle(hands, where);
  hands.play("until shown btn_pause within 30");
  for (const auto& root : world().roots()) {  // nobody looks at it, and arranging it takes its time
    for (const Ref<Flow>& arranged : root->allBelow<Flow>()) arranged->setEnabled(false);
  }
}

void fight(Battle& battle, ScriptPlayer& hands, double longest) {
  chance().setSeed(std::uint64_t(battle.seed));
  setHealthOfEnemies(battle.enemies);
  GameManager& field = *GameManager::gameManager;
  const float usualPace =
      std::exchange(field._setTimeScale, battle.pace);  // fewer frames, and the same rules
  field.SetTimeGameOne();
  const double start = world().clock.gameTime();
  BattlePlayer player(hands, battle.manner);
  const LevelMode mode = LevelsState::me->levelMode;
  // The endless loop doesn't look at `longest`; a fall or a decided battle ends it.
  mode == LevelMode::XunHuan ? playLoop(battle, player) : player.playToTheEnd(longest);
  // Game time becomes the seconds of a player at the usual pace: 600 at 1.2 are 500, whatever
  // battle.pace was.
  battle.seconds = float(world().clock.gameTime() - start) / usualPace;
  battle.health = std::max(Home::_hp, 0.f);
  const int difficulty = LevelsState::me->_difficult;
  battle.wholeHealth = float(baseHitPoints(mode, difficulty));
  battle.gold = field._gold;
  const int number = std::max(0, levelNumber(LevelsState::me->_getLevelID));
  const bool isWon = GameManager::_victoryID == 1;
  const int stars = victoryStars(mode, difficulty, number, battle.health, battle.wholeHealth);
  // A victory has at least one star and all else none, running out of time included, so stars > 0
  // means won.
  battle.stars = isWon ? std::max(stars, 1) : 0;
  std::size_t next = 0;
  for (const std::string& hero : RosterState::me->inTeamList) {
    if (next == battle.heroes.size()) break;
    battle.heroes[next++] = {
        KeyStrings::GetTankLine(hero), valueIn(Dashboard::dicStatData_chKey_Damage, hero),
        valueIn(Dashboard::dicStatData_chKey_Heal, hero), valueIn(Dashboard::dicStatData_chKey_Kills, hero)};
  }
}

}  // namespace game::balance
