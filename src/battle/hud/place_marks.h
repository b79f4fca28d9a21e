// What lies on the map while a hero is dragged over it.
#pragma once

#include <vector>

#include "battle/field/map_cube.h"
#include "game.h"

namespace game {

/// Frames around all cells that are free for the hero, and under the pointer the cell and the range from
/// there: green where the hero can stand, else red.
class PlaceMarks {
 public:
  void show(int tankLine, float range);
  void pointAt(const Ref<MapCube>& cell);
  void hide();

 private:
  Ref<Object> makeMark(const char* effect) const;

  std::vector<Ref<Object>> frames_;
  Ref<Object> cell_, circle_;
  int tankLine_ = 0;
  float range_ = 0;
};

}  // namespace game
