// How a unit's skills fire.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/hud/text_blood_manager.h"
#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "ui/audio_control.h"

namespace game {

namespace {

constexpr float kLastStandPause = 20;  ///< seconds from one last stand to the next

/// At once or for some seconds.
bool IsHealSkill(const SkillTriggerDataClass::Passive& effect) {
  constexpr int kHeals = 7, kRecovers = 40;
  const int kind = (*Tables::me->dataPassiveSkillM)[effect.line]._typeID;
  return kind == kHeals || kind == kRecovers;
}

}  // namespace

void SkillCasts::SettingtriggerID(const SkillSlot& skill) {
  unit().re_triggerID = unit().triggerIDOf(skill);
}

// Only marks the skill as the one to replace the next attack; nothing is shot here. A caller that
// can't wait for that attack has to call Fire() itself, as the last stand does.
void SkillCasts::fireNext(SkillSlot& skill) {
  SettingtriggerID(skill);
  unit().countIsMaxCallSkill = true;
  CancelSkillFreeze(skill);
}

void SkillCasts::CancelSkillFreeze(SkillSlot& skill) {
  if (skill.data.CD <= 0) return;
  skill.skill_Freeze = true;
  // The callback keeps a reference to the slot, so pass an element of the unit's own array, never
  // a local copy. With a CD of 0 or less there is no lock and the skill may come due again at the
  // next check.
  unit().later(skill.data.CD, [&skill] { skill.skill_Freeze = false; });
}

// The caller must have set re_triggerID first, because healsNobody() looks up the ready skill by
// it. The old timer is saved before it is overwritten.
void SkillCasts::ForcedCallSkill() {
  TankAI& tank = unit();
  if (tank.modelFreeze || tank.CheckListError()) return;
  tank._timerSave = tank._timer;
  tank._timer = -tank.NextAtkTime();  // also for who then finds that nobody needs him
  tank.attaking = true;
  if (!healsNobody()) tank.startSkill();
}

bool SkillCasts::healsNobody() {
  TankAI& tank = unit();
  const SkillSlot& ready = tank.slotOf(tank.re_triggerID);
  const bool looksAround = tank.myjob == Job::zhiYi && !tank.onlyCasts();
  // The search for a partner stands last, so it runs only for a ready healing skill of a unit that
  // has to look around.
  return looksAround && std::ranges::any_of(ready.data.passives, IsHealSkill) && !tank.LookAtPartnerTank();
}

void SkillCasts::NoAnitTriggerSkill() {
  TankAI& tank = unit();
  tank.TriggerSkill();
  tank.endSkill();  // the clip of an attack under way goes on
  tank.happened(Moment::SkillOver);
}

void SkillCasts::Play_SkillAudio() {
  if (AudioControl::me) AudioControl::me->GoAuodio(unit().skillTallkAudio);
}

void SkillCasts::Play_SkillName() {
  TankAI& tank = unit();
  const std::string& name = tank.slotOf(tank.re_triggerID).data.name;
  if (!name.empty() && !tank.onlyCasts()) tank.floatText(name, Color::hex(0xFFFFFF));
}

void SkillCasts::ActiveInBattleSkill() {
  TankAI& tank = unit();
  const int counted = tank.inBattleGoCountSkillID, timed = tank.inBattleGoTimeSkillID;
  // A counted skill wins over a timed one and waits for the next attack, while a timed one fires
  // here. Slot numbers start at 1, so 2 means slots[1], whose time then starts again from zero.
  if (counted > 0) {
    tank.re_triggerID = counted;
    tank.countIsMaxCallSkill = true;
    tank._timer = tank._ratetime;
  } else if (timed > 0 && timed <= TankSkills::kOwnSlots) {
    tank.re_triggerID = timed;
    ForcedCallSkill();
    tank.slots[std::size_t(timed) - 1].nowTime = 0;
  }
}

// ---- The last stand

void SkillCasts::Check_HP_1P_Skill() {
  TankAI& tank = unit();
  if (tank._hp > 1 || !tank.hpMinTrigr) return;
  tank.setInvulnerable(true);
  // Lifts the unit back up even from below zero: a hit that takes it from 40 to -25 leaves it at
  // 1. This and the invulnerability hold even if no slot has a skill to fire.
  tank._hp = 1;
  const auto end = tank.slots.begin() + TankSkills::kOwnSlots;
  const auto skill = std::find_if(tank.slots.begin(), end, [](const SkillSlot& slot) {
    return slot.data.triggerIs == TriggerIs::heroHp_1P && !slot.skill_Freeze;
  });
  if (skill != end) {
    fireNext(*skill);
    tank.Fire();
  }
  tank.start(CheckWUDI());
  FrezzBaZheWuShuang();
}

void SkillCasts::FrezzBaZheWuShuang() {
  TankAI& tank = unit();
  tank.hpMinTrigr = false;
  tank.later(kLastStandPause, [&tank] { tank.hpMinTrigr = true; });
}

Routine SkillCasts::CheckWUDI() {
  TankAI& tank = unit();
  co_await seconds(tank.NextAtkTime());
  // Read only after the first wait, so a duration set while the skill fires still counts. With an
  // attack time of 1 s and a duration of 5 s, the unit is invulnerable for 6.5 s.
  co_await seconds(tank._saveWudiDuration * 1.1f);
  tank.buffList.end("Buff_WuDi");
  tank.setInvulnerable(false);
}

}  // namespace game
