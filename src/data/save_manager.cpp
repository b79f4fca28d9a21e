#include "data/save_manager.h"

namespace game {

Ref<SaveManager> SaveManager::me;

BEHAVIOUR(SaveManager) {}

void SaveManager::created() {
  me = *this;
}

}  // namespace game
