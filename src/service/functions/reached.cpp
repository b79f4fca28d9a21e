// Rewards for what the player has reached: the tracks, and the boxes of the chapters.
#include <algorithm>

#include "backend/calls/days.h"
#include "data/records/general.h"
#include "data/records/levels.h"
#include "rules/chapter_boxes.h"
#include "rules/levels.h"
#include "rules/reward_tracks.h"
#include "service/attempts.h"
#include "service/functions.h"
#include "service/grants.h"
#include "service/lists.h"
#include "service/tables.h"

namespace game {

namespace {

/// Notes a row as claimed. Refuses when it was, or when there is no such row.
const LevelStageRewardDataClass& claim(std::vector<int>& claimed, int row,
                                       const LevelStageRewardDataClassObject& rewards) {
  const bool isNew = std::ranges::find(claimed, row) == claimed.end();
  if (!isNew || row < 0 || row >= rewards.Count()) refuse(kNotPossible);
  claimed.push_back(row);
  return rewards[row];
}

}  // namespace

CLOUD_FUNCTION(GetLevelStarReward) {
  const Attempts& attempts = attemptsNow(account);  // clashes count by the week
  const int number = numberIn(call.rc_type);
  const RewardTrack& track = rewardTrack(number);
  const std::string end = (*serviceTable<StringStringDataClass>("DataTrackEnd"))[number].string0;
  const TrackCounts counts{starsIn(account.levelStars, kCampaign), attempts.clashesOfWeek, account.uses};
  const auto rewards = serviceTable<LevelStageRewardDataClass>(track.table);
  const LevelStageRewardDataClass& reward =
      claim(account.claimed[std::to_string(number)], numberIn(call.rc_dataLine), *rewards);
  const bool isReached = counts.isOpen(track) && counts.of(track) >= reward._needStar;
  if (!isReached || isTrackOver(end, gameClock().utcNow())) refuse(kNotPossible);
  return grantAll(account, rewardsIn(reward.items));
}

CLOUD_FUNCTION(GetLevelStageReward) {
  const auto boxes = serviceTable(&Tables::dataLevelStageRewardM);
  const LevelStageRewardDataClass& box =
      claim(account.claimed[kChapterBoxes], numberIn(call.rc_dataLine), *boxes);
  if (!account.levelStars.contains(chapterBox(box.previousLevel).level)) refuse(kNotPossible);
  return grantAll(account, rewardsIn(box.items));
}

}  // namespace game
