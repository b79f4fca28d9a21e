// Small steps that all boxes share.
#pragma once

#include <string>

#include "engine/ui/widgets.h"
#include "game.h"

namespace game {

inline void setCaption(const Ref<Button>& button, const std::string& text) {
  button->object().getBelow<Label>()->text = text;
}

/// Grey until it can do its work. It can be pressed all the same, and then tells what is missing.
inline void showReady(const Ref<Button>& button, bool isReady, const char* shape = "button primary") {
  button->object().get<Image>()->shape = isReady ? shape : "button off";
}

/// What appears with a movement begins it again.
inline void showAnew(Object& object) {
  object.setActive(false);
  object.setActive(true);
}

/// Empties a grid of icons and hides it until the next ones come.
inline void ClearDesGrid(const Ref<Object>& grid) {
  for (int i = 0; i < grid->childCount(); ++i) grid->child(i)->destroy();
  grid->setActive(false);
}

}  // namespace game
