// What a shot at a partner gives to it.
#include "battle/enemies/bullet_ai.h"
#include "battle/field/dashboard.h"
#include "battle/units/tank_ai.h"
#include "rules/shots.h"

namespace game {

// The parts below read tankAI without testing it, so nothing is given once the shooter is gone.
// hitUnit() calls this before healing or damage, so the gifts are in place when those follow.
void BulletAI::SetBuff(TankAI& unit) {
  if (!tankAI) return;
  TalentBuff_YuHu(unit);
  giveStrength(unit);
  giveProtection(unit);
  giveHabits(unit);
}

// The shield goes to the shooter, not to the unit that was hit, and a shot at itself earns none.
// Its size is a share of the shooter's own _allhp: 0.05 of 2000 gives 100, for 6 seconds.
void BulletAI::TalentBuff_YuHu(const TankAI& unit) {
  if (_talentBuff_YouHuSZ <= 0 || tankAI.get() == &unit) return;
  tankAI->Call_Buff_ShieldAll(_talentBuff_YouHuSZ * tankAI->_allhp, 6);
}

// A value of 0 means that the shot doesn't carry this gift. Tests with `!= 0` also let negative
// values through, while critical damage has to be above 0.
void BulletAI::giveStrength(TankAI& unit) {
  using Defence = TankAI::Defence;
  if (b_lianHuanPaoJiTrue) unit.Call_Skill_Atk5Count(buff_lianHuanAttenuate, 5);
  if (tauntTrue) unit.Call_Buff_ForceTaunt();
  // Defence has three independent gifts, for both kinds, physical and elemental. Each has its own
  // key, so one shot can give several without sharing a name.
  if (buff_defenUP_Per != 0) {
    unit.Call_Buff_UpDefen(buff_defenUP_Per, buff_defenUP_Duration, Defence::Both, "buff_defenUP");
  }
  if (buff_defenWLUP_Per != 0) {
    unit.Call_Buff_UpDefen(buff_defenWLUP_Per, buff_defenWLUP_Dron, Defence::Physical, "buff_defenWLUP");
  }
  if (buff_defenYSUP_Per != 0) {
    unit.Call_Buff_UpDefen(buff_defenYSUP_Per, buff_defenYSUP_Dron, Defence::Elemental, "buff_defenYSUP");
  }
  if (buff_critDmgUP_Per > 0)
    unit.Call_Buff_UpCritDmg(buff_critDmgUP_Per, buff_critDmgUP_Duration, "buff_critDmgUP");
  if (buff_damageUP_Per != 0)
    unit.Call_Buff_UpDamage(buff_damageUP_Per, buff_damageUP_Duration, "buff_UpDamage");
  if (buff_atkSpeedUP_Per != 0)
    unit.Call_Buff_UpAtkSpeed(buff_atkSpeedUP_Per, buff_atkSpeedUP_Duration, "atkSpeedUP");
  if (buff_critUP_Per != 0) unit.Call_Buff_UpCrit(buff_critUP_Per, buff_critUP_Duration, "buff_critUP");
  if (buff_rangeUP_Per != 0) unit.Call_Buff_UpRange(buff_rangeUP_Per, buff_rangeUP_Duration, "upNormal");
}

void BulletAI::giveProtection(TankAI& unit) {
  if (buff_Unrivaled) unit.Call_Buff_WuDi(buff_wudi_Duration);
  if (buff_dodgeUP_Per != 0) unit.Call_Buff_UpDodge(buff_dodgeUP_Per, buff_dodgeUP_Duration);
  if (buff_hpUP_Per != 0) unit.Call_Buff_UpHp(buff_hpUP_Per, buff_hpUP_Duration);
  // These three set a flag on the receiver without passing a duration. Nothing here clears them
  // when a shot lacks the gift, so a later shot doesn't take them back.
  if (taiziHealTrue) unit.buff_taiziHealUp = true;
  if (chuNuTrue) unit.buff_chuNuHalo = true;
  if (zhenFenTrue) unit.buff_zhenFenHalo = true;
  if (buff_shieldAll_Value > 0) unit.Call_Buff_ShieldAll(buff_shieldAll_Value, buff_shieldAll_Duration);
  if (buff_recover_Value > 0) {
    const float partners = partnerHealing(*this, *tankAI, tankAI->tankList.size(), !unit.PlaceInGround());
    // The amount depends on how healthy the receiver is and on its full hit points at this moment;
    // it is worked out once, when the gift arrives.
    unit.Call_Buff_UpHPRecover(recovery(*this, unit, unit.hpShare(), unit._allhp, partners),
                               buff_recover_Duration, "yiHeal");
  }
  if (buff_block_prob > 0) unit.Call_Buff_Block(buff_block_prob, buff_block_Duration, in_triggerID);
}

void BulletAI::giveHabits(TankAI& unit) {
  // One value above 0 is enough to call this, and the others are passed along even when they are
  // 0. The second group below follows the same rule.
  if (layerBuff_crit > 0 || layerBuff_critDmg > 0 || layerBuff_rate > 0) {
    unit.Call_LayerBuff_CritRate(layerBuff_rate, layerBuff_crit, layerBuff_critDmg,
                                 layerBuff_critRate_Duration);
  }
  if (layerBuff_dmg > 0 || layerBuff_skillDmg > 0 || layerBuff_hitRate > 0) {
    unit.Call_LayerBuff_SuckDmg(layerBuff_dmg, layerBuff_skillDmg, layerBuff_hitRate,
                                layerBuff_dmgSuck_Duration);
  }
  // The cast drops the fraction: 12.9 is passed as 12.
  if (backAttackHalo) unit.Call_Buff_BackAttack(int(buff_backAttack_Damage));
  // The flag and its duration are written straight into the unit and belong together. The same
  // holds for the anti and selfBoom pairs below, so a change to one half needs the other.
  if (reloadBullet) {
    unit.reloadBullet = true;
    unit.buff_reloadBullet_Duration = buff_reloadBullet_Duration;
  }
  if (cleanupTrue) unit.CleanDeBuff();
  if (bushMine) unit.Call_Buff_BushMine(bushMine_damagePer, bushMine_damage);
  // Here the amount decides whether the gift is given; the count is passed as it is.
  if (buff_CuntAddDamage > 0)
    unit.Call_Buff_UpCountDamage(buff_CuntAddDamage, buff_CuntAddCount, "Buff_CuntAddDmg");
  if (antiTrue) {
    unit.buff_antiHalo = true;
    unit.buff_antiTrue_Value = buff_antiTrue_Value;
  }
  if (weakTrue) {
    unit.Call_Buff_WeakHalo(weakTrue_Duration, buff_weak_Value, "Buff_WeakHalo");
    unit.buff_weak_Value = buff_weak_Value;
  }
  if (buff_selfBoom) {
    unit.selfBoomTrue = true;
    unit.buff_selfBoom_Value = buff_selfBoom_Value;
  }
  if (summon_XianZhe_Dron > 0) unit.Call_Summon_XianZhe(summon_XianZhe_Dron);
  if (makeRobotTrue) unit.Call_Sunmon_Robot(buff_robotDmg);
}

// Relies on hitUnit() having checked tankAI. The amount is fixed before debuffs are removed, so
// cleaning the unit doesn't change this heal.
void BulletAI::SetHealing(TankAI& unit) {
  const float partners = partnerHealing(*this, *tankAI, tankAI->tankList.size(), unit.PlaceInGround());
  const float heal = healing(*this, unit, unit.hpShare(), partners);
  // This goes to the shooter, while the cleaning below goes to the healed unit.
  if (readyKaiTangYJ) tankAI->Call_Buff_KaiTang();
  if (_devBuff_HealJHQ > 0) unit.CleanDeBuff();
  // Healing uses the same entry as damage; the `true` marks it as a heal.
  unit.SetDamage(heal, true, _hitRate, false);
  // Records the calculated heal without its fraction, 87.9 as 87, and doesn't look at how much of
  // it the unit could use.
  Dashboard::SaveStatData_Heal(tankAI, int(heal));
}

}  // namespace game
