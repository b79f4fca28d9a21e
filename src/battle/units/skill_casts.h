// When a unit's skills are due, and how they fire.
#pragma once

#include "game.h"
#include "rules/numbers/skill_slots.h"

namespace game {

class TankAI;

/// The skills themselves are TankSkills. What they do is in passives.h.
struct SkillCasts {
  /// Fills the slots from hero and weapon. What is always on begins now.
  void AWGetSkillTriggerData();

  // Whether one is due. It then replaces the next attack, or fires at once
  bool CallSkillAndID();                         ///< by chance, at each attack; true: it fires now
  void CompareCount(SkillSlot& skill);           ///< a plain attack is over
  void CompareTime(SkillSlot& skill);            ///< every frame
  void Check_HP_1P_Skill();                      ///< it was hurt
  void Check_HP_Eve5Per_Skill();                 ///< the same
  void HealLastTriSkillHP(float heal);           ///< it was healed
  void Check_PartnerHPMin_Skill(float hpShare);  ///< a partner was hurt
  void ActiveInBattleSkill();                    ///< it was placed

  // The charge bar
  void ZsSliderCount(int now, int most);
  void ZsSliderTime(float now, float most);

  // Firing the one that is ready
  void ForcedCallSkill();  ///< at once, whatever the unit is doing
  void Play_SkillAudio();
  void Play_SkillName();
  void NoAnitTriggerSkill();

 private:
  TankAI& unit();
  void load(SkillSlot& skill, const SkillTriggerDataClassObject& table, int line);
  void loadOwn();
  /// A skill of a changed class; "=12" is a row of the heroes' usual ones.
  void GetDataSkillDataClass(std::string line, SkillSlot& skill);
  void loadWeapons();
  void startAlwaysOn();
  void SettingtriggerID(const SkillSlot& skill);  ///< it is the ready one
  void fireNext(SkillSlot& skill);                ///< instead of the next attack, then locked for a while
  bool HaveEnemyOrIsBuff();
  bool healsNobody();
  void CancelSkillFreeze(SkillSlot& skill);  ///< locks it for as long as its row says
  void FrezzBaZheWuShuang();                 ///< no further last stand for a while
  Routine CheckWUDI();
};

}  // namespace game
