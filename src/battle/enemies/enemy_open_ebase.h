// Sends enemies against the opposing base.
#pragma once

#include "game.h"

namespace game {

struct EnemyInput;

/// The twin of EnemyOpen in battles with two bases. It has no waves of its own yet: what comes are enemies
/// that were killed on the player's side, and bought monsters.
class EnemyOpenEBase final : public Behaviour {
 public:
  inline static Ref<EnemyOpenEBase> me;  ///< absent in battles with one base
  inline static int _enemyLife = 0;      ///< enemies alive on that side
  int _upDMG_My = 0;                     ///< clash: how much stronger bought monsters are

  /// Puts an enemy onto a way to the opposing base.
  void sendEnemy(int enemyLine, EnemyInput input, int routeID);

 protected:
  void created() override;
};

}  // namespace game
