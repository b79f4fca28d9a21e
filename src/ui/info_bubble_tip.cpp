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
  start(close(seconds));
}

/// In real time: whoever pauses the battle isn't left with it over what he opens.
Routine InfoBubbleTip::close(float after) {
  constexpr float kShrinks = 0.35f;  // seconds
  co_await realSeconds(after);
  tweenScale(object(), {0, 1, 1}, kShrinks, Ease::Linear, [this] { object().setActive(false); });
}

}  // namespace game
