#include "battle/field/ty_mode_data_manager.h"

#include "engine/content/description.h"

namespace game {

BEHAVIOUR(TYMode_DataManager) {}

void TYMode_DataManager::created() {
  me = *this;
  object().keepAlive();
}

}  // namespace game
