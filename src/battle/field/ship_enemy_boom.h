// A ship that bombards the map.
#pragma once

#include <vector>

#include "game.h"

namespace game {

/// From the second wave on its shells fall once a minute, on enemies and heroes alike.
class Ship_EnemyBoom final : public Behaviour {
 public:
  std::vector<Ref<Object>> points;  ///< where they may fall
  Ref<Object> ship;                 ///< where they come from
  Ref<Object> ef_tipCach;           ///< warns before a strike
  Ref<Object> shell;
  Ref<Object> ef_boomCach;

  /// Shells of the next volley: more in later waves.
  static int BoomCount();

 protected:
  void physicsStep() override;

 private:
  void Boom(int count);
  Routine FireBoom(Vec3 point);
  void warnUnits(const Vec3& point);
  void RangeHit(const Vec3& point);

  float _time = 0;  ///< seconds since the last volley
};

}  // namespace game
