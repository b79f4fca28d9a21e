// What the player brings into a battle for all units.
#pragma once

#include <string>

#include "game.h"

namespace game {

struct BattleBonuses {
  /// Values of the geniuses by row, 0 for those not learnt; of the player and of an opposing base.
  inline static OrderedMap<int, float> geniusDic, geniusDic_Ebase;
  /// Added to attributes: "damage", "defen", "rateTimeP", "hpUP", "critDamageP", "crit". Fractions.
  inline static OrderedMap<std::string, float> dic_foreverAtt_Float;
};

}  // namespace game
