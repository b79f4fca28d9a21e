// The skills of a unit: six slots, and the one that fires next.
#pragma once

#include <algorithm>
#include <array>
#include <string>
#include <vector>

#include "data/records/skills.h"
#include "game.h"

namespace game {

/// Three slots of the hero's own and three of the weapon. An empty one holds row 0 of its table.
struct SkillSlot {
  int _triggerID = 0;          ///< row of its table; 0 for none
  SkillTriggerDataClass data;  ///< when it fires, at whom, and what it does
  Ref<Object> debuffObject, hitEffect, rdyEffect;

  int atkCout = 0, atkCMax = 99;   ///< attacks counted, and those needed; 99: not counted
  float nowTime = 0, MaxTime = 0;  ///< seconds passed, and those needed; 0: not timed
  float _idProb = 0;               ///< weight in the roll of an attack
  int _noSkill_BoaDi = 0;          ///< grows with each roll that failed
  bool skill_Freeze = false;       ///< can't fire again yet
};

struct TankSkills {
  static constexpr int kOwnSlots = 3;
  std::array<SkillSlot, 6> slots;
  /// Of the skill behind a shot; the last slot when none has that row.
  const SkillSlot& slotOf(int triggerID) const {
    const auto found = std::find_if(slots.begin(), slots.end() - 1,
                                    [&](const SkillSlot& slot) { return slot._triggerID == triggerID; });
    return *found;
  }

  // The skill that fires next
  int re_triggerID = 0;
  std::string re_skillName;
  bool re_noAni = false;  ///< without an animation
  std::array<float, 3> re_pID_duration{};
  bool countIsMaxCallSkill = false;  ///< it replaces the next shot

  std::vector<int> callSkillIDList;               ///< slots that attacks fire by chance
  float _addTriSkillPer = 0, _upTriSkillPer = 0;  ///< added to that chance, and multiplying it
  bool b_mustTriSkill = false;                    ///< the next roll succeeds
  // Shares taken off the intervals of timed skills; they add up
  float _upSkillEFP = 0, _upSkillEFPJianHua = 0, _upSkillEFPXiaoLv = 0;

  int zsSlider_tID = 0;                                       ///< skill that the charge bar shows; 0 for none
  int zsSliderTypeID = 0;                                     ///< what it counts: 1 seconds, 2 attacks
  int inBattleGoTimeSkillID = 0, inBattleGoCountSkillID = 0;  ///< slots that fire on entering the battle
  float _lastTriSkillHP = 0;  ///< hit points when a skill that waits for wounds last fired
  bool hpMinTrigr = false;    ///< a last stand is armed
};

}  // namespace game
