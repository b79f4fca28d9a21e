/*
 * Puts a group of cells on a layer outside the pointer's reach, and hides the frames around them.
 */
#include "battle/field/ui_map_cube_layer.h"

namespace game {

BEHAVIOUR(UI_MapCubeLayer) {
  ACTION(ChangeLayer);
  ACTION(CloseEffect);
}

namespace {

constexpr int kOutOfReach = 9;  ///< a layer that no pointer looks for

// Calls itself for each child, as a frame may lie at any depth.
void closeBelow(const Object& group) {
  for (int i = 0; i < group.childCount(); ++i) {
    const Ref<Object> child = group.child(i);
    if (child->name() == "SelectEffect") child->setActive(false);
    closeBelow(*child);
  }
}

}  // namespace

void UI_MapCubeLayer::ChangeLayer() {
  object().setLayerBelow(kOutOfReach);
}

void UI_MapCubeLayer::CloseEffect() {
  closeBelow(object());
}

}  // namespace game
