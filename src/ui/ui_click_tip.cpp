#include "ui/ui_click_tip.h"

#include "engine/base/log.h"
#include "engine/content/description.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_ClickTip) {}

void UI_ClickTip::started() {
  const Ref<Object> parent = object().parent();
  const Ref<Object>& ring = LobbyManager::me->m_tipsImage;
  if (parent && parent->find(ring->name())) return;
  tipsImage = world().copy(ring, object());
  tipsImage->setName(ring->name());
  LobbyGuidePoint::me->clickSave.push_back(tipsImage);
  btn_check = object().get<Button>();
  if (!btn_check) return log::error("引导圈圈，找不到button");
  btn_check->onClick.add(*this, [this] { PointerSet(); });
}

void UI_ClickTip::PointerSet() {
  constexpr float kNextStep = 0.5f, kCopyGoes = 2;  // seconds
  if (tipsImage) tipsImage->destroy();
  btn_check->onClick.removeAllOf(*this);
  if (!b_forci) return destroy();
  LobbyGuidePoint::me->CreatForceBtn(_forciNum + 1, kNextStep);
  UIManager::uiManager->SetChildClosePannel(object());
  std::erase(LobbyGuidePoint::me->forciBtnSave, Ref<Object>(object()));
  object().parent()->destroyAfter(kCopyGoes);
}

}  // namespace game
