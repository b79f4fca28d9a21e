/*
 * Two behaviours around the drawing rate: one writes it on a canvas above the others, and the
 * other averages it once and, when it is low, turns the camera's blur off and marks the run as
 * slow.
 */
#include "content/scenery/fps.h"

#include "data/state/run_state.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/look/look.h"
#include "engine/ui/canvas.h"
#include "lobby/lobby_role_set.h"

namespace game {

BEHAVIOUR(FPS) {
  FIELD(showGUI);
}
BEHAVIOUR(FPSLowSetCamera) {}

namespace {
constexpr int kSamples = 10;
constexpr float kSlow = 26.5f;  // drawings a second
constexpr int kOverAllCanvases = 10'000;
constexpr Vec2 kUpperMiddle{0.5f, 1};
}  // namespace

void FPS::workingChanged(bool working) {
  // Being switched on again must not build a second canvas.
  if (!working || label_) return;
  const Ref<Object> canvas = world().create("FPS", object());
  canvas->add<Canvas>().order = kOverAllCanvases;
  const Ref<Object> text = world().create("text", canvas);
  text->setRect({.anchorMin = kUpperMiddle, .anchorMax = kUpperMiddle, .pivot = {0, 1}, .size = {100, 100}});
  label_ = text->add<Label>();
  label_->size = 24;
  label_->vertical = Label::Vertical::Top;
}

void FPS::frame() {
  label_->text = showGUI ? numberText(gameClock().drawnPerSecond) : "";
}

void FPSLowSetCamera::started() {
  start(measure());
}

Routine FPSLowSetCamera::measure() {
  const Ref<Camera> camera = object().get<Camera>();
  co_await seconds(3);
  float sum = 0;
  // Counts only samples taken while the camera is enabled, so hidden time just prolongs the
  // measuring. Ten samples 0.2 seconds apart take about two seconds after the first three.
  for (int taken = 0; taken < kSamples;) {
    if (!camera->enabled()) {  // a hidden camera says nothing
      co_await nextFrame();
      continue;
    }
    sum += gameClock().drawnPerSecond;
    ++taken;
    co_await seconds(0.2f);
  }
  log::info("平均FPS ：" + numberText(sum / kSamples));
  // A sum of 250 gives 25 and counts as slow; 270 gives 27 and doesn't.
  if (sum / kSamples < kSlow) {
    camera->blurred = false;
    RunState::b_fpsIsLow = true;
    if (LobbyRoleSet::me) LobbyRoleSet::me->NPCToMe();
  }
  destroy();
}

}  // namespace game
