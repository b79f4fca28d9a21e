// Chances that grow with every failure, so that luck stays away from nobody for long.
#pragma once

#include <string>

#include "engine/base/ordered_map.h"

namespace game {

/// Whether a chance (0 to 1) succeeds at a roll of 1 to 99. Failures add their whole percentage points to
/// `heap`, a success clears it. A chance below 0 takes points away.
bool addUpChance(int& heap, float chance, int roll);

/// The chances of a unit's effects, each under its own name. A failure raises the next attempt by the chance.
class EffectChances {
 public:
  enum class At { MoreThan, AtLeast };  ///< how the chance must compare with the random number

  /// `random` is from 0 to below 1.
  bool succeeds(const std::string& effect, float chance, float random, At at = At::MoreThan);

  float GetPerBaoDi(const std::string& effect) const;
  void SetPerBaoDi(const std::string& effect, float more) { grown_[effect] += more; }
  void ResetPerBaoDi(const std::string& effect) { grown_[effect] = 0; }

 private:
  eng::OrderedMap<std::string, float> grown_;
};

}  // namespace game
