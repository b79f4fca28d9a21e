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

// Key under which a talent dictionary holds the cut in skill intervals.
constexpr int kIntervalTalent = 28;

std::string rounded(float value) {
  return LG::Number(KeyStrings::FloatFixLast(value, 1));
}
std::string percent(float share) {
  return rounded(share * 100) + "%";
}

/// The share that is taken off the intervals of a unit's skills.
float intervalReduction(const OrderedMap<int, float>* talents, const Ref<TankAI>& unit) {
  // A given dictionary decides alone: without the entry the cut is 0, and the unit is not asked
  // even if there is one.
  if (talents) {
    const float* const value = talents->find(kIntervalTalent);
    return value ? *value : 0;
  }
  return unit ? unit->intervalReduction() : 0;
}

}  // namespace

// Fills F3 from the trigger, then goes through the passives for F1 and F2. Passives without
// levelAdd are passed over, and the first remaining one with a nonzero _int ends the search, so
// later passives add nothing.
std::string UIManager::GetFixedSkillDes(const std::string& skillDes, const SkillTriggerDataClass& skillTrData,
                                        int _chLevel, const OrderedMap<int, float>* talentDic, float _upDmg,
                                        float _upZY, const Ref<TankAI>& tankAI, float _lobby_upTriSkillPer) {
  std::string text = skillDes;
  if (skillTrData.triggerIs == TriggerIs::timeEvery) {
    text =
        ReplaceF3(text, rounded(skillInterval(intervalReduction(talentDic, tankAI), skillTrData._tiFloat)));
  } else if (skillTrData.triggerIs == TriggerIs::attacking) {
    const float bonus = talentDic ? _lobby_upTriSkillPer : tankAI ? tankAI->_upTriSkillPer : 0;
    text = ReplaceF3(text, percent((1 + bonus) * skillTrData._tiFloat));
  }

  // One hundredth for each level above the first: level 1 gives 0, level 11 gives 0.1.
  const float growth = float(_chLevel - 1) * 0.01f;
  for (const auto& [line, duration] : skillTrData.passives) {
    if (line < 1) continue;
    const PassiveSkillDataClass effect = (*Tables::me->dataPassiveSkillM)[line];
    if (!effect.levelAdd) continue;
    const float bonus = effect.b_getSkillDmg ? _upDmg : effect.b_getSkillZY ? _upZY : 0;
    if (effect._float != 0) {
      const float gain = growth + bonus;
      // Growth moves a negative share towards zero: at level 11 without a bonus, 0.2 becomes 0.22
      // and -0.2 becomes -0.18.
      text = ReplaceF1(text, percent(effect._float * (effect._float > 0 ? 1 + gain : 1 - gain)));
    }
    if (effect._int == 0) continue;
    const float whole = float(effect._int);
    // Here _int counts thousandths: 50 at level 11 without a bonus gives 55 / 1000, shown as 5.5
    // percent.
    if (effect._special == 1) return ReplaceF2(text, percent((bonus + (1 + growth) * whole) / 1000));
    // whole numbers grow by a tenth with each level
    return ReplaceF2(text, std::to_string(truncated(bonus + whole * (1 + float(_chLevel - 1) * 0.1f))));
  }
  return text;
}

}  // namespace game
