#include "backend/play_fab_manager.h"

#include <nlohmann/json.hpp>

#include "service/local_cloud.h"
#include "ui/ui_pop_com.h"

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
  const Ref<UI_PopCom> box = UI_PopCom::me;
  box->buttonOK->onClick.clear();
  box->buttonOK->onClick.add(*this, [this] { ErrorToRetrun(true); });
  box->CallForcePopCom(LG::St("L_tip_networker"), LG::St("L_queding"));
}

}  // namespace game
