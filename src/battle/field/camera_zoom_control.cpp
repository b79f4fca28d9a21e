/*
 * Moves the camera's object between its resting position and a close one, and pans it while it is
 * close. The first frame after the battle's opening stores the resting position, from which all
 * later goals are measured. Wheel, fingers and button end in zoom, swipes in pan; both start a
 * tween and a timer of equal length. Until that timer ends, lockCamera holds off further zooms and
 * swipes, while moving holds off swipes only.
 */
#include "battle/field/camera_zoom_control.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "battle/field/game_manager.h"
#include "data/state/levels_state.h"
#include "data/state/run_state.h"
#include "engine/anim/tween.h"
#include "engine/ui/input.h"
#include "engine/ui/ui.h"

namespace game {

BEHAVIOUR(CameraZoomControl) {
  ACTION(BtnCameraZoomChange);
}

namespace {

constexpr float kCloser = 0.15f;   ///< share of the height
constexpr float kZoomTime = 0.5f;  ///< seconds
constexpr float kUpTime = 0.5f, kSideTime = 0.25f;
constexpr float slidingDistance = 80;             ///< of the shortest swipe, in canvas units
constexpr float kFullSwipe = 50;                  ///< world units for a swipe over the whole screen
constexpr float kFar = 12, kNear = 8, kSide = 8;  ///< world units from the close look

}  // namespace

void CameraZoomControl::started() {
  const LevelMode mode = LevelsState::me->levelMode;
  if (mode == LevelMode::TuYang || mode == LevelMode::ChongTu) setEnabled(false);
}

void CameraZoomControl::frame() {
  if (!GameManager::gameManager || !GameManager::gameManager->cameraStartAniOver) return;
  // Waits for the opening to end, then releases the lock that is set from the start. At a height
  // of 40, _zoomFloat is 6, so the close look lies 12 lower and 12 further along z.
  if (!awakeOver) {
    awakeOver = true;
    lockCamera = false;
    startV3 = object().localPosition();
    _zoomFloat = startV3.y * kCloser;
  }
  followWheel();
  followFingers();
  followSwipe();
}

void CameraZoomControl::followWheel() {
  const float wheel = world().ui().pointerIsOverUi() ? 0 : world().input().wheel();
  // Acts only when the wheel's direction asks for the other state. The pointer is mapped from the
  // screen's size to -1 to 1: three quarters of the width give 0.5, which zoom turns into 4 units
  // sideways.
  if (wheel != 0 && !lockCamera && (wheel > 0) != zoomOver)
    zoom(wheel > 0, 2.f * world().input().pointer() / world().ui().visibleSize() - 1.f);
}

void CameraZoomControl::followFingers() {
  const std::vector<Input::Touch>& touches = world().input().touches();
  if (touches.size() < 2) return;
  const Input::Touch &first = touches[0], &second = touches[1];
  const auto isAny = [&](Input::Phase phase) { return first.phase == phase || second.phase == phase; };
  // When a finger has just come down, the stored positions don't belong to this pair, so that
  // frame only stores new ones.
  if (!lockCamera && isAny(Input::Phase::Moved) && !isAny(Input::Phase::Began))
    isEnlarge(oldPosition1, oldPosition2, first.position, second.position) ? ZoomToBig() : ZoomToSmall();
  oldPosition1 = first.position;
  oldPosition2 = second.position;
}

bool CameraZoomControl::isEnlarge(Vec2 old1, Vec2 old2, Vec2 new1, Vec2 new2) {
  return glm::distance(new1, new2) > glm::distance(old1, old2);
}

void CameraZoomControl::ZoomToBig() {
  zoom(true);
}

void CameraZoomControl::ZoomToSmall() {
  zoom(false);
}

void CameraZoomControl::BtnCameraZoomChange() {
  if (!lockCamera) GameManager::gameManager->b_zoomNeedBig ? ZoomToBig() : ZoomToSmall();
}

void CameraZoomControl::zoom(bool closer, Vec2 towards) {
  // Set at the start of the movement, so it tells where the camera is heading.
  zoomOver = closer;
  lockCamera = true;
  towards = glm::clamp(towards, Vec2(-1, -1), Vec2(1, 1));
  const Vec3 close(startV3.x + towards.x * kSide, startV3.y - 2 * _zoomFloat,
                   startV3.z + 2 * _zoomFloat + towards.y * (towards.y > 0 ? kFar / 2 : kNear));
  tweenLocalPosition(object(), closer ? close : startV3, kZoomTime, Ease::Out);
  later(kZoomTime, [this] { moving = lockCamera = false; });
  GameManager::gameManager->ChangeZoomBtnImage(closer);
}

void CameraZoomControl::followSwipe() {
  const Input& input = world().input();
  // Asked at the press and again at the release: a swipe is dropped if a zoom, a pause or a second
  // finger came in between.
  const bool isFree = zoomOver && !moving && !lockCamera && !RunState::gamePause &&
                      GameManager::_receviedStarDrag == GameManager::None && input.touches().size() < 2;
  if (input.buttonDown(0)) {
    isSwiping_ = isFree && !world().ui().pointerIsOverUi();
    touchFirst = input.pointer();
  } else if (input.buttonUp(0) && isSwiping_) {
    isSwiping_ = false;
    if (isFree) pan(input.pointer() - touchFirst);
  }
}

// Only the longer direction counts, and upright wins a tie. A swipe of 216 up a screen 1080 high
// means 216 / 1080 * 50 = 10 units less z, but from the middle of the close look the clamp allows
// 8.
void CameraZoomControl::pan(Vec2 way) {
  const Vec2 length = glm::abs(way);
  const bool isUpright = length.y >= length.x;
  if (std::max(length.x, length.y) <= slidingDistance) return;
  const Vec3 from = object().localPosition();
  Vec3 goal = from;
  const Vec2 distance = way / world().ui().visibleSize() * kFullSwipe;
  if (isUpright) {
    const float close = startV3.z + 2 * _zoomFloat;
    goal.z = std::clamp(from.z - distance.y, close - kNear, close + kFar);
  } else {
    goal.x = std::clamp(from.x - distance.x, startV3.x - kSide, startV3.x + kSide);
  }
  // Already at the edge: without a tween, moving must stay false.
  if (goal == from) return;
  moving = true;
  const float time = isUpright ? kUpTime : kSideTime;
  tweenLocalPosition(object(), goal, time, Ease::Out);
  later(time, [this] { moving = false; });
}

}  // namespace game
