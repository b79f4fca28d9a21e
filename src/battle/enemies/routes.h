// The ways that enemies walk.
#pragma once

#include <set>
#include <vector>

#include "data/records/levels.h"
#include "engine/scene/only_one.h"
#include "game.h"
#include "rules/numbers/enemy_input.h"

namespace game {

/// Numbers of the ways that waves take.
std::set<int> routesOf(const TableRef<WaveDataClass>& waves);

/// A way; its children are the points, from the enemies' lair to the base.
class GetWaypoint final : public Behaviour {
 public:
  Route waypoint;
  int _myID = 0;  ///< its place in the manager's list

  void ToReverse();

 protected:
  void created() override;
};

/// All ways to one base, which lie below this object. Some levels have them walked backwards.
class Ways : public Behaviour {
 public:
  static constexpr int kAnyRoute = 99;
  std::vector<Ref<GetWaypoint>> tslist;
  Vec3 monsterCreatPoint{0, 0, 0};  ///< where the first way begins

  /// To the opposing base, where there is one, or to the player's.
  static const Ways& to(bool opposingBase);

  /// A way by chance when there is none of that number.
  const Route& GetOne(int id) const;
  const Route& GetRandomWay() const;

 protected:
  void started() override;
  virtual void CheckReverseWays();
};

/// Those to the player's base. When they are walked backwards, the base takes the gate's place, the gate
/// stands at the other end of the road, and the arrows on the ground turn round. A further gate through which
/// no wave comes is hidden, and its way isn't among them.
class GetWaypointManager final : public Ways {
 public:
  inline static Ref<GetWaypointManager> me;

  Ref<Object> gate;      ///< where enemies come from: the scene's "portal"
  int _isReverseID = 0;  ///< 0 at first, then 1, or -1 for ways walked backwards

 protected:
  void created() override;
  void started() override;
  void CheckReverseWays() override;

 private:
  void turnRound();
};

/// Those to the opposing base.
class GetWaypointManager_EBase final : public Ways {
 public:
  inline static Ref<GetWaypointManager_EBase> me;  ///< absent in battles with one base

 protected:
  void created() override;
};

/// Opens a further way in the middle of a battle, with a show: its barrier falls. Which enemies take it then
/// is up to the waves.
class WayWarEvent final : public OnlyOne<WayWarEvent> {
 public:
  using OnlyOne::me;  ///< absent on most maps

  bool b_haveEvent = false;
  int _waveInt = 0;                        ///< waves that come before it
  int _delayTime = 0, _eventLifeTime = 0;  ///< seconds until the show, and until the wave goes on
  Ref<Object> trueObject;                  ///< the show
  float _trueObjLifeTime = 0;              ///< seconds
  Ref<Object> blockObject;                 ///< the barrier
  float _blockDelay = 0;                   ///< seconds from the show to its fall

  void GoWayWarEvent();

 protected:
  void started() override;
};

}  // namespace game
