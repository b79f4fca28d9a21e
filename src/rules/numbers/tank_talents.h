// Values of the talents, devices and geniuses that act on the unit itself.
#pragma once

#include <string>
#include <vector>

#include "game.h"

namespace game {

/// 0: the unit has none. The numbers are rows of the talent table, or kinds of device effects and rows of the
/// genius table where told.
struct TankTalents {
  float _talentBuff_YiXueProp = 0;       ///< 4: heals at attacks
  float _talentBuff_hpRecover = 0;       ///< 7: recovers while no enemy is near
  float _talentBuff_XianFa = 0;          ///< 9: damage to those nearly unhurt
  float _talentBuff_FenLifyPer = 0;      ///< 12: damage after a block
  float _talentBuff_JingJiCK = 0;        ///< 13: thorns
  float _talentBuff_HouFa = 0;           ///< 15: damage after being hit
  float _talentBuff_FuChou = 0;          ///< 16: damage for a lost summon
  float _talentBuff_CaiJue = 0;          ///< 19: critical chance for each enemy in range
  float _talentBuff_ErCiShangH = 0;      ///< 21: a second strike on groups
  float _talentBuff_BaoFali = 0;         ///< 23: critical chance when badly hurt
  float _talentBuff_DuanZanBF = 0;       ///< 24: skill damage when badly hurt
  float _talentBuff_JianHua = 0;         ///< 25: faster skills when badly hurt
  float _talentBuff_BaoZao = 0;          ///< 29: answers a dodge
  float _talentBuff_FuZuoYong = 0;       ///< 31: damage that grows with time
  float _talentBuff_LqHuiJi = 0;         ///< 35: strikes back after dodging
  float _talentBuff_FanSha = 0;          ///< 36: range after a block
  float _talentBuff_ChongNQ = 0;         ///< 38: charges up
  float _talentBuff_WanQiangDK = 0;      ///< 39: shield when badly hurt
  float _talentBuff_YiYaHY = 0;          ///< 40: avenges a lost summon
  float _talentBuff_ZhenDang = 0;        ///< 42: shock wave when hit
  float _talentBuff_ZhongJi = 0;         ///< 44: damage by chance
  float _talentBuff_JieZDaShi = 0;       ///< 46: attack speed for each enemy in range
  float _talentBuff_HuiXuanZJ = 0;       ///< 48: answers a dodge
  float _talentBuff_WZYiXin = 0;         ///< 50: critical damage for each partner in range
  float _talentBuff_LengJSJ = 0;         ///< 51: skill chance until a skill fires
  float _talentBuff_XiXG = 0;            ///< 52
  float _talentBuff_AnShaF1 = 0;         ///< 53: ambushes the badly hurt
  float _talentBuff_JiFZT = 0;           ///< 54: attack speed for kills
  float _talentBuff_HuiMZT = 0;          ///< 55: critical damage for kills
  float _talentBuff_KeXueHGY = 0;        ///< 56: stronger robots and mines
  float _talentBuff_douZhuanXY = 0;      ///< 60: faster skills become damage on the ground ...
  float _talentBuff_douZhuanXYGet = 0;   ///< ... this much now
  float _talentBuff_XiongHML = 0;        ///< 61: skill damage for each one hit
  float _talentBuff_XunJiLeiN = 0;       ///< 62: attack speed for each one hit
  float _talentBuff_ReadyKaiTangYJ = 0;  ///< 63: explosion after healing
  float _talentBuff_JinJiBZ = 0;         ///< 64: recovers after a dodge or block
  float _talentBuff_LianDongLX = 0;      ///< 65: groups bleed
  float _talentBuff_ZhiLing = 0;         ///< 70: partners attack the same enemy
  float _talentBuff_LieShaBN = 0;        ///< damage to those near death
  float _talentBuff_JiAng = 0;           ///< attack speed

  float _devBuff_WenBuscPer = 0;                     ///< device 26: damage while unhurt
  float _talentBuff_YicWuWei = 0;                    ///< device 27: defence when healed
  float _talentBuff_YicKuangRe = 0;                  ///< device 28: damage when healed
  float _devBuff_Daibu = 0;                          ///< device 29: seconds that flying ones are held
  float _talentBuff_LqShenSu = 0;                    ///< device 30: attack speed after a dodge
  float _talentBuff_TieGu = 0;                       ///< device 31
  float _talentBuff_NengLiangXQ = 0;                 ///< device 32: heals with a skill
  float _devBuff_JieJingBD = 0;                      ///< device 33: better blocks
  float _devBuff_Leidian = 0;                        ///< device 34: attacks again by chance
  float _devBuff_MoDanF1 = 0, _devBuff_MoDanF2 = 0;  ///< device 36: chance and critical bonus
  float _devBuff_WanQiangDK = 0;                     ///< device 37
  float _devBuff_MinusCount = 0;                     ///< device 38: fewer attacks to a skill
  float _devBuffToB_LoseEye = 0;                     ///< device 43: blinds when healed, in seconds
  float _devBuff_SaoMiaoQ = 0;                       ///< device 46: scans
  float _devBuff_KuangNu = 0;                        ///< device 52: seconds between two furies
  float _devBuff_Vrobot = 0;                         ///< device 53: robots with timed skills
  float _devBuff_YuanSDun = 0;       ///< device 57: below this share of hit points nothing stops it
  float _devBuff_FenLieDPer = 0;     ///< device 58: a second target by chance
  float _devBuff_AtkThreePer = 0;    ///< device 59: three more shots after a skill
  float _devBuff_BaochijdPer = 0;    ///< device 60: defence when hurt
  float _geniusBuff_chaoqianjj = 0;  ///< genius 16: damage to those hardly hurt
  float _devBuff_HaoLingF1 = 0, _devBuff_HaoLingF2 = 0;    ///< genius 39: hit points for damage
  float geniusBuff_danda = 0;                              ///< genius 59: damage to a lone enemy
  float _devBuff_LingDZZF1 = 0, _devBuff_LingDZZF2 = 0;    ///< genius 60: chance and damage of a further shot
  float _disposBuff_JianRen = 0, _disposBuff_JinShen = 0;  ///< by the hero's disposition

  // Those that are there at all, or run now
  bool danDaTrue = false, saoMQTrue = false, chongNTrue = false, haoLingTrue = false;

  // What runs now has added; taken back at its end
  float _critSave_BaoLieBN = 0, _upTriSave_LJshouji = 0, _baoFaLiP = 0, _jianRenFloat = 0;
  float _houfaDmgUpP = 0, _fuchouDmgUpP = 0;  ///< for the next shot only
  float _fuzuoyDmgAdd = 0;                    ///< points of damage
  bool b_danDa = false;
  float _danDaDmgWLAdd = 0, _danDaDmgYSAdd = 0;
  bool b_lockWanQiang = false;
  float _fuzuoyTime = 0, _saoMTime = 0, _chongNTime = 0;  ///< seconds since they last acted

  std::vector<std::string> TextAniOneceList;  ///< texts that are shown once in a battle
};

}  // namespace game
