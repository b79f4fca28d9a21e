#include "lobby/home_points.h"

#include "engine/content/description.h"
#include "features/commands/ui_user_skill_bag.h"
#include "lobby/ways_to_grow.h"

namespace game {

BEHAVIOUR(HomePoints) {
  FIELD(team);
  FIELD(leadership);
}

void HomePoints::started() {
  start(watch());
}

Routine HomePoints::watch() {
  constexpr float kLook = 0.5f;
  while (true) {
    co_await realSeconds(kLook);
    const Ref<UI_UserSkillHead>& command = UI_UserSkillBag::me->slot;
    team->setActive(command->redPoint->activeSelf() || aHeroCouldJoin());
    leadership->setActive(hasLeadershipPoint());
  }
}

}  // namespace game
