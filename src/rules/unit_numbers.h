// All numbers that a unit of the player fights with. The unit itself derives from them, and the rules work on
// them. Fractions are 0 to 1, times seconds of game time, ranges world units.
#pragma once

#include "rules/chance.h"

namespace game {

/// What a unit is worth when it is built, and what raises it during the battle.
struct UnitAttributes {
  int _level = 0;
  float _hp = 0, _allhp = 0;
  float _lastTriSkillHP = 0;  ///< hit points when lost ones last set off a skill
  // WL is physical, YS elemental. The saved ones are what timed effects go back to.
  float _damageWL = 0, _damageYS = 0, _damageSaveWL = 0, _damageSaveYS = 0;
  float _defenWL = 0, _defenYS = 0, _defenSaveWL = 0, _defenSaveYS = 0;
  float _ratetime = 0;     ///< from one attack to the next, before _upRatetimeP
  float _upRatetimeP = 0;  ///< attack speed gained, as a fraction
  float _radiusSave = 0;   ///< range
  float _dodge = 0;        ///< chance
  float _block = 0;        ///< chance
  float _hitRate = 0;      ///< 1 is a plain attack; more of it takes from the target's chance to dodge
  float _crit = 0;         ///< chance
  float _critDamageP = 0;  ///< a critical hit's damage is multiplied by it
  float _penetWLP = 0, _penetYSP = 0;
  int _attackMeCount = 0, _attackMeCountSave = 0;  ///< enemies it holds at the same time
  int _popCost = 0;
  bool b_downCost = false;  ///< costs less population in this battle
};

/// Bonuses on skills, heals, and shots at enemies in a certain state. Fractions unless said otherwise.
struct UnitBonuses {
  float _upDamageP = 0, _upDamageWLP = 0, _upDamageYSP = 0;
  float _upDefenWLP = 0, _upDefenYSP = 0, _upDodgeP = 0, _upBlockP = 0;

  float _upTriSkillPer = 0;  ///< chance of skills that attacks trigger
  float _upSkillDmgP = 0;
  float _upSkillEFP = 0, _upSkillEFPJianHua = 0,
        _upSkillEFPXiaoLv = 0;           ///< taken off the intervals of skills
  float _upSkillZY = 0;                  ///< what skills give to others
  float _upHealDamage = 0, _upHeal = 0;  ///< heals it gives
  float _upHealMe = 0;                   ///< heals it gets, the more it misses
  float buff_healUp = 0;                 ///< heals it gets

  // Damage to enemies that burn, are slowed, corroded, bleeding, stunned, marked; nearly dead; or bosses
  float _upFireDeEnm = 0, _upslowDeEnm = 0, _upFuShiDeEnm = 0, _upBleedDeEnm = 0, _upStunDeEnm = 0;
  float _uplingGMarkDeEnmP = 0, _talentBuff_LieShaBN = 0, _bossKiler_Up = 0;
  int buff_stunAddDmg = 0;  ///< points, to slowed enemies
  // Points of damage to enemies that attack from afar, and to flying ones; each with its switch
  bool fashiKiler = false, flyKiler = false;
  int _fashiKlier_addDmg = 0, _flyKlier_addDmg = 0;
  bool flyBuZhuo = false;  ///< shots bring flying enemies down

  float _houfaDmgUpP = 0, _fuchouDmgUpP = 0;  ///< for the next shot only
  float _buff_sunsha_Per = 0, _userSkillDmgUp = 0;
  float _fuzuoyDmgAdd = 0;             ///< points
  bool buff_duxing = false;            ///< stands alone
  float _pojiaWLP = 0, _pojiaYSP = 0;  ///< defence of the enemy that it ignores

  // Burning, corrosion and bleeding it causes; and how much longer burning, corrosion and slowing last
  float _up_BurningDmg = 0, _up_FushiDmg = 0, _up_BleedDmg = 0;
  float _addBurnDra = 0, _addFuShiDra = 0, _addSlowDra = 0;

  // Electric and thermal damage: share of a shot turned into it, share added, bonus, penetration
  float _dianCi_Conver = 0, _dianCi_AddTo = 0, _dianCi_Up = 0, _dianCi_penetP = 0;
  float _reNeng_Conver = 0, _reNeng_AddTo = 0, _reNeng_Up = 0, _reNeng_penetP = 0;

