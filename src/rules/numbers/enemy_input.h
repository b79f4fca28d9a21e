// What the creator of an enemy says about it.
#pragma once

#include <vector>

#include "game.h"

namespace game {

/// The points of a way, from the first to walk to.
using Route = std::vector<Vec3>;

/// Always given as a whole, so that nothing is left of an earlier life.
struct EnemyInput {
  int _level = 0;
  float _hpUp_frmWave = 0, _defenUp_frmWave = 0;  ///< fractions
  float _cutDamage = 0;                           ///< share taken off its damage and defence
  int _waveGold = 0;                              ///< further gold for its death
  enum class Mark { None, Killed, Bought } _nameMark = Mark::None;  ///< on its bar
  bool iAmEbase = false;                                            ///< it marches on the opposing base

  Route waypoints;
  int _index = 0;  ///< the point it walks to
};

}  // namespace game
