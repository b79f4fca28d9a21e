// The effects that a unit owns: what its skills, talents, devices and other sources let it do.
#pragma once

#include <algorithm>
#include <list>

namespace game {

/// Where an effect comes from: skills and devices by their kind, the others by the row of their table.
struct EffectID {
  enum Source { Skill, Talent, Device, Genius, Bond, Disposition } source;
  int number;
  friend bool operator==(const EffectID&, const EffectID&) = default;
};
constexpr EffectID skill(int typeID) {
  return {EffectID::Skill, typeID};
}
constexpr EffectID talent(int row) {
  return {EffectID::Talent, row};
}
constexpr EffectID device(int kind) {
  return {EffectID::Device, kind};
}
constexpr EffectID genius(int row) {
  return {EffectID::Genius, row};
}
constexpr EffectID bond(int kind) {
  return {EffectID::Bond, kind};
}
constexpr EffectID disposition(int number) {
  return {EffectID::Disposition, number};
}

// Those that act at the moments of a battle, by name: talents, devices, geniuses, bonds, skills, dispositions
inline constexpr EffectID _talentBuff_YiXueProp = talent(4), _talentBuff_FenLifyPer = talent(12),
                          _talentBuff_JingJiCK = talent(13), _talentBuff_HouFa = talent(15),
                          _talentBuff_FuChou = talent(16), _talentBuff_CaiJue = talent(19),
                          _talentBuff_ErCiShangH = talent(21), _talentBuff_BaoFali = talent(23),
                          _talentBuff_DuanZanBF = talent(24), _talentBuff_JianHua = talent(25),
                          _talentBuff_BaoZao = talent(29), _talentBuff_FuZuoYong = talent(31),
                          _talentBuff_LqHuiJi = talent(35), _talentBuff_FanSha = talent(36),
                          _talentBuff_ChongNQ = talent(38), _talentBuff_WanQiangDK = talent(39),
                          _talentBuff_YiYaHY = talent(40), _talentBuff_BaoLieBenN = talent(41),
                          _talentBuff_ZhenDang = talent(42), _talentBuff_ZhongJi = talent(44),
                          _talentBuff_JieZDaShi = talent(46), _talentBuff_HuiXuanZJ = talent(48),
                          _talentBuff_WZYiXin = talent(50), _talentBuff_LengJSJ = talent(51),
                          _talentBuff_XiXG = talent(52), _talentBuff_JiFZT = talent(54),
                          _talentBuff_HuiMZT = talent(55), _talentBuff_douZhuanXY = talent(60),
                          _talentBuff_XiongHML = talent(61), _talentBuff_XunJiLeiN = talent(62),
                          _talentBuff_JinJiBZ = talent(64), _talentBuff_LianDongLX = talent(65),
                          _talentBuff_ZhiLing = talent(70);
inline constexpr EffectID _devBuff_WenBuscPer = device(26), _talentBuff_YicWuWei = device(27),
                          _talentBuff_YicKuangRe = device(28), _talentBuff_LqShenSu = device(30),
                          _talentBuff_TieGu = device(31), _talentBuff_NengLiangXQ = device(32),
                          _devBuff_Leidian = device(34), _devBuff_MoDanF1 = device(36),
                          _devBuffToB_LoseEye = device(43), _devBuff_SaoMiaoQ = device(46),
                          _devBuff_KuangNu = device(52), groBuff_BiMingTrue_Value = device(54),
                          _devBuff_YuanSDun = device(57), _devBuff_FenLieDPer = device(58),
                          _devBuff_AtkThreePer = device(59), _devBuff_BaochijdPer = device(60);
inline constexpr EffectID _devBuff_HaoLingF2 = genius(39), geniusBuff_danda = genius(59),
                          _devBuff_LingDZZF1 = genius(60);
inline constexpr EffectID groBuff_JSHJTrue = bond(9), groBuff_KuangNuTrue = bond(10),
                          groBuff_GuWuTrue = bond(11), groBuff_BiMingTrue = bond(12);
inline constexpr EffectID speedShotTrue = skill(27), rangeEnemyUpDefenTrue = skill(48),
                          upSkPropCouTrue = skill(72), dodDmgTrue = skill(75),
                          buff_critToDmgUp_Per = skill(76), buff_hitHpRateUp_Per = skill(77),
                          b_rangeRoleSkillUpCrit = skill(90), b_skillUpNorDmg = skill(91),
                          b_youjunzXingTrue = skill(101), critAtkOterOne = skill(106),
                          _buff_DaiJiBH_durationPer = skill(108), b_enemyCouUpSkillPer = skill(109);
inline constexpr EffectID _disposBuff_JianRen = disposition(1), _disposBuff_JinShen = disposition(2);

struct UnitEffect {
  EffectID id;
  float value = 0, value2 = 0;  ///< how strong it is, and what else it was given
  float state = 0, state2 = 0;  ///< what it remembers: a time, a chance that grew, what it has added
};

/// A value of 0 is none. References to them stay valid as long as the unit lives.
class OwnEffects {
 public:
  /// One that is there already gets the new values, and keeps its state.
  UnitEffect& gain(EffectID id, float value, float value2 = 0) {
    auto own = std::ranges::find(all_, id, &UnitEffect::id);
    if (own == all_.end()) own = all_.insert(own, UnitEffect{id});
    own->value = value;
    own->value2 = value2;
    return *own;
  }
  /// Absent when it hasn't got it.
  UnitEffect* find(EffectID id) {
    const auto own = std::ranges::find(all_, id, &UnitEffect::id);
    return own == all_.end() || own->value == 0 ? nullptr : &*own;
  }
  bool has(EffectID id) const { return valueOf(id) != 0; }
  /// 0 when it hasn't got it.
  float valueOf(EffectID id) const {
    const auto own = std::ranges::find(all_, id, &UnitEffect::id);
    return own == all_.end() ? 0 : own->value;
  }

 private:
  std::list<UnitEffect> all_;
};

}  // namespace game
