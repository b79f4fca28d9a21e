/*
 * Gathers the bonuses that hold for a whole battle: genius values for either side, attribute gains
 * from commander skills and handbook, and season gains for single heroes. The attribute gains meet
 * in one static map, which outlives a battle, so the order of the two calls that fill it matters.
 */
#include "battle/field/battle_bonuses.h"

#include <algorithm>

#include "battle/field/ty_mode_data_manager.h"
#include "battle/units/unit_owner.h"
#include "data/save_manager.h"
#include "rules/group_target.h"
#include "rules/season.h"
#include "rules/unit_sources.h"

namespace game {

namespace {

constexpr std::size_t kSeasonBonuses = 2;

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
  // Assigns where GetHandBookAttUp adds, so it has to run first or it would wipe out the
  // handbook's share. In a clash it writes 0 instead of skipping the name, which clears a gain
  // left from an earlier battle.
  for (const auto& [name, gain] : commandBonuses()) dic_foreverAtt_Float[name] = OFFUserSkill() ? 0 : gain;
}

void BattleBonuses::GetHandBookAttUp() {
  for (const auto& [name, gain] : SaveManager::me->dic_handBookAtt_Float) dic_foreverAtt_Float[name] += gain;
}

OrderedMap<int, float> BattleBonuses::GetSeasonTalent(const TankDataClass& hero,
                                                      OrderedMap<int, float> values) {
  // Works on its own copy of the values, so the caller's map stays as it was. A season with fewer
  // than two bonuses is fine, and a bonus whose target factor for this hero is 0 is passed over.
  const SaveManager& save = *SaveManager::me;
  const auto count = std::min(save._seasonRoleAttID.size(), kSeasonBonuses);
  for (std::size_t i = 0; i < count; ++i) {
    const GroupSkillDataClass& bonus = (*save.dataSeasonAtt_Role)[save._seasonRoleAttID[i]];
    if (!GroTargetFactor(bonus.groTarget, hero.camp, hero.job)) continue;
    values[bonus._typeID] += talentOfStrength(bonus, (*save.dataTalent)[bonus._typeID]);
  }
  return values;
}

}  // namespace game
