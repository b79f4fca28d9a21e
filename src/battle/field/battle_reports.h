// What the game service hears of a battle. All calls to it are here.
#pragma once

namespace game {

/// Keeps the result of the level and asks for its rewards; enters it into the leaderboards.
void reportVictory(int stars);
/// Asks for what the waves that are over are worth.
void reportDefeat();
/// A clash has no rewards to lose, but a place on the leaderboard.
void reportLostClash();
/// Has the battle's entry paid once more. LevelResults::stepFailAndRestart counts this answer and that to the
/// defeat.
void reportNewStart();

}  // namespace game
