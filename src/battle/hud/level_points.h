// How many upgrades a unit has, and how many it can have in all.
#pragma once

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

class MapCube;

class LevelPoints final : public Behaviour {
 public:
  Ref<Label> pointNow, pointFull;

  void SetPointNow(const MapCube& mapCube);

 protected:
  void started() override;
};

}  // namespace game
