// What a shot at a friendly unit gives to it.
#pragma once

#include "game.h"

namespace game {

/// Fractions and seconds unless told; 0 or false switches a gift off.
struct ShotGifts {
  // Healing
  bool isHeal = false;                                      ///< the shot's damage heals instead
  float buff_recover_Value = 0, buff_recover_Duration = 0;  ///< hit points a second
  bool taiziHealTrue = false;                               ///< the unit heals better on some cells
  bool cleanupTrue = false;                                 ///< ends a freeze or stun

  // Attributes for a time
  float buff_damageUP_Per = 0, buff_damageUP_Duration = 0;
  float buff_atkSpeedUP_Per = 0, buff_atkSpeedUP_Duration = 0;
  float buff_rangeUP_Per = 0, buff_rangeUP_Duration = 0;
  float buff_critUP_Per = 0, buff_critUP_Duration = 0;
  float buff_defenUP_Per = 0, buff_defenUP_Duration = 0;
  float buff_dodgeUP_Per = 0, buff_dodgeUP_Duration = 0;
  float buff_hpUP_Per = 0, buff_hpUP_Duration = 0;

  // Attributes in layers that add up
  float layerBuff_rate = 0, layerBuff_crit = 0, layerBuff_critDmg = 0, layerBuff_critRate_Duration = 0;
  float layerBuff_dmg = 0, layerBuff_skillDmg = 0, layerBuff_hitRate = 0, layerBuff_dmgSuck_Duration = 0;

  // Protection
  float buff_shieldAll_Value = 0, buff_shieldAll_Duration = 0;  ///< in hit points
  float buff_block_prob = 0, buff_block_Duration = 0;
  bool buff_Unrivaled = false;  ///< nothing hurts it
  float buff_wudi_Duration = 0;

  // Habits
  bool antiTrue = false;       ///< hurts all in range when it is hit
  bool buff_selfBoom = false;  ///< explodes when it dies
  bool tauntTrue = false;
  bool weakTrue = false;  ///< weakens the enemies around it
  float weakTrue_Duration = 0;
  bool b_lianHuanPaoJiTrue = false;  ///< five attacks in a row, each weaker
  float buff_lianHuanAttenuate = 0;

  // Helpers
  float summon_XianZhe_Dron = 0;
  bool makeRobotTrue = false;
  bool bushMine = false;
  int bushMine_damage = 0;
  float bushMine_damagePer = 0;
};

}  // namespace game
