// What a unit's attack carries from the unit through the air to its hit.
#pragma once

#include "game.h"
#include "rules/numbers/shot_debuffs.h"
#include "rules/numbers/shot_gifts.h"

namespace game {

/// What a skill loads for a single shot. All of it ends with that shot.
struct OneShot : ShotDebuffs, ShotGifts {};

/// A projectile gets a copy of its unit's load: what a hit does was settled when the shot left. Fractions
/// unless told.
struct ShotLoad : OneShot {
  float _damageGo_normal = 0;                        ///< after the target's defence
  float _damageGo_zhenshi = 0;                       ///< before it; only some effects grow with it
  float _damageGo_dianCi = 0, _damageGo_reNeng = 0;  ///< electromagnetic, thermal
  float _hitRate = 0;                                ///< taken off the target's chance to dodge
  float _crit = 0, _upCritP = 0;                     ///< chance, and what raises it
  float _critDamageP = 0;                            ///< factor
  float buff_Bullet_SpeedUp = 0;

  // The skill behind the shot
  int re_pID1 = 0, re_pID2 = 0, re_pID3 = 0;  ///< its passive skills
  Ref<Object> re_debuffObject;                ///< effect left on who is hit
  float re_debuffLife = 0;

  // After the hit
  bool pingpongTrue = false;  ///< jumps on to further enemies
  float buff_pingpong_Duration = 0;
  float buff_pingpong_float = -0.3f;  ///< change of the damage with each jump
  bool huntHalo = false;              ///< the farther it flew, the harder it hits
  float buff_hunter_Per = 0;
  int buff_hunter_damage = 0;
  bool suckHalo = false;  ///< the unit lives on the damage
  float _suckPercen = 0, _suck_Duration = 0;
  int _suckInt = 0;
  float buff_critAdd_Damage = 0, buff_critAddTrigger_Per = 0;  ///< a second hit after a critical one

  // Debuffs that come with every shot once a skill loaded them, and what makes them stronger
  float debuff_lingGMark_Duration = 0;                        ///< marked: some hit it harder
  float debuff_syncope_Per = 0, debuff_syncope_duration = 0;  ///< stunned, the likelier the less it is hurt
  float buff_jituiStunTime = 0;                               ///< seconds that a knock-back stuns
  int _burning_maxLayer = 0;
  float _burning_boomDmg = 0;
  float _frezzLianHuanFuShiDmg = 0;  ///< frozen ones explode when they die, spreading corrosion
  float _buff_deBuffUp = 0;          ///< lengthens all of them

  // The same for gifts to friendly units
  float buff_critDmgUP_Per = 0, buff_critDmgUP_Duration = 0;
  float buff_defenWLUP_Per = 0, buff_defenWLUP_Dron = 0;
  float buff_defenYSUP_Per = 0, buff_defenYSUP_Dron = 0;
  int buff_CuntAddDamage = 0, buff_CuntAddCount = 0;  ///< further damage for so many attacks
  bool chuNuTrue = false, zhenFenTrue = false;        ///< collects layers of rage, of excitement

  // Gifts that the unit has itself, and can pass on
  float _upHeal = 0, _upHealDamage = 0;  ///< stronger heals; both add up
  bool partNumHealTrue = false;
  float buff_partNumHeal = 0;   ///< more healing for each partner in range
  float _buff_taiziHealUp = 0;  ///< more healing on some cells
  bool backAttackHalo = false;  ///< strikes back after a block
  float buff_backAttack_Damage = 0;
  float buff_antiTrue_Value = 0, buff_selfBoom_Value = 0, buff_weak_Value = 0;
  bool reloadBullet = false;  ///< shoots in bursts
  float buff_reloadBullet_Duration = 0;
  float buff_robotDmg = 0;

  // Talents (the numbers are rows of the talent table), devices and geniuses that act at the hit
  float _talentBuff_ShuangYZ = 0;    ///< 5: freezes who is slowed
  float _talentBuff_ChuanBoGL = 0;   ///< 10: corrodes who is moved
  float _talentBuff_PoJiaF1 = 0;     ///< 11: breaks armour
  float _talentBuff_LianDaiSf = 0;   ///< 14: lengthens slows
  float _talentBuff_ShenTouDJ = 0;   ///< 22: weakens elemental defence
  float _talentBuff_CiGu = 0;        ///< 27: hurts while stunned
  float _talentBuff_ReCheng = 0;     ///< 30: heals the badly hurt better
  float _talentBuff_JingZhunZJ = 0;  ///< 32: stuns
  float _talentBuff_XuRuo = 0;       ///< 33: slowed ones hit softer
  float _talentBuff_JiSui = 0;       ///< 45: shatters the frozen
  bool readyKaiTangYJ = false;       ///< 63: heals load the next shot with an explosion ...
  float _talentBuff_KaiTangYJ = 0;   ///< ... of this strength
  float _talentBuff_YouHuSZ = 0;     ///< 66: shields who helps others
  float _talentBuff_JinPao = 0;      ///< 69: weakens resistances
  float _devBuffToB_XiHun = 0;       ///< device 35: damage by the target's hit points
  float _devBuffToB_raoLuanZZ = 0;   ///< device 42: silences
  float _devBuff_MaiChongF1 = 0, _devBuff_MaiChongF2 = 0;  ///< device 44: explodes; chance and strength
  float _devBuff_HealJHQ = 0;                              ///< device 56: heals better and cleans
  float _devBuffToB_XueCao = 0;                            ///< genius 19: hits hurt for some seconds more
};

}  // namespace game
