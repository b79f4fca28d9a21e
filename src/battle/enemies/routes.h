// The ways that enemies walk.
#pragma once

#include <vector>

#include "battle/enemies/enemy_input.h"
#include "game.h"

namespace game {

/// A way; its children are the points, from the enemies' lair to the base.
class GetWaypoint final : public Behaviour {
 public:
  Route waypoint;
  int _myID = 0;  ///< its place in the manager's list

  void ToReverse();

 protected:
  void created() override;
};

/// All ways to the player's base, which lie below it. When they are walked backwards, the gate and the base
/// change places and the arrows on the ground turn round.
class GetWaypointManager final : public Behaviour {
 public:
  inline static Ref<GetWaypointManager> me;
  static constexpr int kAnyRoute = 99;

  Ref<Object> gate;  ///< where enemies come from: the scene's "portal"
  std::vector<Ref<GetWaypoint>> tslist;
  Vec3 monsterCreatPoint{0, 0, 0};  ///< where the first way begins
  int _isReverseID = 0;             ///< 0 at first, then 1, or -1 for ways walked backwards

  /// A way by chance when there is none of that number.
  const Route& GetOne(int id) const;

 protected:
  void created() override;
  void started() override;

 private:
  void turnRound();
};

/// Opens a further way in the middle of a battle, with a show: its barrier falls. Which enemies take it then
/// is up to the waves.
class WayWarEvent final : public Behaviour {
 public:
  inline static Ref<WayWarEvent> me;  ///< absent on most maps

  bool b_haveEvent = false;
  int _waveInt = 0;                        ///< waves that come before it
  int _delayTime = 0, _eventLifeTime = 0;  ///< seconds until the show, and until the wave goes on
  Ref<Object> trueObject;                  ///< the show
  float _trueObjLifeTime = 0;              ///< seconds
  Ref<Object> blockObject;                 ///< the barrier
  float _blockDelay = 0;                   ///< seconds from the show to its fall

  void GoWayWarEvent();

 protected:
  void created() override;
  void started() override;
};

}  // namespace game
