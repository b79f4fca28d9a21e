/*
 * Lights the red points of the lobby's tiles from two routines that run side by side. `watch`
 * looks twice a second at what the client knows, while `watchHarbour` asks the service for the
 * cargo and leaves the answer in `cargoWaits_` for the next look.
 */
#include "lobby/home_points.h"

#include "backend/ask.h"
#include "backend/calls/items.h"
#include "data/state/levels_state.h"
#include "engine/content/description.h"
#include "features/commands/ui_user_skill_bag.h"
#include "features/harbour/ui_auto_income.h"
#include "lobby/new_marks.h"
#include "lobby/ways_to_grow.h"
#include "rules/harbour.h"

namespace game {

BEHAVIOUR(HomePoints) {
  FIELD(team);
  FIELD(leadership);
  FIELD(harbour);
  FIELD(season);
}

void HomePoints::started() {
  start(watch());
  start(watchHarbour());
}

Routine HomePoints::watch() {
  constexpr float kLook = 0.5f;
  while (true) {
    co_await realSeconds(kLook);
    const Ref<UI_UserSkillHead>& command = UI_UserSkillBag::me->slot;
    team->setActive(command->redPoint->activeSelf() || aHeroCouldJoin() || aPositionIsWorthItsPrice() ||
                    canGiveATalent() || canArmSomebody());
    leadership->setActive(hasLeadershipPoint());
    harbour->setActive(isMarkedAsNew("L_lobby_harbour") ||
                       (hasHarbour() && (cargoWaits_ || canTryChallenge())));
    season->setActive(isMarkedAsNew("L_lobby_season") || LevelsState::me->hasSeasonData.last.floors > 0);
  }
}

Routine HomePoints::watchHarbour() {
  constexpr float kLook = 300;
  const auto isOpen = [] { return UI_AutoIncome::me->iAmOpen; };
  const auto isClosed = [] { return !UI_AutoIncome::me->iAmOpen; };
  while (true) {
    // Nothing waits for the answer here; until it comes the point keeps the last one, at first
    // false.
    tell(calls::GetSetTime{"getdiffer"}, *this, [this](const calls::HarbourCargo& cargo) {
      cargoWaits_ = cargoAfter(cargo._differMinutes) != Cargo::Less;
    });
    // Opening the harbour's panel ends the wait early. Once it is closed again the cargo is asked
    // for at once, otherwise after about 300 seconds.
    for (float left = kLook; left > 0 && isClosed(); --left) co_await realSeconds(1);
    if (!isOpen()) continue;
    co_await until(isClosed);
  }
}

}  // namespace game
