/*
 * Decides whether a group effect reaches a unit, from its camp and class.
 */
#include "rules/group_target.h"

namespace game {
namespace {

bool isMelee(Job job) {
  return job == Job::zhanDun || job == Job::zhanJian;
}

}  // namespace

bool GroTargetFactor(GroTarget target, Camp camp, Job job) {
  const bool isA = camp == Camp::A;
  switch (target) {
    case GroTarget::All:
      return true;
    case GroTarget::AllEnemy:
      return false;
    case GroTarget::All_A:
      return isA;
    case GroTarget::All_B:
      return !isA;
    case GroTarget::A_yuancheng:
      return isA && !isMelee(job);
    case GroTarget::B_yuancheng:
      return !isA && !isMelee(job);
    case GroTarget::All_yuancheng:
      return !isMelee(job);
    case GroTarget::A_jinzhan:
      return isA && isMelee(job);
    case GroTarget::B_jinzhan:
      return !isA && isMelee(job);
    case GroTarget::All_jinzhan:
      return isMelee(job);
    default:  // one class of one camp, in the order of the classes
      // The distance from the camp's first class must equal the job's number, so both enums have
      // to list the classes in the same order; a class added to just one of them would shift the
      // matches behind it.
      return int(target) - int(isA ? GroTarget::A_zhanDun : GroTarget::B_zhanDun) == int(job);
  }
}

}  // namespace game
