// The skills of a unit: seven slots, and the one that fires next.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/records/skills.h"
#include "game.h"

namespace game {

/// Four slots of the hero's own, one of them for a class change, and three of the weapon. An empty one holds
/// row 0 of its table.
struct SkillSlot {
  int line = 0;                ///< row of its table; 0 for none
  SkillTriggerDataClass data;  ///< when it fires, at whom, and what it does
  Ref<Object> debuffObject, hitEffect, rdyEffect;

  static constexpr int kNotCounted = 99;
  int atkCout = 0, atkCMax = kNotCounted;  ///< attacks counted, and those needed
  float nowTime = 0, MaxTime = 0;          ///< seconds passed, and those needed; 0: not timed
  float _idProb = 0;                       ///< weight in the roll of an attack
  int _noSkill_BoaDi = 0;                  ///< grows with each roll that failed
  bool skill_Freeze = false;               ///< can't fire again yet
};

struct TankSkills {
  static constexpr int kOwnSlots = 4;
  std::array<SkillSlot, kOwnSlots + 3> slots;
  // A skill's triggerID is its slot, from 1; rows would not do, as the tables share their numbers.
  const SkillSlot& slotOf(int triggerID) const { return slots.at(std::size_t(triggerID) - 1); }
  int triggerIDOf(const SkillSlot& slot) const { return int(&slot - slots.data()) + 1; }

  int re_triggerID = 0;              ///< the skill that fires next
  bool countIsMaxCallSkill = false;  ///< it replaces the next shot

  std::vector<int> callSkillIDList;               ///< skills that attacks fire by chance
  float _addTriSkillPer = 0, _upTriSkillPer = 0;  ///< added to that chance, and multiplying it
  bool b_mustTriSkill = false;                    ///< the next roll succeeds
  // Shares taken off the intervals of timed skills; they add up
  float _upSkillEFP = 0, _upSkillEFPJianHua = 0, _upSkillEFPXiaoLv = 0;
  float intervalReduction() const { return _upSkillEFP + _upSkillEFPXiaoLv + _upSkillEFPJianHua; }

  int zsSlider_tID = 0;  ///< skill that the charge bar shows; 0 for none
  enum Charge { Nothing = 0, Seconds = 1, Attacks = 2 };
  Charge zsSliderTypeID = Nothing;                            ///< what fills that bar
  int inBattleGoTimeSkillID = 0, inBattleGoCountSkillID = 0;  ///< skills that fire on entering the battle
  float _lastTriSkillHP = 0;  ///< hit points when a skill that waits for wounds last fired
  bool hpMinTrigr = false;    ///< a last stand is armed
};

}  // namespace game
