// What a shot does to an enemy besides its damage.
#pragma once

#include "game.h"

namespace game {

/// Fractions and seconds; 0 or false switches an effect off.
struct ShotDebuffs {
  // Movement
  float _slowPercent = 1;  ///< speed that is left: 1 no slow, 0 a stun, exactly 0.01 a freeze
  float _slowTime = 0;
  float debuff_obtuse_per = 0;    ///< speed that is left at first; wears off
  bool flyTrue = false;           ///< thrown into the air
  bool jituiTrue = false;         ///< knocked back
  bool debuff_chuansong = false;  ///< back to the start of its route

  // Damage over time. Each burns or corrodes in layers that add up, or in a single one.
  bool burningTrue_canLayer = false, burningTrue_noLayer = false;
  float _burningDamage = 0, _burningTime = 0;
  bool corrosionTrue_canLayer = false, corrosionTrue_noLayer = false;
  float debuff_corrosion_per = 0, debuff_corrosion_Duration = 0;

  // Weakening
  float _downEnemyWLPer = 0, _downDuration = 0;  ///< its damage
  float debuff_downDefenWL_Per = 0, debuff_downDefenWL_Duration = 0;
  float debuff_downDefenYS_Per = 0, debuff_downDefenYS_Duration = 0;
  float debuff_loseEye_Per = 0, debuff_loseEye_Dron = 0;  ///< its hit rate

  // Execution
  bool thunderTrue = false;     ///< by chance, the higher the fewer hit points are left
  bool thunderMaxTrue = false;  ///< for certain
  float _thunderFloat = 0;
  float _buff_sunsha_Per = 0, _buff_sunsha_deadLine = 0;  ///< at or below this share of hit points
  bool zheFenDamageTrue = false;                          ///< critical on those near death
  float buff_zhenFenAddCritDmgP = 0;

  // Explosion of who dies
  float buff_PaoZiYJ_Per = 0, buff_PaoZiYJ_oneDmgUp = 0, buff_PaoZiYJ_MaxPer = 0;
};

}  // namespace game
