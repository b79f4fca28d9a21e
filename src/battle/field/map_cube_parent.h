// All cells of the map, and the light on those where something can be placed.
#pragma once

#include <vector>

#include "data/enums.h"
#include "engine/scene/only_one.h"
#include "game.h"

namespace game {

class MapCubeParent final : public OnlyOne<MapCubeParent> {
 public:
  Ref<Object> tableMapCubeParent, groundMapCubeParent;  ///< of the raised cells, and of those on the ground

  /// Frames the free cells of the player for a unit or skill of that kind.
  void SetLight(Place placeType);
  /// Frames the road instead, for what only acts there.
  void lightRoad();
  void ResetLight();

 protected:
  void created() override;

 private:
  void lightBelow(const Ref<Object>& cells);
  void addLight(const Vec3& place);

  std::vector<Ref<Object>> lights_;
};

}  // namespace game
