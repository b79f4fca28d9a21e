#include "one_place.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <cstring>
#include <string>

#include "one_battle.h"
#include "typical_account.h"

namespace game::balance {

namespace {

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
  goToBattle(hands, options.isClash         ? "ChongTu " + number
                    : !options.mode.empty() ? options.mode + " " + std::to_string(battle.level)
                                            : number + "|" + std::to_string(battle.level));
}

}  // namespace

void fightAt(std::span<Battle> battles, ScriptPlayer& hands, const Options& options) {
  apart(battles.front(), [&] {
    goThere(battles.front(), hands, options);
    for (Battle& next : battles) options.seeksLimits ? seekLimit(next, hands) : void(isWon(next, hands));
  });
}

}  // namespace game::balance
