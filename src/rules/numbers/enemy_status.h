// What was done to an enemy and still lasts.
#pragma once

#include <algorithm>
#include <optional>
#include <string>

#include "game.h"

namespace game {

/// A later one takes its place, and so does what stops the enemy.
struct Slow {
  float slowPersent = 1;  ///< share of the speed that it leaves at first
  float slowTime = 0;     ///< seconds
  float step = 0;         ///< seconds, of one that wears off
  float passed = 0;

  bool wearsOff() const { return step > 0; }
  /// An eighth of the first share comes back with each step, until almost nothing is missing.
  float leftNow() const {
    constexpr float kAlmostOver = 0.8f;
    float now = slowPersent;
    for (float time = step; wearsOff() && time <= passed && now < kAlmostOver; time += step)
      now += slowPersent / 8;
    return std::min(now, 1.f);
  }
};

/// The clocks count seconds; each total stands beside its clock. Each effect has values of its own, from
/// which speed and damage are worked out: so it ends without taking anything else with it.
struct EnemyStatus {
  OrderedMap<std::string, Ref<Object>> marks;  ///< what is seen of effects, by kind

  // Movement
  bool freezStart = false, stunStart = false;
  float _timerslow = 0, _slowtime = 0;
  float _slowLeft = 1;  ///< share of its speed that these leave
  std::optional<Slow> slowInForce;
  bool isStopped() const { return freezStart || stunStart; }
  bool slowStart() const { return isStopped() || slowInForce; }
  bool flyStart = false, flyMoveStart = false;  ///< in the air, falling
  float _timefly = 0;
  bool notMoveStart = false;  ///< held by a zone
  float _timerNotMove = 0, _notMove_Duration = 0;
  Quat saveQuaternion{1, 0, 0, 0};          ///< of the model, before it was stunned
  bool rearsUp = false, castStart = false;  ///< stands for a moment: before it rages, for a skill
  float _speedUp = 0;                       ///< share gained
  bool dashStart = false;                   ///< runs at the first unit

  // Shares of its damage, gained and lost
  float _upDamage = 0, _frenzyDamage = 0;
  float _downDamage = 0, _haloDownDamage = 0;
  float _haloDownDefen = 0;  ///< share of its defences that is lost

  // Damage over time, in layers
  bool burningStart = false, fushiStart = false, bleedStart = false;
  int _burningLayer = 0, _fushiLayer = 0, _bleedLayer = 0;
  float _burning_boomDmg = 0;  ///< damage at its end
  RoutineHandle cro_burning, cro_corrosion, cro_bleed;

  // Others
  bool silent = false;            ///< no skills
  bool lingGMarkStart = false;    ///< marked: some units hit it harder
  bool buffKuangHuaTrue = false;  ///< frenzy
  bool enraged = false;           ///< badly hurt, and stronger for it
  float _recoverTime = 0;
  std::string downFuShiKey, downBurningKey;  ///< of the effects that lower these resistances now

  // Released onto those around it when it dies
  float _kaiTYJDamage = 0, _paoziYJDamage = 0;
  float _paoziUpDamage = 0, _layerAddDamagePer = 0, _paoZiYJ_MaxPer = 1;  ///< how the second one grows
  float _freezLianHuanBaoDMG = 0, _freezLianHuanBaoFuShiPer = 0, _tankAllDamage = 0;  ///< of the frozen
};

}  // namespace game
