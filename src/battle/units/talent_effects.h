// What talents, devices, geniuses and the hero's disposition do in a battle, by the moment at which they act.
#pragma once

#include <vector>

#include "battle/fighter.h"

namespace game {

class EnemyAI;

/// Each does nothing for a unit that lacks it. None acts yet: a unit calls them where they belong. Their
/// values stand in TankTalents.
struct TalentEffects {
  using Targets = std::vector<Ref<Fighter>>;

  // A plain attack begins, in this order
  void TalentBuffAtk_YiXue() {}
  void TalentBuffAtk_BLBenNeng(bool /*up*/) {}  ///< down after a critical hit
  void TalentBuffAtk_LJShouji(bool /*up*/) {}   ///< down when a skill begins
  void TalentBuffSkill_ShenSX() {}
  void DevBuffAtk_MoDan() {}
  void DevBuffAtk_LingDZZ() {}
  void DevBuffAtk_WenBuAndJiDong() {}

  // A skill that was due by chance begins
  void TalentBuffSkill_NengLiangXQ() {}
  // A shot left: that of a timed skill, a plain one
  void TalentBuff_ZhiLing() {}
  void DevBuffAtk_LeiDian() {}
  // A skill is over
  void DevBuff_AtkThree() {}

  // The targets of a shot are known; also called by projectiles that hit many
  void Call_TalentBuff_ShootCount(int /*triggerID*/, int /*hitCount*/) {}
  void Call_TalentBuff_ErCiShangH(const Targets&, float /*damage*/) {}
  void Call_TalentBuff_LianDongBleed(const Targets&, float /*damage*/) {}

  // It was hurt, in this order
  void TalentBuff_BaoFaLi() {}
  void TalentBuff_DuanZanBF() {}
  void TalentBuff_JianHua() {}
  void TalentBuff_HouFaZhiRen() {}
  void TalentBuff_WanQiangDK() {}
  void TalentBuff_ZhenDang() {}
  void DisposBuff_JianRen() {}

  // It was healed
  void TalentBuffAtk_YicWuWei() {}
  void DevBuffAtk_LoseEye() {}
  void TalentBuffAtk_YicKuangRe(float /*heal*/) {}

  // It dodged or blocked
  void TalentBuffAtk_LingQiaoHuiJi() {}
  void TalentBuffAtk_JinJiBZ() {}
  void TalentBuffAtk_LingQiaoSS() {}
  void TalentBuff_FenLify() {}
  void TalentBuffAtk_FanSha() {}
  void TalentBuffAtk_TieGu() {}

  // Every frame
  void DevBuffUp_SaoMiaoQ() {}
  void TalentBuffUp_ChongNQ() {}
  void TalentBuff_FuZuoYongUpd() {}

  // Others came into its range or left it
  void TalentBuffAtk_JieZDaShi(int /*enemies*/) {}
  void TalentBuffSkill_CaiJue(int /*enemies*/) {}
  void TalentBuffSkill_WZYiXin(int /*partners*/) {}
  void GeniusBuff_DanDa(bool /*alone*/) {}
  void DevBuff_HaoLing() {}

  // It killed an enemy; an enemy dodged its shot
  void TalentBuffSkill_JiFZT() {}
  void TalentBuffSkill_HuiMZT() {}
  void TalentBuffSkill_BaoZao() {}
  void TalentBuffSkill_HuiXuanZJ() {}

  // A unit, robot or mine that it made is gone
  void TalentBuffSkill_YiYaHuanYa() {}
  void TalentBuffSkill_FuChou() {}
};

}  // namespace game
