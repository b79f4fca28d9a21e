/*
 * Holds the constant table of level modes and answers lookups by mode, level number, service
 * number or task group. modeRow indexes the table directly, which relies on the order checked at
 * compile time, while the other searches go through find and take the first row that fits. The
 * rows name their level tables as members of Tables, so a Tables object is needed to reach the
 * levels.
 */
#include "rules/modes.h"

#include <algorithm>

#include "rules/item_rows.h"

namespace game {

namespace {

// The last lies below the first, so has() refuses every number and modeOfLevel never gives a mode
// with this range.
constexpr LevelRange kNone{0, -1};

/// In the order of the enumeration.
constexpr ModeRow kModes[] = {
    {.mode = LevelMode::Normal, .levels = kCampaign, .table = &Tables::dataLevelM, .entryItem = kStamina},
    {.mode = LevelMode::TuYang, .levels = kNone, .table = &Tables::dataLevelM},
    {.mode = LevelMode::Challenge,
     .levels = kChallenge,
     .table = &Tables::dataLevelChallengeM,
     .serviceID = 3,
     .taskGroup = 10'000,
     .changesCosts = true},
    {.mode = LevelMode::ChongTu,
     .levels = kNone,
     .table = &Tables::dataLevelChongTuM,
     .layout = kTwoBases,
     .serviceID = 1,
     .taskGroup = 30'000},
    {.mode = LevelMode::PaTa,
     .levels = kTower,
     .table = &Tables::dataLevelPataM,
     .layout = 2,
     .serviceID = 2,
     .entryItem = kTowerTickets,
     .taskGroup = 20'000},
    {.mode = LevelMode::XunHuan,
     .levels = kLoop,
     .table = &Tables::dataLevelXunHuanM,
     .layout = kEndlessLoop,
     .serviceID = 4,
     .entryItem = kStamina,
     .taskGroup = 40'000,
     .isEndless = true},
    {.mode = LevelMode::Season,
     .levels = kSeasonClimb,
     .table = &Tables::dataLevelSeasonM,
     .layout = 4,
     .serviceID = 5,
     .taskGroup = 50'000,
     .isEndless = true,
     .changesCosts = true},
    {.mode = LevelMode::JinJi,
     .levels = kInvasion,
     .table = &Tables::dataLevelJinJiMoWuM,
     .layout = 6,
     .serviceID = 6,
     .entryItem = kHuntTickets,
     .entryCount = 10},
};

// Row n must hold the mode of value n, or modeRow would return another mode's row. A swapped or
// skipped row stops the build.
constexpr bool isInOrder() {
  int next = 0;
  for (const ModeRow& row : kModes) {
    if (int(row.mode) != next++) return false;
  }
  return true;
}
static_assert(isInOrder());

template <class Condition>
const ModeRow* find(const Condition& holds) {
  const ModeRow* const row = std::ranges::find_if(kModes, holds);
  return row == std::end(kModes) ? nullptr : row;
}

}  // namespace

const ModeRow& modeRow(LevelMode mode) {
  // The index isn't checked, so the mode must have a row in kModes.
  return kModes[std::size_t(mode)];
}

const ModeRow* modeOfLevel(int number) {
  // The ranges don't overlap, so at most one row fits; -1 from an unreadable id gives nullptr.
  return find([number](const ModeRow& row) { return row.levels.has(number); });
}

std::string taskGroup(LevelMode mode, const std::string& levelID) {
  const int group = modeRow(mode).taskGroup;
  // "2|15" counts as "2" in Normal but as "20000" in PaTa. Without a bar the whole id is the
  // group.
  return group > 0 ? std::to_string(group) : levelID.substr(0, levelID.find('|'));
}

bool isTaskGroup(const std::string& group) {
  return find([&](const ModeRow& row) {
    // One sample id for each difficulty is enough, since taskGroup looks only at the part before
    // the bar, or at the mode alone.
    return std::ranges::any_of(std::array{"1|0", "2|0", "3|0"},
                               [&](const char* level) { return taskGroup(row.mode, level) == group; });
  });
}

const ModeRow* modeOfService(int serviceID) {
  // Rows that name no serviceID hold 0, so 0 finds the first of them, Normal.
  return find([serviceID](const ModeRow& row) { return row.serviceID == serviceID; });
}

TableRef<LevelDataClass> Tables::*storyTable(int difficulty) {
  // A difficulty other than 2 or 3 gets the first table.
  return difficulty == 3   ? &Tables::dataLevelMareM
         : difficulty == 2 ? &Tables::dataLevelHardM
                           : &Tables::dataLevelM;
}

}  // namespace game
