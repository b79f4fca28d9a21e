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

  // Others
  bool buff_weakHalo = false;       ///< weakens the enemies around it
  bool buff_taiziHealUp = false;    ///< heals better on some cells
  bool flyBuZhuo = false;           ///< holds flying enemies
  float buff_critToDamage_Per = 0;  ///< damage for each percentage point of critical chance
};

}  // namespace game
