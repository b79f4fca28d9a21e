// When a battle is lost, and what the player takes home from a victory or a defeat.
#pragma once

#include "data/enums.h"

namespace game {

/// Hit points of the player's base: enemies that may come through.
int baseHitPoints(LevelMode mode, int difficulty);
/// Whether the player must be warned at just this many hit points.
bool isBaseInDanger(float hp, float allHp);

inline constexpr int kLastEasyLevel = 4;  ///< of the story, up to which any victory brings all stars
/// 0 to 3 stars. `levelNumber` is the second number of the level's id.
int victoryStars(LevelMode mode, int difficulty, int levelNumber, float baseHp, float baseAllHp);
/// Waves at the start that hard levels of the story leave out, so that the battle begins in earnest.
int skippedWaves(LevelMode mode, int difficulty, int waves);
/// Whether enough waves are over for a defeat to pay: half of them. From then on nobody starts anew for free.
bool paysDefeat(int wavesOver, int waves);
/// What a defeat leaves of a reward.
int defeatReward(int reward, int wavesOver, int waves);

}  // namespace game
