// The skills of an enemy, sorted by when they act.
#pragma once

#include <array>

#include "game.h"

namespace game {

/// What the `_typeID` of an enemy skill's row stands for.
enum class EnemySkill {
  None,
  HasteHalo,  ///< others around it run faster
  MendHalo,   ///< others around it heal
  HurtHalo,   ///< hurts units around it
  Freeze,     ///< freezes a unit anywhere
  StunHalo,   ///< now and then stuns units around it
  Dash,       ///< storms at the first unit that it meets
  Frenzy,     ///< grows for as long as it lives
  Rally,      ///< others around it hit harder
  Sprint,     ///< hurt, it runs faster
  Enrage,     ///< hurt, it grows stronger
  Fury,       ///< hurt, it attacks faster
  Spawn,      ///< others come out of it when it dies
  Reinforce,  ///< calls boarders
  Detonate,   ///< explodes at a unit, or when it dies
  Split,      ///< others come out of it now and then
};

/// `TypeID` is a kind of enemy skill, `Float` its strength. One of each sort: a later one takes its place.
struct EnemySkills {
  std::array<int, 3> skills{};  ///< rows of the enemy skill table, 0 for none

  bool haveTriggerSkill = false;  ///< every so many seconds
  EnemySkill _triggerTypeID = EnemySkill::None;
  float _triggerFloat = 0, _triggerTime = 0, _autoTime = 0;  ///< seconds needed, and passed

  bool deadSkill = false;  ///< at its death
  EnemySkill _deadTypeID = EnemySkill::None;
  int _deSkillInt = 0;
  float _deadSkillFloat = 0;

  bool haveMinHpSkill = false;  ///< once, below a share of its hit points
  EnemySkill _minHpSkillTypeID = EnemySkill::None;
  float _minHpSkillFloat = 0, _minHpSkillTrigger = 0;

  bool haveHalo = false;  ///< on those around it
  float _timhalo = 0;     ///< seconds since the last pulse
  Ref<Object> saveHaloEffect;

  float dashTime = 0;  ///< seconds for which it stuns whom it storms at
};

}  // namespace game
