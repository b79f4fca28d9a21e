/*
 * Works out what a battle takes at its entry and what a victory pays, from the level's row, the
 * mode's row and the terms passed in. levelRewards reads each cell through dropsIn, adds the
 * layer's bonus, scales by the repeat and team shares, and leaves the map's gain to raisedReward.
 * Nothing is kept between calls.
 */
#include "rules/level_rewards.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "rules/drops.h"
#include "rules/item_rows.h"
#include "rules/modes.h"
#include "rules/rewards.h"

namespace game {

namespace {

/// What remains of a reward once the level was won before.
float FirstPer(const RewardTerms& terms) {
  if (!terms.wonBefore) return 1;
  return terms.mode == LevelMode::Normal || terms.mode == LevelMode::TuYang ? 0.5f : 1.002f;
}

/// What a layer adds to a count.
int bonusOfLayer(LevelMode mode, int layer, int item) {
  if (mode == LevelMode::XunHuan) {
    if (item == kGold || item == kExperience) return 5 * layer;
    if (item == kLuckyCoins) return 3 * layer;
  }
  if (mode == LevelMode::Season) {
    if (item == kDeviceOil) return 5 * layer;
    // Whole division: layers below 5 add no pearls, layer 14 adds 2.
    if (item == kSeasonPearls) return layer / 5;
  }
  return 0;
}

/// A cell that can't be read is left out, so that the level can be played.
std::vector<Reward> dropsIn(const std::string& cell) {
  try {
    return rewardsIn(cell);
  } catch (const std::invalid_argument& wrong) {
    // Only this cell is lost, as levelRewards goes on with the next one.
    log::error(std::string("Level表格里该掉落物品的格式填写有误: ") + wrong.what());
    return {};
  }
}

}  // namespace

EntryCost entryCost(LevelMode mode, const LevelDataClass& level) {
  const ModeRow& row = modeRow(mode);
  if (row.entryItem == 0) return {};
  // A count in the mode's row wins over the level's own: JinJi takes 10, Normal falls back to
  // _ticketNeed.
  return {row.entryItem, row.entryCount > 0 ? row.entryCount : level._ticketNeed};
}

bool LevelReward::comesByChance() const {
  // The special marks share this field with the percentages, so they are ruled out first.
  return mark != 0 && !isSpecialDrop(mark);
}

int raisedReward(int count, float mapGain) {
  return roundHalfEven(float(count) * (1 + mapGain));
}

std::vector<LevelReward> levelRewards(const LevelDataClass& level, const RewardTerms& terms) {
  const float part = FirstPer(terms);
  // Team level 1 leaves the count as it is, level 21 makes it 1.2 times as much.
  const float ofTeam = terms.mode == LevelMode::ChongTu ? 1 + float(terms.teamLevel - 1) * 0.01f : 1;
  std::vector<LevelReward> rewards;
  for (const std::string& text : level.items) {
    for (const Reward& reward : dropsIn(text)) {
      if (terms.wonBefore && isSpecialDrop(reward.mark)) continue;
      const int full = reward.number + bonusOfLayer(terms.mode, terms.layer, reward.row);
      // Rounds before and after the map's gain: 10.4 becomes 10, which a gain of 0.3 makes 13,
      // where a single rounding would give 14.
      rewards.push_back({.code = text,
                         .item = reward.row,
                         .count = raisedReward(roundHalfEven(ofTeam * (float(full) * part)), terms.mapGain),
                         .mark = reward.mark});
    }
  }
  return rewards;
}

}  // namespace game
