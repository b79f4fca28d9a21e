/*
 * Covers a change of scene with a progress ring. Both entry points hand a loading function to one
 * routine, which waits out the delay and then for the player's state, calls the function and
 * follows the scene's progress until it is done. For the lobby and the battle, b_loadoing is
 * raised before the load is asked for, and the routine reads operation only after it has fallen.
 */
#include "lobby/ui_loading.h"

#include <algorithm>

#include "backend/play_fab_manager.h"
#include "content/bundle_manager.h"
#include "engine/base/random.h"
#include "ui/lg.h"

namespace game {

namespace {

constexpr int kLogin = 0;
constexpr int kTips = 4;
constexpr float kMostWhileWaiting = 0.92f;
constexpr float kLoaded = 0.9f;  ///< progress of a scene that only has to begin

/// Else the sign-in begins anew.
bool isPlaying() {
  return PlayFabManager::me && PlayFabManager::me->enabled();
}

/// Nothing follows the progress: the title is there at once.
void goToLogin() {
  BundleManager::me->BreakAB();
  BundleManager::me->LoadOneAB("scene/login");
  world().loadScene("login");
}
void goToLobby() {
  if (!isPlaying()) return;
  BundleManager::b_loadoing = true;
  BundleManager::me->GoLobby();
}

}  // namespace

BEHAVIOUR(UI_Loading) {
  FIELD(circle);
  FIELD(tx_load);
  FIELD(tx_des).optional();
}

void UI_Loading::frame() {
  if (callTime) timr += gameClock().delta();
}

void UI_Loading::show(float share) {
  circle->fill = share;
  tx_load->text = std::to_string(int(share * 100)) + '%';
}

void UI_Loading::SetRandomTip() {
  const int tip = chance().whole(0, kTips);
  if (tx_des) tx_des->text = LG::St("L_loading_story" + std::to_string(tip));
}

void UI_Loading::LoadLevel(int sceneID, float delay) {
  begin(delay, sceneID == kLogin ? goToLogin : goToLobby);
}

void UI_Loading::LoadBattle(int sceneID, float delay) {
  begin(delay, [sceneID] {
    BundleManager::b_loadoing = true;
    BundleManager::me->GoBattle(sceneID);
  });
}

void UI_Loading::begin(float delay, std::function<void()> load) {
  gameClock().setTimeScale(1);
  callTime = true;
  SetRandomTip();
  show(0);
  // The earlier routine has to end first, or two would write to the same ring and both would call
  // their load.
  loadRoutine.stop();
  loadRoutine = start(LoadAsync(delay, std::move(load)));
}

Routine UI_Loading::LoadAsync(float delay, std::function<void()> load) {
  co_await seconds(delay);
  while (isPlaying() && !PlayFabManager::me->loadingServerOver) {
    // With timr at 3 this gives 0.3; from 9.2 on it stays at 0.92, so waiting alone never fills
    // the ring.
    _loadPerSave = std::min(timr * 0.1f, kMostWhileWaiting);
    show(_loadPerSave);
    co_await nextFrame();
  }
  load();
  co_await until([] { return !BundleManager::b_loadoing && BundleManager::operation; });
  const std::shared_ptr<const SceneLoad> scene = BundleManager::operation;
  while (!scene->done) {
    // Progress of 0.9 counts as the whole scene. With 0.3 from the wait, progress 0.45 and timr at
    // 4, this is 0.3 + 0.5 + 0.2 = 1.
    const float share = _loadPerSave + std::clamp(scene->progress / kLoaded, 0.f, 1.f) + timr * 0.05f;
    if (share >= 1) loadRoutine = {};  // too late to replace it
    show(std::min(share, 1.f));
    co_await nextFrame();
  }
  callTime = false;
  object().setActive(false);
}

}  // namespace game
