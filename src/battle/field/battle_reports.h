// What the game service hears of a battle. All calls to it are here.
#pragma once

#include <functional>

#include "game.h"

namespace game {

/// Keeps the result of the level and asks for its rewards; enters it into the leaderboards.
void reportVictory(int stars);
/// The same for a layer of the endless loop, whose battle goes on.
void reportLayer();
/// Asks for what the waves that are over are worth.
void reportDefeat();
/// A clash has no rewards to lose, but a place on the leaderboard.
void reportLostClash();
/// Whether the battle that was paid for may still be fought: nobody has told its end.
bool isBattleOpen();
/// Pays for the same level once more. A refusal is told, and `refused` runs instead of `entered`.
void enterAgain(const Ref<Entity>& owner, std::function<void()> entered, std::function<void()> refused = {});
/// The player has what that takes, and the level can still be fought today.
bool canEnterAgain();
void tellWhatIsMissing();

}  // namespace game
