/*
 * Enters a single battle and plays every Battle of the span from there. The first one alone
 * decides account, team and place, so all of them must share level, difficulty and hero, and the
 * span can't be empty.
 */
#include "one_place.h"

#include <string>

#include "limits.h"
#include "one_battle.h"
#include "typical_account.h"

namespace game::balance {

namespace {

/// From the lobby into the battle that all of them are.
void goThere(const Battle& battle, ScriptPlayer& hands, const Options& options) {
  const int difficulty = options.isClash ? 1 : battle.difficulty;
  // In a mode, battle.level counts that mode's levels and says nothing about the story.
  const int reached = options.mode.empty() ? battle.level : options.story;
  const Growth growth = typicalGrowth(difficulty, reached);
  std::vector<int> team;
  // The tried hero goes in last, behind those beside him. With hero -1 only they remain, or the
  // usual team if there are none.
  if (options.isAdded) team = options.beside;
  if (battle.hero >= 0) team.push_back(battle.hero);
  if (team.empty()) team = usualTeam(growth.heroes);
  enterAccount(typicalAccount(growth, difficulty, reached, team));
  const std::string level = std::to_string(battle.level);
  const std::string place = std::to_string(battle.difficulty) + "|" + level;
  const bool hasDifficulties = options.mode.empty() || options.mode == "Challenge";
  // This gives "ChongTu 2|5", "Challenge 2|5" or "PaTa 5".
  goToBattle(hands, options.isClash   ? "ChongTu " + place
                    : hasDifficulties ? options.mode + " " + place
                                      : options.mode + " " + level);
}

}  // namespace

void fightAt(std::span<Battle> battles, ScriptPlayer& hands, const Options& options) {
  apart(battles.front(), [&] {
    goThere(battles.front(), hands, options);
    for (Battle& next : battles) options.seeksLimits ? seekLimit(next, hands) : void(isWon(next, hands));
  });
}

}  // namespace game::balance
