/*
 * Lays four shades around one widget and moves them along with it in each frame. Once the widget
 * has been out of reach for half a second, `LobbyGuidePoint` is asked for the next step. `Follow`
 * has to name the widget first.
 */
#include "lobby/guides/ui_forced_step.h"

#include "engine/content/description.h"
#include "engine/ui/canvas.h"
#include "lobby/lobby_guide_point.h"
#include "ui/ui_manager.h"

namespace game {

BEHAVIOUR(UI_ForcedStep) {
  FIELD(shades);
}

void UI_ForcedStep::Follow(const Ref<Object>& widget, int step) {
  widget_ = widget;
  step_ = step;
  layAround(*widget);
}

void UI_ForcedStep::frame() {
  constexpr float kGone = 0.5f;
  if (widget_) layAround(*widget_);
  // The waiting panel covers the widget only for a while, so that time doesn't count as gone.
  const bool isBusy = UIManager::uiManager->waitPannle->activeSelf();
  const bool isFree = widget_ && (isBusy || canBePressed(*widget_));
  hidden_ = isFree ? 0 : hidden_ + gameClock().realDelta();
  if (hidden_ >= kGone) LobbyGuidePoint::me->CreatForceBtn(step_ + 1, 0);
}

void UI_ForcedStep::layAround(const Object& widget) {
  constexpr float kFar = 6000, kRing = 14;  // the ring around the widget is to be seen, too
  const Vec2 size = widget.rectSize();
  // The matrix places the pivot, not the middle: with pivot (0, 0) and size 100 x 40 this adds
  // (50, 20).
  const Vec2 fromPivot = (Vec2(0.5f) - widget.rect().pivot) * size;
  const Vec2 middle(widget.matrix() * Vec4(fromPivot, 0, 1));
  const Vec2 half = (size / 2.f + kRing) * Vec2(widget.scale());
  const auto lay = [&](int shade, Vec2 from, Vec2 extent) {
    Object& object = *shades.at(std::size_t(shade));
    object.setRectSize(extent);
    object.setPosition({middle + from, Canvas::kOrigin.z});
  };
  lay(0, {-half.x - kFar / 2, 0}, {kFar, 2 * half.y});
  lay(1, {half.x + kFar / 2, 0}, {kFar, 2 * half.y});
  lay(2, {0, half.y + kFar / 2}, {2 * kFar, kFar});
  lay(3, {0, -half.y - kFar / 2}, {2 * kFar, kFar});
}

}  // namespace game
