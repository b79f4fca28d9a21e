// The rhythm of a unit's attacks, and the shot under way.
#pragma once

#include <string>

#include "game.h"

namespace game {

/// A plain attack, also when a skill takes its place; what a skill does when it is loaded; a skill; what a
/// skill adds to plain attacks; something for the unit and its partners.
enum class ShotKind { Plain = 0, Always = 1, Skill = 2, Extra = 3, Partners = 4 };

struct TankAttack {
  float _ratetime = 0;         ///< seconds; GetRateTime() tells how long an attack takes ...
  float _upRatetimeP = 0;      ///< ... which is divided by 1 + this
  float _timer = 0;            ///< seconds since the last attack; -99 while reloading
  float _timerSave = 0;        ///< the same, while a skill runs
  float _timerCount = 0;       ///< seconds since the last help for partners
  bool attaking = false;       ///< an attack is being animated
  bool skillTime = false;      ///< a skill is
  std::string saveActionName;  ///< the animator's last trigger
  static constexpr const char *sSkill = "Skill1", *sAtk = "Atk", *sIdle = "Idle";  ///< some of these

  Ref<Object> bullet;                       ///< the weapon's projectile
  Ref<Object> bulletEmpty;                  ///< carries effects only
  int bullet_MoveID = 0, bullet_AtkID = 0;  ///< how it flies and hits
  float b_damageWL = 0, b_damageYS = 0;     ///< damage of the shot before all bonuses: physical, elemental
  int myUpDmgCount = 0;                     ///< attacks made
  int shootCount = 0;                       ///< attacks since the last reload
  Ref<Object> timerPannel;                  ///< pattern of the ring that fills while it reloads

  // What the projectile leaves where it ends
  bool haveRangeEffect = false;
  int rangeTypeID = 0;
  float debuff_areaDamage = 0;

  // The weapon's own flash; around the unit when the weapon has no place for it
  Ref<Object> weaReadyEffect, weaEFPoint;
};

}  // namespace game
