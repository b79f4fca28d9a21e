// How a unit bears hits.
#pragma once

#include <string>

#include "engine/base/value_in.h"
#include "game.h"

namespace game {

struct TankDefence {
  float _offsetDefen = 0;         ///< share of all damage that is ignored, at most 0.8
  float use_shieldAll_Value = 0;  ///< hit points that the shield still takes
  Ref<Object> shieldEffectSave;
  bool wuDi = false;  ///< nothing hurts it
  float _saveWudiDuration = 0;
  float buff_hitWudi_Per = 0;  ///< chance that a hit does nothing
  float buff_healUp = 0;       ///< healing received

  // Chance that piles up with every roll that failed
  int _heapDodgeInt = 0, _heapCritInt = 0;      ///< percentage points
  OrderedMap<std::string, float> dic_perBaoDi;  ///< by effect
  float GetPerBaoDi(const std::string& effect) const { return valueIn(dic_perBaoDi, effect); }
  void SetPerBaoDi(const std::string& effect, float more) { dic_perBaoDi[effect] += more; }
  void ResetPerBaoDi(const std::string& effect) { dic_perBaoDi[effect] = 0; }

  // Answers to being hit
  bool buff_antiHalo = false;       ///< hurts all in range ...
  bool buff_antiBlockHalo = false;  ///< ... or when it blocks
  bool freezBackAttack = false;     ///< struck back a moment ago
  float buff_reAtkUpCrit = 0, _buff_backAtkOneWeaUpDamage = 0;
  bool selfBoomTrue = false;  ///< explodes when it dies

  bool modelFreeze = false;  ///< frozen or stunned
  bool sneak = false;        ///< enemies don't see it
};

}  // namespace game
