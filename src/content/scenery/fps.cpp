#include "content/scenery/fps.h"

#include "data/state/run_state.h"
#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/look/look.h"
#include "lobby/lobby_role_set.h"

namespace game {

BEHAVIOUR(FPS) {
  FIELD(showGUI);
  FIELD(label);
}
BEHAVIOUR(FPSLowSetCamera) {}

namespace {
constexpr int kSamples = 10;
constexpr float kSlow = 26.5f;  // drawings a second
}  // namespace

void FPS::frame() {
  label->text = showGUI ? numberText(gameClock().drawnPerSecond) : "";
}

void FPSLowSetCamera::started() {
  start(measure());
}

Routine FPSLowSetCamera::measure() {
  const Ref<Camera> camera = object().get<Camera>();
  co_await seconds(3);
  float sum = 0;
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
  if (sum / kSamples < kSlow) {
    camera->blurred = false;
    RunState::b_fpsIsLow = true;
    if (LobbyRoleSet::me) LobbyRoleSet::me->NPCToMe();
  }
  destroy();
}

}  // namespace game