  float _suckUP = 0;  ///< life it steals
};

/// What keeps a unit alive, beside its defence.
struct UnitProtection {
  bool wuDi = false;           ///< nothing hurts it
  float buff_hitWudi_Per = 0;  ///< chance to ignore a hit
  int _heapDodgeInt = 0;       ///< see addUpChance
  EffectChances chances;
  float use_shieldAll_Value = 0;  ///< points that the shield still takes
  float _offsetDefen = 0;         ///< share of all damage that is taken off, up to 0.8
  bool hpMinTrigr = false;        ///< the last stand is armed
};

/// Strengths of effects that talents, devices, geniuses and the hero's disposition give; 0 or false means
/// that the unit doesn't have the effect.
struct UnitEffects {
  float _talentBuff_AnShaF1 = 0, _talentBuff_BaoFali = 0, _talentBuff_BaoLieBenN = 0, _talentBuff_BaoZao = 0,
        _talentBuff_CaiJue = 0, _talentBuff_ChongNQ = 0, _talentBuff_ChuanBoGL = 0, _talentBuff_CiGu = 0,
        _talentBuff_DuanZanBF = 0, _talentBuff_ErCiShangH = 0, _talentBuff_FanSha = 0,
        _talentBuff_FenLifyPer = 0, _talentBuff_FuChou = 0, _talentBuff_FuZuoYong = 0, _talentBuff_HouFa = 0,
        _talentBuff_HuiMZT = 0, _talentBuff_HuiXuanZJ = 0, _talentBuff_JiFZT = 0, _talentBuff_JiSui = 0,
        _talentBuff_JianHua = 0, _talentBuff_JieZDaShi = 0, _talentBuff_JinJiBZ = 0, _talentBuff_JinPao = 0,
        _talentBuff_JingJiCK = 0, _talentBuff_JingZhunZJ = 0, _talentBuff_KeXueHGY = 0,
        _talentBuff_LengJSJ = 0, _talentBuff_LianDaiSf = 0, _talentBuff_LianDongLX = 0,
        _talentBuff_LqHuiJi = 0, _talentBuff_LqShenSu = 0, _talentBuff_NengLiangXQ = 0,
        _talentBuff_PoJiaF1 = 0, _talentBuff_ReCheng = 0, _talentBuff_ReadyKaiTangYJ = 0,
        _talentBuff_ShenTouDJ = 0, _talentBuff_ShuangYZ = 0, _talentBuff_TieGu = 0, _talentBuff_WZYiXin = 0,
        _talentBuff_WanQiangDK = 0, _talentBuff_XiXG = 0, _talentBuff_XianFa = 0, _talentBuff_XiongHML = 0,
        _talentBuff_XuRuo = 0, _talentBuff_XunJiLeiN = 0, _talentBuff_YiXueProp = 0, _talentBuff_YiYaHY = 0,
        _talentBuff_YicKuangRe = 0, _talentBuff_YicWuWei = 0, _talentBuff_YouHuSZ = 0,
        _talentBuff_ZhenDang = 0, _talentBuff_ZhiLing = 0, _talentBuff_ZhongJi = 0,
        _talentBuff_douZhuanXY = 0, _talentBuff_hpRecover = 0;

  float _devBuff_AtkThreePer = 0, _devBuff_BaochijdPer = 0, _devBuff_Daibu = 0, _devBuff_FenLieDPer = 0,
        _devBuff_HealJHQ = 0, _devBuff_JieJingBD = 0, _devBuff_KuangNu = 0, _devBuff_Leidian = 0,
        _devBuff_MaiChongF1 = 0, _devBuff_MaiChongF2 = 0, _devBuff_MinusCount = 0, _devBuff_MoDanF1 = 0,
        _devBuff_MoDanF2 = 0, _devBuff_SaoMiaoQ = 0, _devBuff_Vrobot = 0, _devBuff_WanQiangDK = 0,
        _devBuff_WenBuscPer = 0, _devBuff_YuanSDun = 0;
  float _devBuffToB_LoseEye = 0, _devBuffToB_XiHun = 0, _devBuffToB_XueCao = 0, _devBuffToB_raoLuanZZ = 0;
  float buff_robotDmg = 0, debuff_lingGMark_Duration = 0, groBuff_BiMingTrue_Value = 0;
  int _buff_enemyCouUpSkillNeedCou = 0;

  float _devBuff_HaoLingF1 = 0, _devBuff_HaoLingF2 = 0, _devBuff_LingDZZF1 = 0, _devBuff_LingDZZF2 = 0,
        _geniusBuff_chaoqianjj = 0, geniusBuff_danda = 0, buff_Bullet_SpeedUp = 0;

  float _disposBuff_JianRen = 0, _disposBuff_JinShen = 0;

  bool buff_antiHalo = false, chongNTrue = false, readyKaiTangYJ = false, saoMQTrue = false, tauntFly = false,
       b_enemyCouUpSkillPer = false, groBuff_KuangNuTrue = false, groBuff_BiMingTrue = false,
       danDaTrue = false;
};

struct UnitNumbers : UnitAttributes, UnitBonuses, UnitProtection, UnitEffects {};

}  // namespace game
