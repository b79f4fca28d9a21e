// What was done to an enemy and still lasts.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// The clocks count seconds; each total stands beside its clock.
struct EnemyStatus {
  OrderedMap<std::string, Ref<Object>> marks;  ///< what is seen of effects, by kind

  // Movement
  bool slowStart = false, freezStart = false, stunStart = false;
  float _timerslow = 0, _slowtime = 0;
  bool flyStart = false, flyMoveStart = false;  ///< in the air, falling
  float _timefly = 0;
  bool notMoveStart = false;  ///< held by a zone
  float _timerNotMove = 0, _notMove_Duration = 0;
  Quat saveQuaternion{1, 0, 0, 0};  ///< of the model, before it was stunned

  // Damage over time, in layers
  bool burningStart = false, fushiStart = false, bleedStart = false;
  int _burningLayer = 0, _fushiLayer = 0, _bleedLayer = 0;
  float _burningBlast = 0;  ///< damage at its end
  RoutineHandle cro_burning, cro_corrosion, cro_bleed;

  // Others
  bool silent = false;            ///< no skills
  bool lingGMarkStart = false;    ///< marked: some units hit it harder
  bool buffKuangHuaTrue = false;  ///< frenzy
  float _recoverTime = 0;
  std::string downFuShiKey, downBurningKey;  ///< of the effects that lower these resistances now

  // Released onto those around it when it dies
  float _kaiTYJDamage = 0, _paoziYJDamage = 0;
  float _paoziUpDamage = 0, _layerAddDamagePer = 0, _paoZiYJ_MaxPer = 1;  ///< how the second one grows
  float _freezLianHuanBaoDMG = 0, _freezLianHuanBaoFuShiPer = 0, _tankAllDamage = 0;  ///< of the frozen
};

}  // namespace game
