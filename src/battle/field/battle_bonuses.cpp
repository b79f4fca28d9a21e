#include "battle/field/battle_bonuses.h"

#include <algorithm>

#include "battle/field/ty_mode_data_manager.h"
#include "battle/units/tank_ai.h"
#include "battle/units/unit_owner.h"
#include "data/save_manager.h"
#include "rules/group_target.h"
#include "rules/unit_sources.h"
#include "ui/key_strings.h"

namespace game {

namespace {

constexpr int kTalentGain = 3;  ///< place in a talent's list of values
constexpr std::size_t kSeasonBonuses = 2;

/// Calls for each season bonus that this unit gets, with how often it counts.
template <class Call>
void forSeasonBonuses(const TankAI& unit, Call call) {
  const SaveManager& save = *SaveManager::me;
  const auto count = std::min(save._seasonRoleAttID.size(), kSeasonBonuses);
  for (std::size_t i = 0; i < count; ++i) {
    const GroupSkillDataClass& bonus = (*save.dataSeasonAtt_Role)[save._seasonRoleAttID[i]];
    const TankDataClass& row = unit.receivedTankData;
    if (GroTargetFactor(bonus.groTarget, row.camp, row.job)) {
      call(bonus._typeID, std::max(int(bonus._float), 1));
    }
  }
}

}  // namespace

OrderedMap<int, float> BattleBonuses::AWGetGeniusDic(bool b_Ebase) {
  const SaveManager& save = *SaveManager::me;
  if (!b_Ebase) return geniusValues(save.list_AddedGeniusLine, *save.dataGeniusM);
  return geniusValues(TYMode_DataManager::me->list_AddedGeniusLine, *save.dataGeniusM);
}

bool BattleBonuses::OFFUserSkill() {
  return SaveManager::me->levelMode == LevelMode::ChongTu;
}

void BattleBonuses::GetUserSKillAttUp() {
  for (const auto& [name, gain] : commandBonuses()) dic_foreverAtt_Float[name] = OFFUserSkill() ? 0 : gain;
}

void BattleBonuses::GetHandBookAttUp() {
  for (const auto& [name, gain] : SaveManager::me->dic_handBookAtt_Float) dic_foreverAtt_Float[name] += gain;
}

OrderedMap<int, float> BattleBonuses::GetSeasonTalent(const TankAI& unit, OrderedMap<int, float> values) {
  forSeasonBonuses(unit, [&](int talent, int times) {
    const std::string& gains = (*SaveManager::me->dataTalent)[talent]._oneLvAtt;
    values[talent] += KeyStrings::StringToFloatList(gains).at(kTalentGain) * float(times);
  });
  return values;
}

OrderedMap<int, int> BattleBonuses::GetSeasonTalentLevel(const TankAI& unit, OrderedMap<int, int> levels) {
  forSeasonBonuses(unit, [&](int talent, int times) {
    if (int* const level = levels.find(talent)) *level += times;
  });
  return levels;
}

}  // namespace game
