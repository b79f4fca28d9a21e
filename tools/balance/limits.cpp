/*
 * Tries fights in forked children, so the parent's world stays as it was and just the shared
 * battle carries results back. The search for the limit repeats such fights with other enemy
 * health.
 */
#include "limits.h"

#include <sys/wait.h>
#include <unistd.h>

#include <cmath>
#include <cstring>
#include <exception>

#include "one_battle.h"

namespace game::balance {

void apart(Battle& battle, const std::function<void()>& act) {
  if (const pid_t child = fork(); child != 0) {
    waitpid(child, nullptr, 0);
    return;
  }
  try {
    act();
  } catch (const std::exception& error) {
    // Leaves the last byte of the array alone, whose zero ends a message that is too long.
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
  // With a win at 1.3 and a defeat at 1.69, the last try is at 1.48, their geometric mean.
  const float between = std::sqrt(won * lost);
  battle.strongest = beats(between) ? between : won;
}

}  // namespace game::balance
