/*
 * Rules for the base's hit points, the stars of a victory and the pay of a defeat, all worked out
 * from the arguments alone.
 */
#include "rules/battle_result.h"

#include "engine/base/numbers.h"

namespace game {

int baseHitPoints(LevelMode mode, int difficulty) {
  if (mode == LevelMode::ChongTu) return 10;
  switch (difficulty) {
    case 3:
      return 1;
    case 2:
      return 3;
    case 1:
      return mode == LevelMode::Normal ? 10 : 5;
    default:
      return 5;
  }
}

bool isBaseInDanger(float hp, float allHp) {
  // An equality, so the warning holds at one number only: with 10 in all at 3, but not at 2.
  return eng::truncated(hp) == eng::truncated(0.3f * allHp);
}

int victoryStars(LevelMode mode, int difficulty, int levelNumber, float baseHp, float baseAllHp) {
  if (mode == LevelMode::Season || mode == LevelMode::Challenge || mode == LevelMode::ChongTu) return 0;
  if (difficulty != 1) return 1;
  // Of 10 hit points, 9 still bring three stars, 5 to 8 bring two, fewer one.
  if (levelNumber <= kLastEasyLevel || baseHp >= baseAllHp - 1) return 3;
  return baseHp >= float(eng::truncated(baseAllHp / 2)) ? 2 : 1;
}

int skippedWaves(LevelMode mode, int difficulty, int waves) {
  constexpr int kSkipped = 3, kEnough = 5;
  return mode == LevelMode::Normal && difficulty >= 2 && waves >= kEnough ? kSkipped : 0;
}

bool paysDefeat(int wavesOver, int waves) {
  return waves > 0 && wavesOver * 2 >= waves;
}

int defeatReward(int reward, int wavesOver, int waves) {
  if (!paysDefeat(wavesOver, waves)) return 0;
  // paysDefeat has ruled out zero waves. Half the waves of a reward of 100 leave 25.
  return eng::truncated(float(wavesOver) / float(waves) * float(reward) * 0.5f);
}

}  // namespace game
