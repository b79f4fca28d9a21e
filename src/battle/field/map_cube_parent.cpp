/*
 * Lays a light effect just above cells of the map or squares of the road. SetLight and lightRoad
 * first remove the lights of the call before, so that one choice is lit at a time, and lights_
 * keeps what ResetLight has to destroy. The two parents of the cells are found by name in created,
 * which has to run before SetLight.
 */
#include "battle/field/map_cube_parent.h"

#include "battle/enemies/road.h"
#include "battle/field/map_cube.h"
#include "engine/base/log.h"
#include "engine/look/look.h"

namespace game {

BEHAVIOUR(MapCubeParent) {
  FIELD(tableMapCubeParent).plain();
  FIELD(groundMapCubeParent).plain();
}

namespace {

constexpr float kAbove = 0.08f;  ///< over the cell's top

}  // namespace

void MapCubeParent::created() {
  OnlyOne::created();
  tableMapCubeParent = world().find("TableCells");
  groundMapCubeParent = world().find("GroundCells");
}

void MapCubeParent::SetLight(Place placeType) {
  ResetLight();
  if (!tableMapCubeParent || !groundMapCubeParent) return log::error("此脚本中未挂接mapcube父级，请检测");
  // Each test rules out only the other kind, so a place that is neither Table nor Ground lights
  // both.
  if (placeType != Place::Table) lightBelow(groundMapCubeParent);
  if (placeType != Place::Ground) lightBelow(tableMapCubeParent);
}

void MapCubeParent::lightRoad() {
  ResetLight();
  for (const Vec3& place : roadSquares()) addLight(place);
}

void MapCubeParent::ResetLight() {
  for (const Ref<Object>& light : lights_) light->destroy();
  lights_.clear();
}

void MapCubeParent::lightBelow(const Ref<Object>& cells) {
  for (const Ref<MapCube>& cell : cells->allBelow<MapCube>()) {
    if (!cell->iAmEbase) addLight(cell->object().position());
  }
}

void MapCubeParent::addLight(const Vec3& place) {
  const Ref<Object> light = world().create("light", object());
  light->setPosition(place + Vec3(0, kAbove, 0));
  light->add<Effect>().kind = world().assets().effect("cell");
  lights_.push_back(light);
}

}  // namespace game
