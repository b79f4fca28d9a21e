/*
 * Runs a cannon through its cycle of loading, aiming and firing. Each frame adds to the load until
 * the button is released for a shot, and turns the cannon while it is held. Contacts with its
 * trigger keep a list of the enemies in the lane, and Fire strikes those on it. Loading and
 * turning stop while the game is paused, but the controls still follow the cannon on the screen.
 */
#include "battle/field/battle_canon.h"

#include <algorithm>

#include "battle/enemies/enemy_ai.h"
#include "battle/field/game_manager.h"
#include "data/state/roster_state.h"
#include "data/state/run_state.h"
#include "engine/anim/tween.h"
#include "engine/base/random.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"

namespace game {

BEHAVIOUR(BattleCanon) {
  FIELD(im_coolTime);
  FIELD(btn_fire);
  FIELD(controls);
  FIELD(animator);
  FIELD(effect).optional();
  FIELD(lane);
  ACTION(Fire);
}

namespace {

constexpr float coolTime = 45;     ///< seconds that it loads
constexpr int kLoadedAtMost = 25;  ///< of them, when the battle begins
constexpr float kSmoke = 5;        ///< seconds
constexpr float kStep = 4;         ///< degrees that a click turns it
constexpr float kTurnsOn = 0.3f;   ///< seconds; held for longer, it turns by a step each frame

}  // namespace

void BattleCanon::started() {
  // A head start of at most 25 of the 45 seconds, so the first shot is at least 20 seconds away.
  nowTime = float(chance().whole(0, kLoadedAtMost));
  setLoaded(false);
}

void BattleCanon::setLoaded(bool loaded) {
  // The flag and the button change together: Fire tests the flag, the player sees the button.
  b_isCoolTime = btn_fire->clickable = loaded;
  lane->setActive(loaded);
  // Back to full size first, so a tween that is paused half way can't leave the button at some
  // other size.
  btn_fire->object().setLocalScale({1, 1, 1});
  if (const Ref<Tween> dotAni = btn_fire->object().get<Tween>()) {
    loaded ? dotAni->restart() : dotAni->setPaused(true);
  }
}

void BattleCanon::frame() {
  placeControls();
  if (RunState::gamePause) return;
  if (!b_isCoolTime) {
    nowTime += gameClock().delta();
    im_coolTime->fill = std::min(nowTime / coolTime, 1.f);
    if (nowTime >= coolTime) {
      nowTime = 0;
      setLoaded(true);
    }
  }
  if (isTurned()) object().setLocalAngles({0, object().localAngles().y + kStep, 0});
}

void BattleCanon::placeControls() {
  if (!GameManager::gameManager) return;
  const Vec3 at = GameManager::gameManager->mainCamera->worldToScreen(object().position());
  controls->setAnchoredPosition({at.x, at.y});
}

// A hold begins with a touch that starts on the cannon and lasts while the pointer stays on it;
// after sliding off, a new press is needed. A click gives one step of 4 degrees when it ends.
// After 0.3 seconds every frame gives a step, so 10 frames turn it by 40 degrees.
bool BattleCanon::isTurned() {
  const std::vector<Input::Touch>& touches = world().input().touches();
  const bool isPressed =
      !touches.empty() && touches.front().phase == Input::Phase::Began && !GameManager::isAiming();
  // Not by what is dragged over it, nor by a swipe that begins on it
  isHeld_ = (isPressed || (isHeld_ && !touches.empty())) && isTouched();
  heldFor_ = isPressed ? 0 : heldFor_ + gameClock().realDelta();
  // isHeld_ comes first because it implies that there is a touch; front() of an empty list would
  // be undefined.
  return isHeld_ && (heldFor_ > kTurnsOn || touches.front().phase == Input::Phase::Ended);
}

bool BattleCanon::isTouched() const {
  // A press on the interface, such as the fire button, must not turn the cannon as well.
  if (!GameManager::gameManager || world().ui().pointerIsOverUi()) return false;
  const Ref<Collider> touched = BattleQueries::underPointer(layerBit(kLayer)).collider;
  return touched && touched->object().isBelow(object());
}

void BattleCanon::contactBegan(const Contact& contact) {
  // Only the cannon's own trigger counts, and other triggers that enter it are ignored, so an
  // enemy is listed by its solid colliders.
  if (!contact.mine.isTrigger || contact.other.isTrigger) return;
  if (const Ref<EnemyAI> enemy = contact.other.object().get<EnemyAI>()) enemylist.push_back(enemy);
}

void BattleCanon::contactEnded(const Contact& contact) {
  if (contact.mine.isTrigger) std::erase(enemylist, contact.other.object().get<EnemyAI>());
}

void BattleCanon::Fire() {
  if (!b_isCoolTime) return;
  setLoaded(false);
  FireAniAndEffect();
  // Enemies may be gone or off the field while still listed, so they are dropped before the shot.
  std::erase_if(enemylist, [](const Ref<EnemyAI>& enemy) { return !enemy || !enemy->onField; });
  // SetDamage may kill an enemy and so change enemylist; walking that list itself could then break
  // the loop.
  const std::vector<Ref<EnemyAI>> hit = enemylist;  // the dead leave it
  for (const Ref<EnemyAI>& enemy : hit) SetDamage(*enemy);
}

void BattleCanon::FireAniAndEffect() {
  animator->setTrigger("fire");
  if (!effect) return;
  effect->setActive(true);
  later(kSmoke, [this] { effect->setActive(false); });
}

void BattleCanon::SetDamage(EnemyAI& enemy) {
  const auto level = float(RosterState::me->_teamLevel);
  // The share of full hit points grows by 1% a level from 5% and stops at 25%, reached at level
  // 20. At level 10 an enemy with 1000 takes 300 + 200 + 150 = 650.
  const float share = std::min(0.05f + 0.01f * level, 0.25f);
  enemy.SetDamage(300 + 20 * level + share * enemy._allhp, 1, {});
}

}  // namespace game
