// The numbers in a skill's description, as they are for one unit.
#include <algorithm>

#include "battle/units/tank_ai.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "rules/skills.h"
#include "ui/lg.h"
#include "ui/ui_manager.h"

namespace game {

namespace {

constexpr int kIntervalTalent = 28;

std::string rounded(float value) {
  return LG::Number(KeyStrings::FloatFixLast(value, 1));
}
std::string percent(float share) {
  return rounded(share * 100) + "%";
}

/// The share that is taken off the intervals of a unit's skills.
float intervalReduction(const OrderedMap<int, float>* talents, const Ref<TankAI>& unit) {
  if (talents) {
    const float* const value = talents->find(kIntervalTalent);
    return value ? *value : 0;
  }
  return unit ? unit->intervalReduction() : 0;
}

}  // namespace

std::string UIManager::GetFixedSkillDes(const std::string& description, const SkillTriggerDataClass& trigger,
                                        int level, const OrderedMap<int, float>* talents, float upDamage,
                                        float upEffect, const Ref<TankAI>& unit, float lobbyTriggerBonus) {
  std::string text = description;
  if (trigger.triggerIs == TriggerIs::timeEvery) {
    text = ReplaceF3(text, rounded(skillInterval(intervalReduction(talents, unit), trigger._tiFloat)));
  } else if (trigger.triggerIs == TriggerIs::attacking) {
    const float bonus = talents ? lobbyTriggerBonus : unit ? unit->_upTriSkillPer : 0;
    text = ReplaceF3(text, percent((1 + bonus) * trigger._tiFloat));
  }

  const float growth = float(level - 1) * 0.01f;
  for (const auto& [line, duration] : trigger.passives) {
    if (line < 1) continue;
    const PassiveSkillDataClass effect = (*Tables::me->dataPassiveSkillM)[line];
    if (!effect.levelAdd) continue;
    const float bonus = effect.b_getSkillDmg ? upDamage : effect.b_getSkillZY ? upEffect : 0;
    if (effect._float != 0) {
      const float gain = growth + bonus;
      text = ReplaceF1(text, percent(effect._float * (effect._float > 0 ? 1 + gain : 1 - gain)));
    }
    if (effect._int == 0) continue;
    const float whole = float(effect._int);
    if (effect._special == 1) return ReplaceF2(text, percent((bonus + (1 + growth) * whole) / 1000));
    // whole numbers grow by a tenth with each level
    return ReplaceF2(text, std::to_string(truncated(bonus + whole * (1 + float(level - 1) * 0.1f))));
  }
  return text;
}

}  // namespace game
