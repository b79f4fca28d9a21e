/*
 * Sends a ray from the main camera through the pointer and chooses among the cells hit.
 */
#include "battle/field/cell_under_pointer.h"

#include "battle/field/game_manager.h"
#include "battle/field/map_cube.h"
#include "engine/look/look.h"
#include "engine/ui/input.h"

namespace game {

Ref<MapCube> cellUnderPointer(int tankLine) {
  Vec3 from{0, 0, 0}, direction{0, 0, 0};
  GameManager::gameManager->mainCamera->rayThrough(world().input().pointer(), from, direction);
  Ref<MapCube> first;
  for (const RayHit& hit : world().physics().rayAll(from, direction, 1000, layerBit(MapCube::kLayer))) {
    const Ref<MapCube> cell = hit.collider->object().get<MapCube>();
    if (!cell) break;  // the road
    if (cell->CanPlace(tankLine)) return cell;
    if (!first) first = cell;
  }
  // No cell hit can take the unit; the caller may thus get one for which CanPlace is false.
  return first;
}

}  // namespace game
