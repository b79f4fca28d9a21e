// What lies on the map under a hero who is dragged over it.
#pragma once

#include "battle/field/map_cube.h"
#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

/// The outline of the cell and the range from there: green where the hero can stand, else red, with a word
/// about the reason.
class PlaceMarks {
 public:
  void show(float range);
  /// Absent beside all cells.
  void ShowDragRange(const Ref<MapCube>& cell);
  void hide();

 private:
  Ref<Object> outline_;
  Ref<MapCube> oldGetMapCube;  ///< the cell that was pointed at last
  float _weaRange = 0;
};

}  // namespace game
