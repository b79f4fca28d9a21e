#include "backend/play_fab_manager.h"

#include <nlohmann/json.hpp>

#include "engine/base/log.h"
#include "service/local_cloud.h"

namespace game {

Ref<PlayFabManager> PlayFabManager::me;
std::string PlayFabManager::language;
std::string PlayFabManager::clientAndServerVerison;
std::string PlayFabManager::userName, PlayFabManager::userGroup, PlayFabManager::countryCode;

BEHAVIOUR(PlayFabManager) {
  FIELD(saveManagerCach);
}

PlayFabManager::PlayFabManager() : cloud_(std::make_unique<LocalCloud>()) {}
PlayFabManager::~PlayFabManager() = default;

void PlayFabManager::created() {
  me = *this;
  object().keepAlive();
}

void PlayFabManager::frame() {
  cloud_->frame();
}

void PlayFabManager::NetWorkErroPop() {
  b_networkBreak = true;
  log::warning("No connection to the game service");
}

}  // namespace game
