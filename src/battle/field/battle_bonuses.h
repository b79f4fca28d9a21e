// What the player brings into a battle for all units.
#pragma once

#include <string>

#include "game.h"

namespace game {

struct TankDataClass;

struct BattleBonuses {
  /// Values of the geniuses by row, 0 for those not learnt; of the player and of an opposing base.
  inline static OrderedMap<int, float> geniusDic, geniusDic_Ebase;
  /// Added to attributes: "damage", "defen", "rateTimeP", "hpUP", "critDamageP", "crit", and what the
  /// handbook has. Fractions.
  inline static OrderedMap<std::string, float> dic_foreverAtt_Float;

  static OrderedMap<int, float> AWGetGeniusDic(bool b_Ebase);
  // Both add to dic_foreverAtt_Float, in this order
  static void GetUserSKillAttUp();
  static void GetHandBookAttUp();
  /// The commander's skills give nothing in a clash.
  static bool OFFUserSkill();

  /// What the season gives to some units is added to the values of their talents.
  static OrderedMap<int, float> GetSeasonTalent(const TankDataClass& hero, OrderedMap<int, float> values);
};

}  // namespace game
