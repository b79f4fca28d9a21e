#include "ui/ui_click_tip.h"

#include "engine/content/description.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"
#include "lobby/lobby_guide_point.h"
#include "lobby/lobby_manager.h"

namespace game {

BEHAVIOUR(UI_ClickTip) {}

void UI_ClickTip::started() {
  btn_check = object().get<Button>();
  if (btn_check) btn_check->onClick.add(*this, [this] { PointerSet(); });
  const Ref<Object> parent = object().parent();
  const Ref<Object>& ring = LobbyManager::me->m_tipsImage;
  if (parent && parent->find(ring->name())) return;
  tipsImage = world().copy(ring, object());
  tipsImage->setName(ring->name());
  LobbyGuidePoint::me->clickSave.push_back(tipsImage);
}

/// Icons that only explain themselves are no buttons.
void UI_ClickTip::frame() {
  const Input& input = world().input();
  if (btn_check || !input.buttonUp(0)) return;
  if (rectContains(object(), Vec2(world().ui().screenToWorld(input.pointer())))) PointerSet();
}

void UI_ClickTip::PointerSet() {
  constexpr float kNextStep = 0.5f;  // seconds
  TakeOff();
  if (btn_check) btn_check->onClick.removeAllOf(*this);
  if (b_forci) LobbyGuidePoint::me->CreatForceBtn(_forciNum + 1, kNextStep);
}

void UI_ClickTip::TakeOff() {
  if (tipsImage) {
    tipsImage->setParent({});
    tipsImage->destroy();
  }
  destroy();
}

}  // namespace game
