/*
 * Fills two labels that read together like "3/8": the full part once at the start, the current
 * part for each cell passed in.
 */
#include "battle/hud/level_points.h"

#include "battle/field/map_cube.h"
#include "data/tables.h"
#include "rules/general_rows.h"

namespace game {

BEHAVIOUR(LevelPoints) {
  FIELD(pointNow);
  FIELD(pointFull);
}

void LevelPoints::started() {
  pointFull->text = "/" + std::to_string(int((*Tables::me->dataMyM)[kUpgradesOfAll]._count));
}

void LevelPoints::SetPointNow(const MapCube& mapCube) {
  pointNow->text = std::to_string(mapCube.LevelFull());
}

}  // namespace game
