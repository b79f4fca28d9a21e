/*
 * Collects the routes below an object and hands them out by ID, or at random when the ID is too
 * high. In a reversed level the routes are turned first, and then base, gate and arrows change to
 * match. After that, routes at the end of the list that no wave uses are removed with their gates.
 * An event of a route can show one object for a while and remove another that blocks the way.
 */
#include "battle/enemies/routes.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/enemies/road.h"
#include "battle/field/home.h"
#include "data/state/levels_state.h"
#include "engine/base/random.h"

namespace game {

BEHAVIOUR(GetWaypoint) {}
BEHAVIOUR(GetWaypointManager) {}
BEHAVIOUR(GetWaypointManager_EBase) {}
BEHAVIOUR(WayWarEvent) {
  FIELD(b_haveEvent);
  FIELD(_waveInt);
  FIELD(_delayTime);
  FIELD(_eventLifeTime);
  FIELD(trueObject).optional();
  FIELD(_trueObjLifeTime);
  FIELD(blockObject).optional();
  FIELD(_blockDelay);
}

std::set<int> routesOf(const TableRef<WaveDataClass>& waves) {
  std::set<int> used;
  for (const WaveDataClass& wave : waves->Table.Rows) {
    // A wave without groups adds nothing, and the set keeps each route once.
    if (!wave.waveChildData) continue;
    for (const WaveChildDataClass& group : wave.waveChildData->Table.Rows) used.insert(group._routeID);
  }
  return used;
}

void GetWaypoint::created() {
  for (int i = 0; i < object().childCount(); ++i) waypoint.push_back(object().child(i)->position());
}

void GetWaypoint::ToReverse() {
  std::ranges::reverse(waypoint);
}

void Ways::started() {
  tslist = object().allBelow<GetWaypoint>(false);
  for (std::size_t i = 0; i < tslist.size(); ++i) tslist[i]->_myID = int(i);
  // Must come before the next line, so that monsterCreatPoint is the end from which enemies really
  // start.
  CheckReverseWays();
  monsterCreatPoint = tslist.at(0)->waypoint.at(0);
}

const Ways& Ways::to(bool opposingBase) {
  // A map without a second set of routes uses the player's for both bases.
  if (opposingBase && GetWaypointManager_EBase::me) return *GetWaypointManager_EBase::me;
  return *GetWaypointManager::me;
}

void Ways::CheckReverseWays() {
  if (!LevelsState::me->_getLevelData.reverse) return;
  for (const Ref<GetWaypoint>& way : tslist) way->ToReverse();
}

const Route& Ways::GetOne(int id) const {
  // With three routes, ID 3 or higher gets a random one.
  return id < int(tslist.size()) ? tslist.at(std::size_t(id))->waypoint : GetRandomWay();
}

const Route& Ways::GetRandomWay() const {
  return tslist.at(std::size_t(chance().whole(0, int(tslist.size()))))->waypoint;
}

void GetWaypointManager_EBase::created() {
  me = *this;
}

void GetWaypointManager::created() {
  me = *this;
  gate = world().find("portal");
}

void GetWaypointManager::CheckReverseWays() {
  Ways::CheckReverseWays();
  const bool reversed = LevelsState::me->_getLevelData.reverse;
  // Needs the routes already turned, because it places the gate at their new first point.
  if (reversed) turnRound();
  // roadSquares reads this to get back the direction in which the map was built.
  _isReverseID = reversed ? -1 : 1;
}

void GetWaypointManager::started() {
  Ways::started();
  const TableRef<WaveDataClass>& waves = LevelsState::me->getWave;
  if (!waves) return;  // that is reported elsewhere
  const std::set<int> used = routesOf(waves);
  // Goes backwards and stops at the first route in use, so the remaining ones keep their IDs as
  // indices. With four routes and only 0 and 1 used, 3 and 2 go; with 3 used, none do. Route 0
  // always stays.
  for (int i = int(tslist.size()) - 1; i > 0 && !used.contains(i); --i) {
    const Ref<Object> further = world().find("portal_" + std::to_string(i));
    // A route without a gate of its own is kept, though unused.
    if (!further) continue;
    further->setActive(false);
    tslist.erase(tslist.begin() + i);
  }
}

void GetWaypointManager::turnRound() {
  // The base takes the place of the gate, so this has to happen before the gate moves.
  Home::me->object().setPosition(gate->position());
  // At the edge of the road, half turned to it, so that it is still seen from the front, and lower than the
  // base was: there can be a cell behind it
  constexpr Vec3 kNearer{0, 0, -1};
  const Route& way = tslist.at(0)->waypoint;
  const Vec3 onwards = glm::normalize(way.at(1) - way[0]);
  // Half a road width is 2 units back from the first point, against the walking direction.
  gate->setPosition(way[0] - onwards * (kRoadWidth / 2) + kNearer);
  // A road that leads along positive x turns the gate by -45 degrees, one along z not at all.
  gate->setLocalAngles({0, -45 * onwards.x, 0});
  gate->setLocalScale({0.8f, 0.8f, 0.8f});
  const Ref<Object> ground = gate->parent();
  for (int i = 0; i < ground->childCount(); ++i) {
    const Ref<Object> sign = ground->child(i);
    if (sign->name() == "arrow") sign->setLocalAngles(sign->localAngles() + Vec3(0, 180, 0));
  }
}

void WayWarEvent::started() {
  if (trueObject) trueObject->setActive(false);
}

void WayWarEvent::GoWayWarEvent() {
  // Runs on its own, while the wave waits by its own sum of times. With a _delayTime of 1 and a
  // _blockDelay of 2, the object appears at second 1 and the block goes at second 3.
  start([this]() -> Routine {
    co_await seconds(float(_delayTime));
    if (trueObject) {
      trueObject->setActive(true);
      later(_trueObjLifeTime, [this] { trueObject->setActive(false); });
    }
    co_await seconds(_blockDelay);
    if (blockObject) blockObject->setActive(false);
  });
}

}  // namespace game
