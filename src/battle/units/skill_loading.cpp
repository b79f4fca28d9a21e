// Which skills a unit has.
#include <algorithm>

#include "battle/field/game_manager.h"
#include "battle/units/tank_ai.h"
#include "data/state/roster_state.h"
#include "data/tables.h"
#include "engine/base/log.h"
#include "rules/skills.h"
#include "ui/lookups.h"

namespace game {

namespace {

Ref<Object> effectNamed(const std::string& name) {
  // Both an empty name and "0" stand for no effect and give an empty Ref without a lookup.
  return name.empty() || name == "0" ? Ref<Object>() : Lookups::GetBattleEffectPrefab(name);
}

/// The skills of a hero who changed class; empty for all others.
std::vector<std::string> skillsOfClassChange(const TankAI& unit) {
  const std::string change = unit.TansferLv();
  if (change.empty()) return {};
  std::vector<std::string> skills = RosterState::me->GetTansferList(unit.chKey, change);
  // Not fatal: the empty list makes loadOwn() fall back on the rows that came with the unit.
  if (skills.empty()) log::error("该角色转职过，但该角色对应转职表格中无数据");
  return skills;
}

// Turns a slot's trigger into the state that the later checks read. Triggers not handled here,
// such as those on lost hit points, are found by searching the slots when the event happens.
void watchTrigger(TankAI& tank, SkillSlot& skill) {
  const SkillTriggerDataClass& data = skill.data;
  if (data.triggerIs == TriggerIs::attacking) {
    skill._idProb = data._tiFloat;
    // This appends, so loading twice without clearing the list would enter the slot twice and
    // double its share of the picks.
    tank.callSkillIDList.push_back(tank.triggerIDOf(skill));
  } else if (data.triggerIs == TriggerIs::atkEvery) {
    // Worked out once, at loading, so _devBuff_MinusCount must have its value before that.
    skill.atkCMax = GetMaxAtkCount(data._tiFloat, tank._devBuff_MinusCount);
  } else if (data.triggerIs == TriggerIs::timeEvery) {
    skill.MaxTime = data._tiFloat;
  } else if (data.triggerIs == TriggerIs::heroHp_1P) {
    tank.hpMinTrigr = true;
  }
}

/// The unit has one bar, for the first skill that wants it.
void SetZsSliderType(TankAI& tank, const SkillSlot& skill) {
  // A skill that wants the bar takes it even if it neither counts nor is timed; the type is then
  // Nothing and later slots get no bar.
  if (!skill.data.needSlider || tank.zsSlider_tID != 0) return;
  tank.zsSlider_tID = tank.triggerIDOf(skill);
  tank.zsSliderTypeID = skill.atkCMax != SkillSlot::kNotCounted ? TankSkills::Attacks
                        : skill.MaxTime > 0                     ? TankSkills::Seconds
                                                                : TankSkills::Nothing;
}

/// The first skill that fires at once when the unit enters the battle.
void findReadyAtOnce(TankAI& tank) {
  // Only this first slot is considered. If it is neither counted nor timed, both IDs stay as they
  // were and no later slot is tried.
  const auto first =
      std::ranges::find_if(tank.slots, [](const auto& skill) { return skill.data.InBattleGo; });
  if (first == tank.slots.end()) return;
  if (first->atkCMax != SkillSlot::kNotCounted) {
    tank.inBattleGoCountSkillID = tank.triggerIDOf(*first);
  } else if (first->MaxTime > 0) {
    tank.inBattleGoTimeSkillID = tank.triggerIDOf(*first);
  }
}

void watchPartners(TankAI& tank) {
  const auto helpsPartners = [](const SkillSlot& skill) {
    return skill.data.triggerIs == TriggerIs::tablePartnerHPIsMin;
  };
  if (std::ranges::none_of(tank.slots, helpsPartners)) return;
  GameManager& battle = *GameManager::gameManager;
  // Entered once per unit, however many of its slots wait for a partner's wounds.
  battle.list_TankHaveCheckPartHp.push_back(tank);
  battle.b_havePartnerHpCheckSkill = true;
}

}  // namespace

TankAI& SkillCasts::unit() {
  // Valid only because a SkillCasts exists as a base of a TankAI; one created on its own must not
  // call this.
  return static_cast<TankAI&>(*this);
}

void SkillCasts::AWGetSkillTriggerData() {
  loadOwn();
  loadWeapons();
  TankAI& tank = unit();
  // All six slots must be loaded before this loop. Within it, watchTrigger() comes first, since
  // the bar's type depends on the atkCMax and MaxTime that it sets.
  for (SkillSlot& skill : tank.slots) {
    watchTrigger(tank, skill);
    SetZsSliderType(tank, skill);
  }
  findReadyAtOnce(tank);
  watchPartners(tank);
  startAlwaysOn();
}

void SkillCasts::load(SkillSlot& skill, const SkillTriggerDataClassObject& table, int line) {
  skill.line = line;
  skill.data = table[line];
  skill.debuffObject = effectNamed(skill.data.debuffEffect);
  skill.hitEffect = effectNamed(skill.data.hitEffect);
  skill.rdyEffect = effectNamed(skill.data.readyEffect);
}

void SkillCasts::loadOwn() {
  TankAI& tank = unit();
  std::vector<std::string> skills = skillsOfClassChange(tank);
  if (skills.empty()) {
    for (const int line : tank.receivedTankData.triggers) skills.push_back('=' + std::to_string(line));
  }
  // Makes it exactly three: a unit with only row 12 gets "=12", "=0", "=0". A longer list is cut,
  // as a fourth entry would land in the first weapon slot.
  skills.resize(TankSkills::kOwnSlots, "=0");
  for (std::size_t i = 0; i < skills.size(); ++i) GetDataSkillDataClass(skills[i], tank.slots[i]);
}

void SkillCasts::GetDataSkillDataClass(std::string line, SkillSlot& skill) {
  const Tables& save = *Tables::me;
  // Spaces go first, so that "= 12" is still seen as a usual row and read as 12. Without the sign,
  // "12" is row 12 of the class change table. Text that doesn't begin with a number makes
  // std::stoi throw.
  std::erase(line, ' ');
  const bool isUsual = line.starts_with('=');
  load(skill, isUsual ? *save.dataSkillTriggerM : *save.dataSkillTriggerTansfer,
       std::stoi(line.substr(isUsual ? 1 : 0)));
}

void SkillCasts::loadWeapons() {
  TankAI& tank = unit();
  for (auto skill = tank.slots.begin() + TankSkills::kOwnSlots; skill != tank.slots.end(); ++skill) {
    // The slot itself says which row to load, so the weapon's row numbers must be in the slots
    // before loading begins.
    load(*skill, *Tables::me->dataSkillTriggerWeaponM, skill->line);
  }
}

void SkillCasts::startAlwaysOn() {
  TankAI& tank = unit();
  for (const SkillSlot& skill : tank.slots) {
    // Row 0 fills the empty slots and must not be shot, whatever its trigger says.
    if (skill.data.triggerIs == TriggerIs::always && skill.line > 0) tank.shootSlot(skill, ShotKind::Always);
  }
}

}  // namespace game
