// When a unit's skills are due, and what they do.
#pragma once

#include "game.h"

namespace game {

/// None fires yet: a unit's slots stay empty. The slots themselves are TankSkills.
struct SkillCasts {
  /// Fills the slots from hero and weapon.
  void AWGetSkillTriggerData() {}

  // Whether one is due. It then replaces the next attack, or fires at once
  bool CallSkillAndID() { return false; }              ///< by chance, at each attack; true: it fires now
  void CompareCount(int /*slot*/, int /*needed*/) {}   ///< a plain attack is over
  void CompareTime(int /*slot*/, float /*needed*/) {}  ///< every frame
  void Check_HP_1P_Skill() {}                          ///< it was hurt
  void Check_HP_Eve5Per_Skill() {}                     ///< the same
  void HealLastTriSkillHP(float /*heal*/) {}           ///< it was healed
  void Check_PartnerHPMin_Skill(float /*share*/) {}    ///< a partner was hurt
  void ActiveInBattleSkill() {}                        ///< it was placed
  void ZsSliderCount(int /*now*/, int /*most*/) {}     ///< the charge bar

  // Firing the one that is ready
  void SettingtriggerID(int /*slot*/) {}
  void ForcedCallSkill() {}
  void Play_SkillAudio() {}
  void Play_SkillName() {}
  void NoAnitTriggerSkill() {}

  /// Loads what one effect of a skill gives into the next shot, or into the unit.
  void SwitchPassvie(int /*passive*/, float /*seconds*/) {}
};

}  // namespace game
