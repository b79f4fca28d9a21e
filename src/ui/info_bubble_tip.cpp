#include "ui/info_bubble_tip.h"

#include "engine/anim/tween.h"
#include "engine/content/description.h"
#include "ui/ui_manager.h"

namespace game {

Ref<InfoBubbleTip> InfoBubbleTip::me;

BEHAVIOUR(InfoBubbleTip) {
  FIELD(text);
  FIELD(im_tanhao);
}

void InfoBubbleTip::started() {
  me = *this;
}

void InfoBubbleTip::CallMe(const std::string& words, const Vec2& place, float seconds) {
  UIManager::uiManager->SetOpenPannel(object());
  object().setPosition({place, Canvas::kOrigin.z});
  text->text = words;
  im_tanhao->setActive(true);
  UIManager::DotWeenActive(object());
  UIManager::DotWeenActive(im_tanhao);
  later(seconds, [this] { close(); });
}

void InfoBubbleTip::close() {
  constexpr float kShrinks = 0.35f;  // seconds
  tweenScale(object(), {0, 1, 1}, kShrinks, Ease::Linear, [this] { object().setActive(false); });
}

}  // namespace game
