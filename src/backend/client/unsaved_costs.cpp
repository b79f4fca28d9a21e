/*
 * Works out what pending level changes cost, by comparing the new levels noted in PlayFabManager
 * with `known`, the account as the service last told it. Nothing is stored here: each question is
 * computed afresh, so a cost vanishes once both agree. `known` must be filled before any of this
 * is asked.
 */
#include "backend/client/unsaved_costs.h"

#include "backend/play_fab_manager.h"
#include "data/account/account.h"
#include "data/tables.h"
#include "engine/base/numbers.h"
#include "rules/device_levels.h"
#include "rules/general_rows.h"
#include "rules/item_rows.h"
#include "rules/key_lists.h"
#include "rules/positions.h"
#include "rules/talent_growth.h"

namespace game {

namespace {

// A row that the account doesn't have counts as level 1, so the first level to pay for is 2.
int knownTalentLevel(int row) {
  const TalentGrowth* talent = PlayFabManager::me->known->talents.find(row);
  return talent ? talent->level : 1;
}

int goldForTalents() {
  int gold = 0;
  for (const auto& [row, level] : PlayFabManager::me->readyDic_talentLine_newLevel) {
    // Each level has its own price: from 3 to 5, those of 4 and 5 are added. A pending level that
    // isn't above the known one costs nothing.
    for (int next = knownTalentLevel(row) + 1; next <= level; ++next) gold += LevelUpTalentNeedGold(next);
  }
  return gold;
}

int experienceForPositions() {
  const PlayFabManager& backend = *PlayFabManager::me;
  if (backend.readyDic_chPoint_level.empty()) return 0;
  PositionLevels from;
  for (const auto& [id, position] : backend.known->positions) from[id] = position.level;
  const int highest = truncated((*Tables::me->dataMyM)[kHighestHeroLevel]._count);
  return experienceToRaise(from, backend.readyDic_chPoint_level, highest).value_or(0);
}

int oilForDevices() {
  const PlayFabManager& backend = *PlayFabManager::me;
  int oil = 0;
  for (const auto& [key, level] : backend.readyDic_devKey_newLevel) {
    const OwnedDevice* const device = backend.known->devices.find(key);
    if (!device) continue;
    const int quality = KeyLists::qualityOf(key), known = int(device->attributes.at("level"));
    // oilForLevel is used as a total up to a level, so going from 2 to 5 costs the total of 5 less
    // that of 2.
    if (level > known) oil += oilForLevel(quality, level) - oilForLevel(quality, known);
  }
  return oil;
}

}  // namespace

int unsavedCost(int item) {
  return item == kGold         ? goldForTalents()
         : item == kExperience ? experienceForPositions()
         : item == kDeviceOil  ? oilForDevices()
                               : 0;
}

int unsavedFragments(int talentRow) {
  const int* level = PlayFabManager::me->readyDic_talentLine_newLevel.find(talentRow);
  int fragments = 0;
  // `level` is null when the row has no pending change; the condition tests it before reading it,
  // and the result is 0.
  for (int next = knownTalentLevel(talentRow) + 1; level && next <= *level; ++next) {
    fragments += LevelUpTalentNeedEXP(next, *Tables::me->dataLevelUpNeed);
  }
  return fragments;
}

}  // namespace game
