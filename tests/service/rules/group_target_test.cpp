/*
 * Checks, case by case, whether an effect's target takes in a unit of a given camp and job.
 */
#include "rules/group_target.h"

#include <gtest/gtest.h>

#include <tuple>

namespace game {
namespace {

TEST(GroupTarget, EffectsReachTheirUnits) {
  // A target that names both camp and job needs both to match: B_zhiBu reaches zhiBu of camp B but
  // not of camp A. The cast value 26 has to reach nobody in this case.
  const std::tuple<GroTarget, Camp, Job, bool> cases[] = {
      {GroTarget::All, Camp::B, Job::zhiBu, true},
      {GroTarget::AllEnemy, Camp::B, Job::zhiBu, false},
      {GroTarget::All_A, Camp::B, Job::zhiBu, false},
      {GroTarget::B_zhiBu, Camp::B, Job::zhiBu, true},
      {GroTarget::B_zhiBu, Camp::A, Job::zhiBu, false},
      {GroTarget::A_zhanDun, Camp::A, Job::zhanDun, true},
      {GroTarget::B_zhanDun, Camp::A, Job::zhanDun, false},
      {GroTarget::All_yuancheng, Camp::A, Job::sheQiang, true},
      {GroTarget::A_jinzhan, Camp::A, Job::sheQiang, false},
      {GroTarget::B_jinzhan, Camp::B, Job::zhanJian, true},
      {GroTarget(26), Camp::B, Job::zhanDun, false},
  };
  for (const auto& [target, camp, job, reached] : cases) {
    EXPECT_EQ(GroTargetFactor(target, camp, job), reached) << int(target) << " " << int(job);
  }
}

}  // namespace
}  // namespace game
