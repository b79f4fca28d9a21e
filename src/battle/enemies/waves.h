// What the waves against both bases have in common.
#pragma once

#include <memory>

#include "data/records/levels.h"
#include "game.h"
#include "rules/battle_result.h"
#include "rules/numbers/enemy_input.h"

namespace game {

class Waves : public Behaviour {
 public:
  /// Waves that are over, and all. The loop counts those over on and on, and all of each layer
  int _waveOver = 0, _waveMax = 0;
  int _upDMG_My = 0;  ///< clash: how much stronger bought monsters are
  bool WaveIsMax() const { return _waveOver == _waveMax; }
  /// So far on that a defeat pays.
  bool WaveIsToHar() const { return paysDefeat(_waveOver, _waveMax); }

  /// A new enemy on a way; Ways::kAnyRoute leaves the way to chance.
  virtual void GetWayPointSet(int enemyLine, EnemyInput input, int routeID) = 0;

 protected:
  /// A wave without any is reported, and ends all waves.
  static bool hasEnemies(const WaveDataClass& wave);
  /// All waves are over, and nobody is left of them.
  bool isSpent(int enemiesAlive) const;
  virtual EnemyInput inputFor(const WaveChildDataClass& group) const = 0;
  /// One enemy of the group after the other. The last one takes `gold` along, unless it is taken already.
  Routine SetEnemyPrefab(WaveChildDataClass group, std::shared_ptr<int> gold);
  /// A clash gives ore to both sides after some waves. Returns whether the next wave waits for it.
  bool ChontTuZhanUpGetOre(int waveOver);

  TableRef<WaveDataClass> waveDataTable;
  int groupsUnderWay_ = 0;  ///< some of their enemies are still to come
};

}  // namespace game
