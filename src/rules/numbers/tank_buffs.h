// Effects that run on a unit, and what they have added to it.
#pragma once

#include <vector>

namespace game {

struct TankBuffs {
  std::vector<int> deBuffList;  ///< 0: frozen or stunned

  // How many layers of each kind that adds up
  int _chuNuLayer = 0, _zhenFenLayer = 0, _shengLiLayer = 0, _lingNgLayer = 0, _fengKZSLayer = 0,
      _jiFZTLayer = 0, _huiMZTLayer = 0;
  bool buff_chuNuHalo = false, buff_zhenFenHalo = false;  ///< collects the first two kinds

  // Damage that grows while enemies are in range
  bool speedShotTrue = false;
  int buff_speedShot_Layer = 0, buff_speedShot_MinusLayer = 0;  ///< and what it loses without any
  float buff_speedShot_Per = 0, buff_speedShot_Time = 0;

  // By the number of enemies or partners in range, or of units on the field
  bool rangeEnemyUpDefenTrue = false;
  float buff_rangeEnmUpDefen = 0, _saveRaEnAddDefenWL = 0, _saveRaEnAddDefenYS = 0;
  bool b_skillUpNorDmg = false;
  float _buff_oneEupNorDmg = 0, _buff_allNormalDmg = 0;
  bool b_rangeRoleSkillUpCrit = false;
  float _buff_oneEskilUpCrit = 0, _buff_allskilUpCrit = 0;
  bool b_enemyCouUpSkillPer = false;
  float _buff_enemyCouUpSkillNeedCou = 0;
  bool b_youjunzXingTrue = false;
  float buff_youjunzXing_Per = 0, _saveRaEnUpRateYZZX = 0;
  bool rangeCountBuffOverJZDashi = false;
  float _saveRaEnUpRate = 0, _saveRaEnDownDmg = 0, _saveRaEnUpCrit = 0;

  // Bonds
  bool jobAwake = false;  ///< one holds
  bool groBuff_JSHJTrue = false, groBuff_KuangNuTrue = false, groBuff_GuWuTrue = false,
       groBuff_BiMingTrue = false;
  float groBuff_jianshangHJ_Value = 0, groBuff_GuWuFloat = 0, groBuff_BiMingTrue_Value = 0;
  float _jianshangHJTime = 0, _kuangNuTime = 0;  ///< seconds since they last acted

  // Others
  bool buff_weakHalo = false;     ///< weakens the enemies around it
  bool buff_taiziHealUp = false;  ///< heals better on some cells
  bool flyBuZhuo = false;         ///< holds flying enemies
  bool upSkPropCouTrue = false;   ///< skill chance grows until a skill fires
  float buff_upSkProp_Per = 0, buff_saveUpSkProp_Per = 0;
  float buff_critToDmgUp_Per = 0, buff_critToDamage_Per = 0, buff_critAtkOneDownPer = 0;
  int _critAtkOtherCount = 0;
  float _buff_DaiJiBH_durationPer = 0, _buff_DaiJiBH_defenPer = 0;
};

}  // namespace game
