// When a unit's skills are due.
#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/hud/ui_hp_slider.h"
#include "battle/units/tank_ai.h"
#include "engine/base/random.h"
#include "rules/skills.h"

namespace game {

bool SkillCasts::CallSkillAndID() {
  TankAI& tank = unit();
  const std::vector<int>& byChance = tank.callSkillIDList;
  if (byChance.empty()) return false;
  // One slot is picked evenly, and only that one rolls. With three skills in the list, each gets
  // its chance at about a third of the attacks.
  const int triggerID = byChance[std::size_t(chance().whole(0, int(byChance.size())))];
  SkillSlot& skill = tank.slots[std::size_t(triggerID) - 1];
  if (!winsSkillRoll(tank, skill, chance().whole(0, 1000))) return false;
  SettingtriggerID(skill);
  return true;
}

void SkillCasts::CompareCount(SkillSlot& skill) {
  TankAI& tank = unit();
  if (skill.atkCMax == SkillSlot::kNotCounted || tank.IAmBackTank()) return;
  // With atkCMax 4, last is 3: the first three calls only count, and the fourth makes the skill
  // due. If another skill is already waiting, the count stays past the mark and this one comes due
  // at a later call.
  const int last = skill.atkCMax - 1;
  ZsSliderCount(skill.atkCout, last);
  if (skill.atkCout++ < last || tank.countIsMaxCallSkill) return;  // one after the other
  skill.atkCout = 0;
  SettingtriggerID(skill);
  tank.countIsMaxCallSkill = true;
}

void SkillCasts::CompareTime(SkillSlot& skill) {
  TankAI& tank = unit();
  if (skill.MaxTime <= 0 || tank.countIsMaxCallSkill || tank.IAmBackTank()) return;
  const float interval = skillInterval(tank, skill.MaxTime);
  // Time runs on while there is no target, so a charged skill fires as soon as one appears. It
  // stands still while another skill waits for the next attack. The interval is worked out anew
  // each frame, so a changed bonus acts on a charge already under way.
  skill.nowTime += gameClock().delta();
  const bool isHelp = helpsPartners(tank.GetTarget(tank.triggerIDOf(skill)));
  const bool hasSomebody = isHelp ? HaveEnemyOrIsBuff() : tank.B_HaveEnemyInMyRange();
  if (skill.nowTime >= interval && !tank.skillTime && hasSomebody) {
    SettingtriggerID(skill);
    ForcedCallSkill();
    skill.nowTime = 0;
  }
  ZsSliderTime(skill.nowTime, interval);
}

bool SkillCasts::HaveEnemyOrIsBuff() {
  const TankAI& tank = unit();
  // Pure casters and timed healers may help partners with no enemy near; other units need one in
  // range.
  return tank.onlyCasts() || tank.isTimedHealer() || tank.B_HaveEnemyInMyRange();
}

void SkillCasts::Check_HP_Eve5Per_Skill() {
  TankAI& tank = unit();
  if (tank.skillTime) return;
  const auto due = std::ranges::find_if(tank.slots, [&](const SkillSlot& skill) {
    return skill.data.triggerIs == TriggerIs::myHP_EveryDownPer && !skill.skill_Freeze &&
           MyEveryHpsTrue(tank, tank._hp, tank._allhp, skill.data._tiFloat);
  });
  if (due == tank.slots.end()) return;
  // The new mark for the next loss of hit points. It moves only when a skill fires, and one call
  // fires at most one, the first due in slot order.
  tank._lastTriSkillHP = tank._hp;
  fireNext(*due);
}

void SkillCasts::HealLastTriSkillHP(float heal) {
  TankAI& tank = unit();
  // Healing raises the mark too, so hit points won back can be lost again and count. With a mark
  // of 600 and a maximum of 1000, healing 200 gives 800 and healing 500 gives 1000.
  tank._lastTriSkillHP = std::min(tank._lastTriSkillHP + heal, tank._allhp);
}

void SkillCasts::Check_PartnerHPMin_Skill(float hpShare) {
  TankAI& tank = unit();
  if (tank.skillTime) return;
  const auto due = std::ranges::find_if(tank.slots, [&](const SkillSlot& skill) {
    return skill.data.triggerIs == TriggerIs::tablePartnerHPIsMin && !skill.skill_Freeze &&
           hpShare <= skill.data._tiFloat;
  });
  if (due != tank.slots.end()) fireNext(*due);
}

// ---- The charge bar

namespace {

// Below 1 because a counted bar never quite gets there: its lowest full share is 0.99, for a skill
// that needs a single attack.
constexpr float kFull = 0.985f;
const Color kCharged = Color::hex(0xF4FCFF);

/// A full one shines. Whoever has just got it tells that once.
void showCharge(TankAI& tank, Slider& bar, float share) {
  // The old share has to be read before set() replaces it; colour and effect change only when the
  // mark is crossed.
  const bool isFull = share >= kFull, wasFull = bar.share() >= kFull;
  bar.set(share);
  if (isFull == wasFull) return;
  bar.fillColor = isFull ? kCharged : kCharging;
  if (isFull) tank.CreatEffect("EF_ready_skill", 1.6f, tank.object());
}

}  // namespace

void SkillCasts::ZsSliderCount(int now, int most) {
  TankAI& tank = unit();
  if (tank.zsSliderTypeID != TankSkills::Attacks || tank.iAmSumon || !tank.hpSlider) return;
  // The attack just made is not yet in the count, hence the 1 added. For most 3, now 2 gives 2.99
  // / 4 = 0.7475 and now 3 gives 0.9975, which is full.
  showCharge(tank, *tank.zsSlider, (float(now + 1) - 0.01f) / float(most + 1));
}

void SkillCasts::ZsSliderTime(float now, float most) {
  TankAI& tank = unit();
  if (tank.zsSliderTypeID != TankSkills::Seconds || tank.iAmSumon || !tank.hpSlider) return;
  showCharge(tank, *tank.zsSlider, now / most);
}

}  // namespace game
