#include "data/save_manager.h"

namespace game {

Ref<SaveManager> SaveManager::me;

void SaveManager::created() {
  me = this;
}

}  // namespace game
