#include "battle/field/blinking_end.h"

namespace game {

BEHAVIOUR(BlinkingEnd) {}

namespace {

constexpr float kBlink = 0.125f;  ///< seconds that it is gone, and there again
constexpr int kBlinks = 4;        ///< both counted

}  // namespace

void BlinkingEnd::lasts(float seconds) {
  left_ = seconds;
  show(true);
}

void BlinkingEnd::frame() {
  left_ -= gameClock().delta();
  if (left_ > kBlink * kBlinks) return;
  show(left_ <= 0 || int(left_ / kBlink) % 2 == 0);
}

void BlinkingEnd::show(bool visible) {
  if (std::exchange(isShown_, visible) == visible) return;
  for (int i = 0; i < object().childCount(); ++i) object().child(i)->setActive(visible);
}

}  // namespace game
