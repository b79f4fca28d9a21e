// The skills of an enemy, sorted by when they act.
#pragma once

#include <array>

#include "game.h"

namespace game {

/// `TypeID` is a kind of enemy skill, `Float` its strength.
struct EnemySkills {
  std::array<int, 3> skills{};  ///< rows of the enemy skill table, 0 for none

  bool haveTriggerSkill = false;  ///< every so many seconds
  int _triggerTypeID = 0;
  float _triggerFloat = 0, _triggerTime = 0, _autoTime = 0;  ///< seconds needed, and passed

  bool deadSkill = false;  ///< at its death
  int _deadTypeID = 0, _deSkillInt = 0;
  float _deadSkillFloat = 0;

  bool haveMinHpSkill = false;  ///< once, below a share of its hit points
  int _minHpSkillTypeID = 0;
  float _minHpSkillFloat = 0, _minHpSkillTrigger = 0;

  bool haveHalo = false;  ///< on those around it
  float _timhalo = 0;     ///< seconds since the last pulse
  Ref<Object> saveHaloEffect, ef_myAlwaysBuffEffect;

  float dashTime = 0;  ///< seconds for which it stuns whom it storms at
};

}  // namespace game
