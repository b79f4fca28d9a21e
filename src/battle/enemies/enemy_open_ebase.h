// Sends enemies against the opposing base.
#pragma once

#include "battle/enemies/waves.h"

namespace game {

/// The twin of EnemyOpen in battles with two bases, with the same waves. When all of them are over and nobody
/// is left on that side, the opponent has held out and the player has lost.
class EnemyOpenEBase final : public Waves {
 public:
  inline static Ref<EnemyOpenEBase> me;  ///< absent in battles with one base
  inline static int _enemyLife = 0;      ///< enemies alive on that side

  /// Onto a way to the opposing base.
  void GetWayPointSet(int enemyLine, EnemyInput input, int routeID) override;

 protected:
  void created() override;
  void started() override;
  void frame() override { EBaseVictory(); }
  EnemyInput inputFor(const WaveChildDataClass& group) const override;

 private:
  void EBaseVictory();  ///< of the opponent, when all is over there
  Routine OpenEnemy();
  void showProgress() const;
  /// The wave goes on until its time is over, the field is clear, or the units there have little left to do.
  Routine waveTime(int length);
  /// Only then is there an end to declare.
  bool itsVicNoCheck = false;
};

}  // namespace game
