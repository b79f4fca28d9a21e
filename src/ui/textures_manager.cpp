/*
 * Registers the shared tints as content fields and, on start, makes the instance reachable through
 * `me`.
 */
#include "ui/textures_manager.h"

#include "engine/content/description.h"

namespace game {

Ref<TexturesManager> TexturesManager::me;

BEHAVIOUR(TexturesManager) {
  FIELD(hit);
  FIELD(buff_Ice);
  FIELD(buff_Bunring);
  FIELD(buff_FuShi);
  FIELD(buff_BaoZi);
}

void TexturesManager::started() {
  me = *this;
}

}  // namespace game
