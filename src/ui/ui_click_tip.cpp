/*
 * Puts a copy of the lobby's ring on its object and waits for one press there. A button reports
 * the press through onClick; for anything else frame() compares the released pointer with the
 * object's area. Both ways end in PointerSet, which removes the ring and this behaviour.
 */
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
  // The search above finds rings by name, so the copy must bear the template's name.
  tipsImage->setName(ring->name());
  LobbyGuidePoint::me->clickSave.push_back(tipsImage);
}

void UI_ClickTip::frame() {
  if (tipsImage) keepWhole();
  const Input& input = world().input();
  // Icons that only explain themselves are no buttons
  if (btn_check || !input.buttonUp(0)) return;
  if (rectContains(object(), Vec2(world().ui().screenToWorld(input.pointer())))) PointerSet();
}

/// Lists and the window cut off what sticks out of them.
void UI_ClickTip::keepWhole() {
  Vec2 seen{0, 0};
  if (!world().ui().screenPointOf(*tipsImage, seen)) return;
  Rect rect = tipsImage->rect();
  const Vec2 around = rect.size / 2.f;  // it never gets smaller than the button
  // Limited to half the size, so the size below cannot become negative. With a size of 100 and a
  // shift of 10, the ring moves by 10 and keeps a size of 80.
  const Vec2 inwards = glm::clamp(seen - world().ui().worldToScreen(tipsImage->position()), -around, around);
  if (glm::length(inwards) < 0.1f) return;
  rect.position += inwards;
  rect.size -= 2.f * glm::abs(inwards);
  tipsImage->setRect(rect);
}

void UI_ClickTip::PointerSet() {
  constexpr float kNextStep = 0.5f;  // seconds
  TakeOff();
  if (btn_check) btn_check->onClick.removeAllOf(*this);
  if (b_forci) LobbyGuidePoint::me->CreatForceBtn(_forciNum + 1, kNextStep);
}

void UI_ClickTip::TakeOff() {
  if (tipsImage) {
    // Detached first, so that a search under the button no longer finds it.
    tipsImage->setParent({});
    tipsImage->destroy();
  }
  destroy();
}

}  // namespace game
